import DOMPurify from 'dompurify'

/** Formatted text that was written elsewhere: nothing in it may run here, nor reach beyond its own box. */
export const clean = (html: string | null | undefined) =>
  DOMPurify.sanitize(html ?? '', { FORBID_TAGS: ['style', 'form'] })
