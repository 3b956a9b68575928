import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Ctx, Filter, ListPage, TreeLoader } from '@/frames/types'

/** Customers, suppliers and carriers are listed and picked alike. */
export const partyList = (
  party: Pick<ListPage, 'moduleName' | 'baseApi' | 'rights'> & Partial<ListPage>,
): ListPage => ({
  placeholder: '输入名称、首拼码、联系人、联系电话',
  filters: [showStopped],
  card: partyCard,
  actions: recordActions,
  picker: {},
  ...party,
})

/** What all forms and views of parties have in common. */
export const partyKind = {
  head: ['Name', 'CustomerNo'],
  hidden: { Tel: 'sj_jz_cktelno' },
} satisfies Partial<RecordKind>

export const classFilter = (key: string, tree: TreeLoader): Filter => ({ title: '全部分类', key, tree })

function partyCard(r: Rec, c: Ctx): Card {
  const className = r.CustomerClassName || r.SupplierClassName
  return {
    lines: [
      nameLine(r, className ? `[${className}] ${r.Name}` : r.Name),
      [[`联系人：${r.LinkMan ?? ''}`, !c.noTel && { t: r.Tel, color: 'blue', dial: true }]],
    ],
  }
}
