import DOMPurify from 'dompurify'

/** Formatted text that was written elsewhere: nothing in it may run here, nor reach beyond its own box. */
export const clean = (html: string | null | undefined) =>
  DOMPurify.sanitize(html ?? '', { FORBID_TAGS: ['style', 'form'] })

/** What it says, without any format; each paragraph is a line. */
export function textOf(html: string | null | undefined) {
  const lines = (html ?? '').replace(/<br\s*\/?>(?!\s*<\/(p|div|li|h\d)>)|<\/(p|div|li|h\d|tr)>/gi, '$&\n')
  return new DOMParser().parseFromString(lines, 'text/html').body.textContent!.trim()
}
