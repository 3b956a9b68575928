import type { Plugin } from 'postcss'

const length = /(?<![\w.-])(-?(?:\d+\.)?\d+)rpx\b/g

/** Turns "32rpx" into a share of the screen's width: 750rpx are the whole of it, as `--rpx` in the stylesheet says. */
export const rpx = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx'))
      declaration.value = declaration.value.replace(length, 'calc($1 * var(--rpx))')
  },
})
