import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import backend from './backend/plugin.ts'
import { pages } from './scripts/pages.ts'
import { rpx } from './scripts/rpx.ts'
import { workbenchAhead } from './scripts/workbench.ts'

export default defineConfig({
  plugins: [vue(), pages(), workbenchAhead(), backend()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  // no component is written in the options style
  define: { __VUE_OPTIONS_API__: 'false' },
  // the server sees no page before its first visit, and would reload the app for each package that it brings in
  optimizeDeps: { entries: ['index.html', 'src/pages/**/{*.vue,pages.ts}'] },
  build: {
    // the notices that the packages' licences ask for
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      checks: { pluginTimings: false },
      // modules that the first page does not use stay out of its chunk although `index.ts` names them
      treeshake: { moduleSideEffects: [{ test: /\/src\/(platform|shell|common)\/.*\.ts$/, sideEffects: false }] },
      // a cold start waits for one file more, not for a dozen
      output: {
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 2 },
            { name: 'workbench', test: /pages[\\/]tabbar[\\/]staging|PullDown/, priority: 1 },
          ],
        },
      },
    },
  },
  css: { postcss: { plugins: [rpx()] } },
  test: {
    environment: 'happy-dom',
    include: ['src/**/*.test.ts', 'backend/**/*.test.ts', 'scripts/**/*.test.ts'],
    env: { TZ: 'Asia/Shanghai' },
    // machines that build are busy
    testTimeout: 60_000,
  },
})
