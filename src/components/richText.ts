/** What a formatted text says, without any format; each paragraph is a line. */
export function textOf(html: string | null | undefined) {
  const lines = (html ?? '').replace(/<br\s*\/?>(?!\s*<\/(p|div|li|h\d)>)|<\/(p|div|li|h\d|tr)>/gi, '$&\n')
  return new DOMParser().parseFromString(lines, 'text/html').body.textContent!.trim()
}
