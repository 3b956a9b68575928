const moment = /^\s*(\d{4})\D(\d{1,2})\D(\d{1,2})(?:\D+(\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?/

const two = (n: number | string) => String(n).padStart(2, '0')
const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate()

/** Year, month, day, hour, minute and second as texts; those of `now` when the text names no date. */
export function partsOf(text: string | null | undefined, now = new Date()): string[] {
  const found = moment.exec(text ?? '')
  if (found) return [found[1], ...found.slice(2).map(part => two(part ?? 0))]
  const rest = [now.getMonth() + 1, now.getDate(), now.getHours(), now.getMinutes(), now.getSeconds()]
  return [String(now.getFullYear()), ...rest.map(part => two(part))]
}

/** Keeps the day within its month: 31 January turned to February is its last day. */
export function withinMonth([year, month, day, ...time]: string[]): string[] {
  return [year, month, two(Math.min(+day, daysIn(+year, +month))), ...time]
}

const range = (from: number, to: number, unit: string) =>
  Array.from({ length: to - from + 1 }, (_, i) => ({ text: two(from + i) + unit, value: two(from + i) }))

/** The wheels for a moment: one option list for each part that is asked for. */
export function wheelsFor([year, month]: string[], years: [first: number, last: number], count: 3 | 5 | 6) {
  const first = Math.min(years[0], +year)
  const last = Math.max(years[1], +year)
  return [
    range(first, last, '年'),
    range(1, 12, '月'),
    range(1, daysIn(+year, +month), '日'),
    range(0, 23, '时'),
    range(0, 59, '分'),
    range(0, 59, '秒'),
  ].slice(0, count)
}
