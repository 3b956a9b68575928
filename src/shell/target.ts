/** Splits a navigation target; "./" and "../" start from the folder of the page that navigates. */
export function parseTarget(target: string, from = '') {
  const mark = target.indexOf('?')
  const written = mark < 0 ? target : target.slice(0, mark)
  const parts = written.startsWith('.') ? from.split('/').slice(0, -1) : []
  for (const part of written.split('/'))
    if (part === '..') parts.pop()
    else if (part && part !== '.') parts.push(part)
  const query: Record<string, string> = {}
  if (mark >= 0)
    for (const pair of target.slice(mark + 1).split('&')) {
      const equals = pair.indexOf('=')
      if (pair) query[equals < 0 ? pair : pair.slice(0, equals)] = equals < 0 ? '' : pair.slice(equals + 1)
    }
  return { path: parts.join('/'), query }
}

/** A record as the value of a target's parameter; the opened page reads it with `page.record(name)`. */
export const encodeRecord = (record: unknown) => encodeURIComponent(JSON.stringify(record))
