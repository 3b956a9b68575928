import { thumbUrl } from '../utils/files'
import { isNull } from '../utils/text'

/** Shortens a text to so many characters. */
export function substr(text: unknown, n: number) {
  if (typeof text !== 'string') return ''
  return text.length > n ? text.slice(0, n) + '...' : text
}

/** "规格：DN20"; nothing for what has no value. */
export const labelled = (label: string, value: unknown) => !isNull(value) && `${label}：${value}`

/** The thumbnail of a stored picture, or the placeholder. */
export const formatImg = (url?: string | null) => (url ? thumbUrl(url) : '/static/none.png')
