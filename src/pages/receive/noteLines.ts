import { EnableSet } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { formItem } from '@/components/form'
import { modifySn } from '@/components/line/pickers'
import { lineSheet } from '@/frames/document/lineSheet'
import type { LineSet } from '@/frames/document/types'

/** The lines of send and receive notes: things by their name, not goods of the catalogue. */

const lineFields = [
  formItem('Name', '名称', 'text', { IsMust: true }),
  formItem('Qty', '数量', 'decimal', { IsMust: true }),
  formItem('Sn', '序列号', 'text', {
    when: () => !!EnableSet('EnableStockSn'),
    action: { text: '编辑', run: line => modifySn(line, 'in', joined => (line.Sn = joined)) },
  }),
  formItem('Remark', '备注', 'textarea'),
]

const lineCard = (l: Rec): Card => ({
  lines: [
    [{ t: l.Name, bold: true }],
    l.TargetBillId && [`引用单号：${l.TargetBillId}`],
    l.Sn && [`序列号：${l.Sn}`],
    l.Remark && [`备注：${l.Remark}`],
    [{ t: `数量：${l.Qty ?? ''}`, color: 'blue' }],
  ],
})

const sheet = lineSheet('明细', lineFields)
/** The pop-ups that edit and show one line. */
export const { editor: senddetailedit, viewer: senddetailview } = sheet

export const noteLines: Omit<LineSet, 'cites'> = {
  key: 'Details',
  bar: () => import('./SendSelectedBox.vue'),
  barProps: () => ({ ShowCite: true, CiteName: '引用单据' }),
  ...sheet,
  toLine: (): Rec => ({ Name: '', Qty: 1, Sn: '', Remark: '', TargetBillId: '' }),
  card: lineCard,
  heading: d => [{ t: '货品', bold: true }, `合计数量：${d.Qty ?? 0}`],
  totals: (d, _, on) => (on === 'form' ? [[{ t: '合计', bold: true }, `数量：${d.Qty ?? 0}`]] : []),
  missing: '请添加明细！',
}
