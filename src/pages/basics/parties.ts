import type { Rec } from '@/common/types'
import { text, type Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { contactLine, nameLine, showStopped } from '@/frames/record/catalogue'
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

export const classFilter = (key: string, tree: TreeLoader): Filter => ({ title: '全部分类', key, tree })

function partyCard(r: Rec, c: Ctx): Card {
  const className = r.CustomerClassName || r.SupplierClassName
  return {
    lines: [nameLine(r, className ? text`[${className}] ${r.Name}` : r.Name), contactLine(r, c)],
  }
}
