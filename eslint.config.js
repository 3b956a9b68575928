import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import prettier from 'eslint-config-prettier'

/** Who may import whom: shell and platform stand lowest, pages and app highest. */
const below = (folders, message) => ({
  'no-restricted-imports': ['error', { patterns: folders.map(f => ({ group: [`@/${f}/*`, `@/${f}`], message })) }],
})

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
      '@typescript-eslint/no-unused-expressions': ['error', { allowShortCircuit: true, allowTernary: true }],
      'vue/multi-word-component-names': 'off',
      // forms and pages hand their one record down to be edited
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      eqeqeq: ['error', 'smart'],
    },
  },
  {
    files: ['src/shell/**', 'src/platform/**'],
    rules: below(['common', 'components', 'frames', 'pages', 'app'], 'shell and platform know nothing of the app'),
  },
  { files: ['src/common/**'], rules: below(['components', 'frames', 'pages', 'app'], 'common has no screens') },
  {
    files: ['src/components/**'],
    rules: below(['frames', 'pages', 'app'], 'controls know nothing of the pages that use them'),
  },
  { files: ['src/frames/**'], rules: below(['pages', 'app'], 'frames know nothing of single pages') },
  prettier,
)
