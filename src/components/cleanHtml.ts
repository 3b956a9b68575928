import DOMPurify from 'dompurify'

const list = (names: string) => names.split(' ')

/** What editors write for notes and notices. All else is dropped, the text in it stays. */
const allowed = {
  ALLOWED_TAGS: [
    ...list('p div section br hr h1 h2 h3 h4 h5 h6 blockquote pre center ul ol li'),
    ...list('span font a b strong i em u s strike del ins sub sup small mark code'),
    ...list('img video source figure figcaption table caption colgroup col thead tbody tfoot tr th td'),
  ],
  ALLOWED_ATTR: [
    ...list('style class align valign dir color face size start data-list'),
    ...list('href src alt width height controls poster colspan rowspan border cellpadding cellspacing'),
  ],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
}

/** Formatted text that was written elsewhere: nothing in it may run here, nor reach beyond its own box. */
export const clean = (html: string | null | undefined) => DOMPurify.sanitize(html ?? '', allowed)
