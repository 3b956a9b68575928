/** Whether a value counts as not filled in. "&nbsp;" comes from texts that were once typed into a web page. */
export const isNull = (value: unknown) =>
  value == null ||
  String(value)
    .replace(/&nbsp;/gi, '')
    .trim() === ''

/** Codes come as numbers or texts; nothing at all equals the empty text. */
export const same = (a: unknown, b: unknown) => String(a ?? '') === String(b ?? '')

/** The back end has no empty number: a key, limit or factor that is not set comes as 0. */
export const isUnset = (value: unknown) => isNull(value) || Number(value) === 0

/** Empty text for nothing; white space stays. */
export const trim = <T>(value: T) => (value ?? '') as NonNullable<T> | ''

const mobile = /^(0|86|17951)?(13\d|15[0-35-9]|17[3678]|18\d|19\d|14[57])\d{8}$/

export const isMobile = (text: string) => mobile.test(text)

export const getFileName = (path?: string | null) => (path ?? '').slice((path ?? '').lastIndexOf('/') + 1)
export const getFullFileName = getFileName

/** In lower case; a name without an extension comes back whole. */
export const getFileExt = (name?: string | null) => (name ?? '').replace(/^[^]+\./, '').toLowerCase()

export const getWxFileName = (path?: string | null) => (path ?? '').replace('https://tmp/', '')

export const parseHttpsUrl = (address: string) => address.replace(/^http:/i, 'https:')
