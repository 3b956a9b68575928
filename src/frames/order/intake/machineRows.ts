import type { Rec } from '@/common/types'
import type { FormItem } from '@/components/form'
import { isNone } from '@/components/form/answers'

const goods = ['GoodsId', 'GoodsName', 'GoodsProductBrandName', 'GoodsSpec']
const identity = ['ProductSn1', 'ProductBrandId', 'ProductClassId', 'ProductModelId']

/** What is fixed about a machine's fields, whatever the server calls them. */
const fixed: Record<string, Partial<FormItem>> = {
  ProductSn1: {
    TitleName: '序列号',
    scanned: (machine, file) => void (machine.DeviceNo = file.DeviceNo ?? ''),
  },
  ProductBrandId: { TitleName: '品牌' },
  ProductClassId: { TitleName: '品牌类别' },
  ProductModelId: { TitleName: '品牌型号', picked: (machine, { Id }) => void (isNone(Id) && dropModel(machine)) },
  ProductAspectId: { TitleName: '外观' },
  WarrantyId: { TitleName: '保修情况' },
  ProductAccessoryId: { TitleName: '随机附件' },
  TimeLimit: { TitleName: '时限(天)' },
  Point: { TitleName: '业绩点' },
  SupplierId: { TitleName: '厂商单号', InputType: 'text', FieldName: 'SupplierId' },
  IsRepair: { TitleName: '返修' },
}
// what the goods say of themselves stays out of the way until some are chosen
for (const key of goods.slice(1)) fixed[key] = { IsReadOnly: true, when: machine => machine[key] }

/** The model brought brand, class, points and time; they leave with it. */
const dropModel = (machine: Rec) =>
  Object.assign(machine, {
    ProductBrandId: '',
    ProductBrandName: '',
    ProductClassId: '',
    ProductClassName: '',
    Point: 0,
    TimeLimit: 0,
  })

// the serial number can bring all the rest
const place = ({ InputName, Array }: FormItem) => (InputName === 'ProductSn1' ? 1 : (Array ?? 0))

/** The rows of a machine's editor: what it is, then what else is known of it. */
export function machineRows(layout: FormItem[], canEdit = true) {
  const items = layout.map(item => ({ ...item, ...fixed[item.InputName], ...(!canEdit && { ExtraFlag: 1 }) }))
  const fields = items.filter(({ InputName }) => !goods.includes(InputName)).sort((a, b) => place(a) - place(b))
  const among = (names: string[], item: FormItem) => names.includes(item.InputName)
  return {
    head: [...items.filter(item => among(goods, item)), ...fields.filter(item => among(identity, item))],
    rest: fields.filter(item => !among([...identity, 'Fault', 'DeviceNo', 'IsInstall'], item)),
  }
}
