/*
 * Puts the lint rules of the project together from presets, its own choices and the local rule on
 * folder order. Later entries win over earlier ones for the same file, so the project's rules
 * follow the presets, and prettier comes last to switch off rules about formatting.
 */
import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import prettier from 'eslint-config-prettier'
import layers from './scripts/layers.mjs'

/**
 * An entry with nothing but `ignores` takes those folders out for all entries. Vue files keep the
 * parser of the Vue preset, which passes their scripts on to the TypeScript one.
 */
export default ts.config(
  { ignores: ['android', 'ios', 'dist', 'dist-phone', 'node_modules', 'test-results', 'playwright-report'] },
  js.configs.recommended,
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      'no-undef': 'off',
      '@typescript-eslint/no-explicit-any': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/no-unused-expressions': 'error',
      'no-void': 'error',
      // a short handler that is handed over may still be `text => (name.value = text)`
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'ReturnStatement > AssignmentExpression, VariableDeclarator > ArrowFunctionExpression > AssignmentExpression',
          message: 'Assign in a statement of its own.',
        },
      ],
      'vue/multi-word-component-names': 'off',
      // forms and pages hand their one record down to be edited
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      eqeqeq: ['error', 'smart'],
    },
  },
  {
    files: ['src/*/**/*.{ts,vue}'],
    plugins: { ombrelay: { rules: { layers } } },
    rules: { 'ombrelay/layers': 'error' },
  },
  prettier,
)
