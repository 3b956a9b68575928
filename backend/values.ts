import { createHash } from 'node:crypto'

/** Small helpers for sample records: times relative to now, stable keys, texts from lists. */

const day = 86_400_000
/** The sample company lives in one time zone, whatever the machine's is. */
const zone = 8 * 3_600_000

/** "yyyy-MM-dd" in the company's time zone, so many days from today. */
export const date = (days = 0) => new Date(Date.now() + zone + days * day).toISOString().slice(0, 10)

/** A time as the back end stores it: so many days from today, at a time of day, never later than now for today. */
export function time(days = 0, at = '09:00') {
  const text = `${date(days)}T${at}:00`
  // to the minute, so that the order of today's samples does not hang on the second in which each was made
  return days === 0 && text > stamp() ? `${stamp().slice(0, 16)}:00` : text
}

/** The present, or a given moment, as the back end stores it: the company's wall clock, without a zone. */
export const stamp = (moment = Date.now()) => new Date(moment + zone).toISOString().slice(0, 19)
/** To the millisecond: tells apart what is created within one second. */
export const fineStamp = () => new Date(Date.now() + zone).toISOString().slice(0, 23)

export const md5 = (text: string) => createHash('md5').update(text).digest('hex')

/** The same key for the same sample record at every start. */
export const gid = (...of: unknown[]) => md5(of.join('/'))

/** The entry at a running number, again from the start after the last. */
export const pick = <T>(list: readonly T[], i: number): T => list[i % list.length]

/** `n` records made by their running number. */
export const many = <T>(n: number, make: (i: number) => T): T[] => Array.from({ length: n }, (_, i) => make(i))

export const round = (value: number, places = 2) => Math.round((value + Number.EPSILON) * 10 ** places) / 10 ** places
export const sum = (list: Record<string, any>[] | undefined, field: string) =>
  round(
    (list ?? []).reduce((total, r) => total + (Number(r[field]) || 0), 0),
    3,
  )

/** Some fields of a record, named in one text. */
export const take = (record: Record<string, any>, fields: string): Record<string, any> =>
  Object.fromEntries(fields.split(' ').map(key => [key, record[key]]))

/** A copy without some fields. */
export function without(record: Record<string, any>, ...keys: string[]): Record<string, any> {
  return Object.fromEntries(Object.entries(record).filter(([key]) => !keys.includes(key)))
}

/** Codes come as numbers or texts. */
export const same = (a: unknown, b: unknown) => String(a ?? '') === String(b ?? '')
export const blank = (value: unknown) => value == null || (typeof value === 'string' && value.trim() === '')

const collator = new Intl.Collator('zh-CN-u-co-pinyin')
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const firstOfLetter = '阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨他穵夕丫帀'
const known = new Map<string, string>()

/** Pinyin initials: "城东印刷" gives "cdys". Other characters stay. */
export function initials(text: string) {
  let found = known.get(text)
  if (found === undefined) {
    found = [...text].map(letterOf).join('').toLowerCase()
    known.set(text, found)
  }
  return found
}
function letterOf(char: string) {
  if (!/[\u4e00-\u9fff]/.test(char)) return char
  let at = letters.length - 1
  while (at > 0 && collator.compare(char, firstOfLetter[at]) < 0) at--
  return letters[at]
}
