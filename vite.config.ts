import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { pages } from './scripts/pages'
import { rpx } from './scripts/rpx'

export default defineConfig({
  plugins: [vue(), pages()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx()] } },
  test: { environment: 'happy-dom', include: ['src/**/*.test.ts', 'backend/**/*.test.ts'], env: { TZ: 'Asia/Shanghai' } },
})
