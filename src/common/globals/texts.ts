import { thumbUrl } from '../utils/files'

/** Shortens a text to so many characters. */
export const substr = (text: string | null | undefined, n: number) =>
  text && text.length > n ? text.slice(0, n) + '...' : (text ?? '')

/** The thumbnail of a stored picture, or the placeholder. */
export const formatImg = (url?: string | null) => (url ? thumbUrl(url) : '/static/none.png')
