import type { PageFolder, PagePath } from './pageMap'

/** What follows the folder in the paths of its pages: "view", "handles/test". */
export type PathIn<Folder extends string, Path = PagePath> = Path extends `${Folder}${infer Rest}` ? Rest : never
/** A page beside the one that is on top. */
export type NearPath = `./${PathIn<PageFolder>}`

declare const built: unique symbol
/** A page with its parameters, which only `target` writes. */
export type Target = PagePath | NearPath | (string & { [built]: true })

/** A page of a folder that a declaration names. */
export const pageIn = <Folder extends PageFolder>(folder: Folder, name: PathIn<Folder>) =>
  `${folder}${name}` as PagePath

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

/** These parameters begin the paths of a page's requests: more than an entity's name would choose the operation. */
export const hasPlainBases = (query: Record<string, string>) =>
  ['api', 'baseApi', 'modeName'].every(name => /^\w*$/.test(query[name] ?? ''))

/** A record as the value of a target's parameter; the opened page reads it with `page.record(name)`. */
export const encodeRecord = (record: unknown) => encodeURIComponent(JSON.stringify(record))

/** `target('./view', { cb, d: row })`: records travel as JSON, and a parameter without a value is left out. */
export function target(path: PagePath | NearPath, query: Record<string, unknown> = {}): Target {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(
      ([name, value]) =>
        `${name}=${typeof value === 'object' ? encodeRecord(value) : encodeURIComponent(String(value))}`,
    )
  const written: string = pairs.length ? `${path}?${pairs.join('&')}` : path
  return written as Target
}

/** The record or list that a text holds as JSON; nothing for any other text. */
export function parseRecord<T = Record<string, any>>(text?: string | null): T | undefined {
  try {
    const value = JSON.parse(text ?? '')
    return value && typeof value === 'object' ? value : undefined
  } catch {
    return undefined
  }
}
