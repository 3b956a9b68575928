/*
 * Describes an order's machine lines to the shared list, form and view pages: how a card reads,
 * which fields can be entered, and how a record is prepared before it is shown. The form and view
 * share one run of fields and end in the fault text, whose label and hint come from the order
 * kind. Card and form also follow the kind's `machines` switches.
 */
import { utcToLocal } from '@/common/globals'
import { isNull } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { formItem, type FormItem } from '@/components/form'
import type { OrderKind } from '../types'
import type { OrderPart } from './page'

const noModel: Rec = { ProductBrandId: '', ProductBrandName: '', ProductClassId: '', ProductClassName: '' }

const about: FormItem[] = [
  formItem('ProductBrandId', '品牌', 'select'),
  formItem('ProductClassId', '品牌类别', 'select'),
  // a model stands for its brand and class, and takes them along
  formItem('ProductModelId', '品牌型号', 'select', {
    // Acts only when the model is cleared: brand and class then lose their ids and names together,
    // so no name outlives its id.
    picked(machine, { Id }) {
      if (isNull(Id)) Object.assign(machine, noModel)
    },
  }),
  formItem('ProductAspectId', '外观', 'select'),
  formItem('ProductSn1', '序列号'),
  formItem('WarrantyId', '保修情况', 'select'),
  formItem('ProductAccessoryId', '随机附件', 'select'),
  formItem('TimeLimit', '时限(天)', 'decimal'),
  formItem('Point', '业绩点', 'decimal'),
  formItem('SupplierId', '厂商单号'),
]
const repair = formItem('IsRepair', '返修', 'checkbox')
const text = ({ intake }: OrderKind) =>
  formItem('Fault', intake.text, 'textarea', { InputTips: `请输入${intake.text}...` })

/**
 * A missing time yields false instead of a label with nothing behind it.
 */
const dated = (label: string, time: unknown) => !!time && label + utcToLocal(String(time))
const lastLine = (m: Rec, { intake, machines }: OrderKind): Line =>
  machines.rowEnd === 'text'
    ? [`${intake.text}：${m.Fault ?? ''}`]
    : [dated('出厂日期：', m.FactoryDate), dated('安装日期：', m.InstallDate)]

/** The machines that an order is about. */
export const machines: OrderPart = {
  path: 'device',
  name: '机器明细',
  right: 'jqmx',
  placeholder: '输入品牌、类别、序列号',
  card: (m, _, kind) => ({
    lines: [
      [{ t: m.ProductSn1, bold: true }, !!kind.machines.marksMain && !!m.IsBase && { t: '主', badge: 'yellow' }],
      [[`品牌：${m.ProductBrandName ?? ''}`, `类别：${m.ProductClassName ?? ''}`]],
      [`品牌型号：${m.ProductModelName ?? ''}`, !!m.WarrantyName && `保修情况：${m.WarrantyName}`],
      lastLine(m, kind),
    ],
  }),
  form: kind => ({
    layout: { UpperList: [...about, ...(kind.machines.entersRepair ? [repair] : []), text(kind)] },
    start(machine) {
      Object.assign(machine, { TimeLimit: 0, Point: 0 })
      // these are sent only once they have been entered
      for (const key of ['SupplierId', 'IsRepair', 'Fault'] as const) delete machine[key]
    },
  }),
  // The repair tick is listed here for both kinds, whereas the form has it only where
  // `entersRepair` is set.
  view: kind => ({
    layout: { UpperList: [...about, repair, text(kind)] },
    // Only null or undefined becomes false; a stored true stays.
    loaded(machine) {
      machine.IsRepair ??= false
    },
  }),
}
