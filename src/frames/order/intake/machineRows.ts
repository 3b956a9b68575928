import type { FieldName, Rec, Reference } from '@/common/types'
import { isUnset } from '@/common/utils'
import { formItem, type FormItem } from '@/components/form'

/* Of a machine's own fields the layout only says which there are, and in what order: each has its fixed control. */

/** The back end keeps a single blank as the name of a cleared choice. */
const choice = (name: Reference, title: string, cleared: Rec = {}) =>
  formItem(`${name}Id`, title, 'select', {
    picked(machine, { Id }) {
      if (isUnset(Id)) Object.assign(machine, { [`${name}Name`]: ' ' }, cleared)
    },
  })

/** A model brings these along, and they leave with it. */
const withoutModel: Rec = {
  ProductBrandId: '',
  ProductBrandName: '',
  ProductClassId: '',
  ProductClassName: '',
  Point: 0,
  TimeLimit: 0,
}

// a row without a title takes the layout's
const goods = [
  formItem('GoodsId', '', 'select', { FieldName: 'GoodsNo', searched: true }),
  ...(['GoodsName', 'GoodsProductBrandName', 'GoodsSpec'] as const).map(name =>
    formItem(name, '', 'text', { IsReadOnly: true }),
  ),
]
const identity = [
  formItem('ProductSn1', '序列号', 'text', {
    scanned(machine, file) {
      machine.DeviceNo = file.DeviceNo ?? ''
    },
  }),
  choice('ProductBrand', '品牌'),
  choice('ProductClass', '品牌类别'),
  choice('ProductModel', '品牌型号', withoutModel),
]
const details = [
  choice('ProductAspect', '外观'),
  choice('Warranty', '保修情况'),
  choice('ProductAccessory', '随机附件'),
  formItem('TimeLimit', '时限(天)', 'decimal'),
  formItem('Point', '业绩点', 'decimal'),
  formItem('SupplierId', '厂商单号'),
  formItem('BuyFrom', ''),
  formItem('DeviceNo', ''),
  formItem('IsRepair', '返修', 'checkbox'),
]
const own = [...goods, ...identity, ...details]

/** The editors write these themselves; the text about the machine has a place of its own. */
const withoutRow: FieldName[] = ['Fault', 'IsInstall', 'GoodsNo']
export const ownKeys = [
  ...new Set([...own.flatMap(({ InputName, FieldName }) => [InputName, FieldName]), ...withoutRow]),
]

const isExtra = ({ InputName }: FormItem) => !ownKeys.includes(InputName)
const isGoods = (item: FormItem) => goods.some(({ InputName }) => InputName === item.InputName)

/** The number comes with the machine's file; where it is required, a machine without a file needs one too. */
const hasRow = ({ InputName, IsMust, IsReadOnly }: FormItem) => InputName !== 'DeviceNo' || (IsMust && !IsReadOnly)

/** Those of `rows` that the layout names, in its order. */
const laidOut = (rows: FormItem[], layout: FormItem[]): FormItem[] =>
  layout
    .filter(hasRow)
    .flatMap(({ InputName, TitleName, IsMust }) =>
      rows
        .filter(row => row.InputName === InputName)
        .map(row => ({ ...row, TitleName: row.TitleName || TitleName, IsMust: IsMust && !row.IsReadOnly })),
    )

// the serial number comes early, since it can bring all the rest
const placeOf = ({ InputName, Array }: FormItem) => (InputName === 'ProductSn1' ? 1 : (Array ?? 0))
const besideGoods = (layout: FormItem[]) =>
  layout.filter(item => !isGoods(item)).sort((a, b) => placeOf(a) - placeOf(b))

/** The rows of a line's editor, above and below the text about the machine. */
export function lineRows(layout: FormItem[]) {
  const items = besideGoods(layout)
  return {
    above: [...laidOut(goods, layout), ...laidOut(identity, items)],
    below: [...laidOut(details, items), ...items.filter(isExtra)],
  }
}

const starred: FieldName[] = ['ProductSn1', 'BuyFrom', 'DeviceNo']

/** The rows for the machine that an order holds itself. What the layout marks as read-only also has a grey row. */
export function singleRows(layout: FormItem[]) {
  const items = besideGoods(layout)
  const fixed = items.flatMap(item => {
    const marked = [{ ...item, IsMust: item.IsMust && starred.includes(item.InputName) }]
    const grey = item.IsReadOnly ? [{ ...item, IsMust: false }] : []
    return [...laidOut(identity, marked), ...grey, ...laidOut(details, marked)]
  })
  return [...laidOut(goods, layout), ...fixed, ...items.filter(isExtra)]
}
