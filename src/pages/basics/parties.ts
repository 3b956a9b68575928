import type { FieldName } from '@/common/types'
import { text } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { contactLine, nameLine, showStopped } from '@/frames/record/catalogue'
import type { Filter, ListPage, TreeLoader } from '@/frames/types'

/** Customers, suppliers and carriers are listed and picked alike; `className` is the field of those that have classes. */
export const partyList = (
  party: Pick<ListPage, 'moduleName' | 'baseApi' | 'rights'> & Partial<ListPage>,
  className?: FieldName,
): ListPage => ({
  placeholder: '输入名称、首拼码、联系人、联系电话',
  filters: [showStopped],
  card: (r, c) => ({ lines: [nameLine(r, className ? text`[${r[className]}] ${r.Name}` : r.Name), contactLine(r, c)] }),
  actions: recordActions,
  picker: {},
  ...party,
})

export const classFilter = (key: string, tree: TreeLoader): Filter => ({ title: '全部分类', key, tree })
