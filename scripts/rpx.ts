import type { Plugin } from 'postcss'

const length = /(?<![\w.-])(-?(?:\d+\.)?\d+)rpx\b/g

/** A least size of 88rpx or a little more is a fingertip's, and a finger does not shrink with the screen. */
const isForFinger = (prop: string, value: string) =>
  /^min-(height|width)$/.test(prop) && /^(88|89|9\d|100)rpx$/.test(value)

/** Turns "32rpx" into a share of the screen's width: 750rpx are the whole of it, as `--rpx` in the stylesheet says. */
export const rpx = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    const { prop, value } = declaration
    if (!value.includes('rpx')) return
    const share = value.replace(length, 'calc($1 * var(--rpx))')
    declaration.value = isForFinger(prop, value) ? `max(44px, ${share})` : share
  },
})
