import type { InputLayout, Rec } from '../types'
import { flatItems } from '../utils/layout'
import { readNumber } from '../utils/numbers'
import { isNull } from '../utils/text'

type Time = Date | string | number | null | undefined

const timeText =
  /^\s*(\d{4})[-/年](\d{1,2})[-/月](\d{1,2})日?(?:[T\s]+(\d{1,2}):(\d{1,2})(?::(\d{1,2})(\.\d+)?)?)?\s*(Z|[+-]\d\d:?\d\d)?\s*$/i

const two = (text: string | number = 0) => String(text).padStart(2, '0')

/** The point in time that a value names, or nothing. `zone` holds for texts that carry none. */
function readTime(value: Time, zone: 'Z' | ''): Date | undefined {
  if (typeof value === 'string') {
    const [, year, month, day, hour, minute, second, fraction = '', own] = timeText.exec(value) ?? []
    const offset = own?.toUpperCase().replace(/(\d\d)(\d\d)$/, '$1:$2') ?? zone
    value = `${year}-${two(month)}-${two(day)}T${two(hour)}:${two(minute)}:${two(second)}${fraction.slice(0, 4)}${offset}`
  }
  const time = new Date(value!)
  return isNaN(time.getTime()) ? undefined : time
}

/** The same wall clock, put into the UTC fields. */
const localFields = (t: Date) => {
  const fields = new Date(t.getTime())
  fields.setUTCFullYear(t.getFullYear(), t.getMonth(), t.getDate())
  fields.setUTCHours(t.getHours(), t.getMinutes(), t.getSeconds(), t.getMilliseconds())
  return fields
}

/** Writes the UTC fields: the first run of each letter is replaced, all else stays. */
function write(t: Date, pattern: string) {
  const weekday = '日一二三四五六'[t.getUTCDay()]
  const year = String(t.getUTCFullYear()).padStart(4, '0')
  const numbers: [letters: RegExp, value: number][] = [
    [/M+/, t.getUTCMonth() + 1],
    [/d+/, t.getUTCDate()],
    [/h+/, t.getUTCHours() % 12 || 12],
    [/H+/, t.getUTCHours()],
    [/m+/, t.getUTCMinutes()],
    [/s+/, t.getUTCSeconds()],
    [/q+/, Math.floor(t.getUTCMonth() / 3) + 1],
  ]
  return numbers
    .reduce(
      (text, [letters, value]) => text.replace(letters, run => (run.length > 1 ? two(value) : String(value))),
      pattern
        .replace(/y{1,4}/, run => year.slice(-run.length))
        .replace(/E+/, run => ['', '周', '星期'][Math.min(run.length, 3) - 1] + weekday),
    )
    .replace('S', String(t.getUTCMilliseconds()))
}

const minutes = 'yyyy-MM-dd HH:mm'

/** Local time; a value that names no time comes back unchanged. */
export function formatDate(value: Time, pattern?: string | null): string {
  if (value == null || value === '') return ''
  const time = readTime(value, '')
  return time ? write(localFields(time), pattern ?? minutes) : String(value)
}

/**
 * The back end keeps a company's wall clock in UTC fields, so these are what is shown.
 * A text without a zone is read as UTC: showing a shown time again never moves it.
 */
export function utcToLocal(value: Time, pattern?: string | null): string {
  if (value == null || value === '') return ''
  const time = readTime(value, 'Z')
  return time ? write(time, pattern ?? minutes) : String(value)
}

export const formatShortDate = (value: Time, pattern = 'yyyy年MM月dd日') => utcToLocal(value, pattern)

/** Turns the dates of a record just loaded into what date inputs hold. */
export function fmtData(layout: InputLayout, record: Rec) {
  const { TopList, UpperList, CenterList, BottomList } = layout
  for (const item of flatItems([TopList, UpperList, CenterList, BottomList].map(list => list ?? []))) {
    if (item?.InputType === 'date') record[item.InputName] = utcToLocal(record[item.InputName], 'yyyy-MM-dd')
    if (item?.InputType === 'datetime') record[item.InputName] = utcToLocal(record[item.InputName])
  }
}

/** To the minute, the seconds as "00". */
export const nowTime = () => formatDate(new Date(), minutes + ':00')

export const UNITS = {
  年: 31557600000,
  月: 2629800000,
  天: 86400000,
  小时: 3600000,
  分钟: 60000,
  秒: 1000,
}

export function humanize(ms: number) {
  const unit = Object.entries(UNITS).find(([, length]) => length <= ms)
  return unit ? `${Math.floor(ms / unit[1])}${unit[0]}前` : '刚刚'
}

/** Reads year, month, day, hour, minute and second of a local time, whatever stands between them. */
export function parse(text: string): Date {
  const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = (text.match(/\d+/g) ?? []).map(Number)
  return new Date(year, month - 1, day, hour, minute, second)
}

/** How long ago within a day, else date and time. */
export function format(text?: string | null) {
  if (isNull(text)) return ''
  const time = parse(text!)
  if (isNaN(time.getTime())) return text!
  const passed = Date.now() - time.getTime()
  return passed < UNITS.天 ? humanize(passed) : formatDate(time)
}

/** A duration in whole days and hours. */
export function formatDur(duration: number | string | null | undefined) {
  const hours = Math.trunc((readNumber(duration) ?? 0) / 60)
  if (hours < 24) return `${hours}小时`
  return `${Math.floor(hours / 24)}天` + (hours % 24 ? `${hours % 24}小时` : '')
}
