/*
 * Builds the list, form and view of customers. The list has two uses: browsing all customers, or
 * showing those who already match a name or telephone number being entered. The form extends the
 * shared customer description with an address that can be settled on a map, and the view adds
 * tracking and creation details at its foot.
 */
import { sltCustomerClass, sltStaff, utcToLocal } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import { isNull, onPicked } from '@/common/utils'
import { shortestNumber, type Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { contactLine } from '@/frames/record/catalogue'
import { customerKind } from '@/frames/record/parties'
import type { RecordKind } from '@/frames/record/types'
import type { Action, Ctx, Filter } from '@/frames/types'
import { openPage, target } from '@/shell'
import { distribution, lastTracked, trackLine } from '../customers'

/**
 * Depends on the order of `recordActions`: delete first, modify second.
 */
const [del, modify] = recordActions as [Action, Action]
const linkMen: Action = {
  text: '联系人组',
  // Changing the contact group needs the same right as modifying the customer.
  when: (_, c) => c.R.modify,
  run: ({ Gid }) => openPage(target('/pages/customers/customerlinkman/index', { gid: Gid, t: '客户联系人组' })),
}

/** A row shows nothing that an assignment changes, so the list stays as it is. */
const assigning: Action = {
  ...distribution('分派'),
  // Replaces the `run` that comes with the spread, so it must stay below it.
  run({ Gid }) {
    openPage(target('/pages/customers/customer/distribute', { cb: 'distributeCb', gid: Gid, d: '客户分派' }))
  },
}

const filters: Filter[] = [
  { key: 'SellerId', title: '业务员', pick: (event, done) => sltStaff(event, done, '业务员') },
  {
    title: '筛选',
    panel: [
      { is: 'pick', key: 'CustomerClassId', label: '客户分类', pick: sltCustomerClass },
      { is: 'date', key: 'CreateTimeStart', label: '登记日期开始' },
      { is: 'date', key: 'CreateTimeEnd', label: '登记日期结束' },
    ],
  },
]

const customerCard = (r: Rec, c: Ctx): Card => ({
  lines: [
    [{ t: r.Name, bold: true }],
    contactLine(r, c, { label: r.LinkMan ? undefined : '', least: shortestNumber }),
    trackLine(r),
  ],
})

/** All customers; with `d` those who already have the name (`f` 1) or telephone number of one that is being entered. */
export const index = listPage(({ d, f }) => {
  // The right to create is split off so that the list of matches can go without it, while the full
  // list puts it back.
  const { create, ...others } = rightCodes.customerFile
  const list = {
    moduleName: '客户',
    baseApi: 'customerlist',
    Target: 'CustomerList',
    placeholder: '输入名称、首拼码、联系人、联系电话',
    card: customerCard,
    actions: [modify, del, assigning, linkMen],
    picker: { emptyChoice: false, may: () => true } as const,
  }
  if (!d) return { ...list, rights: { create, ...others }, filters }
  // With `f` '1' the text in `d` is matched as a name, with another value as a number: `f` '2' and
  // `d` '123' send { Tel: '123' }. If `f` is missing, no condition is sent.
  const same = { [Number(f) === 1 ? 'CustomerName' : 'Tel']: d }
  return { ...list, rights: others, search: false, requestParams: () => (f ? same : {}) }
})

/** The map starts at the address that is typed so far; the one that is settled there replaces it. */
function findOnMap(customer: Rec) {
  // An answer without an address leaves what was typed untouched.
  const take = onPicked<{ address?: string }>(({ address }) => {
    if (!isNull(address)) customer.Adr = address
  })
  // An empty address becomes undefined, so the map is not handed an empty text as its starting
  // point.
  openPage(target('./location', { cb: 'LocationCb', a: customer.Adr || undefined }), take)
}

const customer = customerKind('customerlist', rightCodes.customerFile)
/**
 * `fields` spreads the shared fields again because a plain replacement would lose them; only `Adr`
 * is exchanged. `head` and `blocks` shape the form, and `view` clears the head and sets its own
 * blocks.
 */
const kind: RecordKind = {
  ...customer,
  fields: { ...customer.fields, Adr: { action: { run: findOnMap } } },
  head: ['Name', 'CustomerNo'],
  blocks: [['TopList'], ['RestOfTop', 'UpperList']],
  view: { head: undefined, blocks: [['TopList'], ['UpperList']] },
  more: '其他信息',
  actions: [del, modify, distribution('分派')],
  // A customer never tracked, with null or no count, shows 0 times rather than a gap.
  foot: r => [
    ['跟进次数', `${r.TrackQty || 0}次`],
    ['最近跟进', lastTracked(r)],
    ['跟进人', r.TrackOperatorName],
    ['创建人', r.CreateMemberName],
    ['创建时间', utcToLocal(r.CreateTime)],
  ],
}
export const create = recordForm(kind)
export const view = recordView(kind)
