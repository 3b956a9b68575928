import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import backend from './backend/plugin.ts'
import { pages } from './scripts/pages.ts'
import { rpx } from './scripts/rpx.ts'

export default defineConfig({
  plugins: [vue(), pages(), backend()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  // no component is written in the options style
  define: { __VUE_OPTIONS_API__: 'false' },
  // modules that the first page does not use stay out of its chunk although `index.ts` names them
  build: {
    rolldownOptions: {
      treeshake: { moduleSideEffects: [{ test: /\/src\/(platform|shell|common)\/.*\.ts$/, sideEffects: false }] },
    },
  },
  css: { postcss: { plugins: [rpx()] } },
  test: {
    environment: 'happy-dom',
    include: ['src/**/*.test.ts', 'backend/**/*.test.ts'],
    env: { TZ: 'Asia/Shanghai' },
  },
})
