import { assumed } from '@/common/assumed'
import { formatDate, screen } from '@/common/globals'
import type { ListQuery, Rec } from '@/common/types'
import type { Piece } from '@/components/card'
import { listPage } from '@/frames/list'
import { usualOf } from '@/frames/list/picked'
import type { Filter, ListPage, PanelRow } from '@/frames/types'
import { openPage, type Target } from '@/shell'

/** Which dates a period can be about: the first one to begin with. */
type DateTypes = [value: string, text: string][]

interface Period {
  types?: DateTypes
  /** what the first row is called, where it is not "时间类型" */
  typeLabel?: string
  /** names of the first and the last day in the query */
  keys?: [start: string, end: string]
  /** begins with all dates instead of the current month */
  always?: true
  /** further rows */
  more?: PanelRow[]
  reset?: string
}

interface Report extends Omit<ListPage, 'filters' | 'requestParams' | 'tap'> {
  filters: Filter[]
  period?: Period
  /** the target that a tap on a row opens, by the query in force; one that is looked up may not be found */
  opens?(row: Rec, query: ListQuery): Target | Promise<Target | undefined>
}

const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')

/** The first of this month, and today. */
function currentMonth(today = new Date()) {
  return [day(new Date(today.getFullYear(), today.getMonth(), 1)), day(today)] as const
}

function panelOf({ types = [], typeLabel = '时间类型', keys, always, more = [], reset = '取消' }: Period) {
  const [startKey, endKey] = keys ?? ['StartDate', 'EndDate']
  const [start, end] = always ? ['', ''] : currentMonth()
  const options = types.map(([value, text]) => ({ value, text }))
  const panel: PanelRow[] = [
    { is: 'date', key: startKey, label: '开始日期', usual: start },
    { is: 'date', key: endKey, label: '结束日期', usual: end },
    ...more,
  ]
  if (options[0])
    panel.unshift({ is: 'options', key: assumed.reportDateType, label: typeLabel, options, usual: options[0].value })
  return { title: screen, panel, reset, waits: true as const }
}

/** What the opener filters by; names only label it. */
const presets = (preset: Rec) => Object.entries(preset).filter(([key]) => !key.endsWith('Name'))

/** Rows that the back end has worked out, to read: a list under filters, with sums at its end. */
export const report = ({ filters, period = {}, opens, ...list }: Report) =>
  listPage(() => {
    const panel = panelOf(period)
    const usual = panel.panel.map(row => [row.key, usualOf(row)])
    const query: ListQuery = Object.fromEntries(usual)
    async function open(row: Rec) {
      const found = await opens?.(row, query)
      if (found) openPage(found)
    }
    return {
      placeholder: '输入货品编号、名称、规格',
      ...list,
      filters: [...filters, panel],
      requestParams: (_, preset) => Object.assign(query, Object.fromEntries(presets(preset))),
      tap: opens ? open : false,
    }
  })

/** The list of a summary report, which knows the whole path of its query. */
export function uiStatList({ requestApi, ...summary }: Omit<Report, 'baseApi' | 'apiList'> & { requestApi: string }) {
  const [baseApi = '', list] = requestApi.split('/')
  return report({ ...summary, baseApi, apiList: { list } })
}

/** A sum with its label, in the footer. */
export const sum = (label: string, value: unknown): Piece[] => [label, { t: value, color: 'blue' }]
