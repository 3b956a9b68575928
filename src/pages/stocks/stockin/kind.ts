import { billStatus, sltStaff, sltStock, utcToLocal } from '@/common/globals'
import { EnableModule, getDefaultInStockReason, getDefaultProject, getDefaultStock } from '@/common/utils'
import type { IdTextItem, Rec } from '@/common/types'
import { batch, goodsHead, goodsLines, quantity, remark, sumGoods } from '@/frames/document/goods'
import { fillEmpty, linesOf } from '@/frames/document/kind'
import { attachments, operatorAndDate, projectAndRemark, statusBadge } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import * as cites from './cites'

const datesAsText = (document: Rec) => {
  for (const line of linesOf(document, 'Details'))
    for (const key of ['ProductCreatedTime', 'ProductExpiredTime']) if (line[key]) line[key] = utcToLocal(line[key])
}

export const stockIn: DocumentKind = {
  code: 'StockIn',
  name: '入库单',
  barred: 'sj_jz_ckjhj',
  rights: {
    create: 'ck_r11',
    modify: 'ck_r15',
    del: 'ck_r16',
    auditing: 'ck_r13',
    unauditing: 'ck_r14',
    share: 'ck_rk_fx',
    purchase: 'cg_r3',
    sellreturn: 'xs_th_ll',
    attachmentHandle: 'ck_fjgl_xj',
  },
  upper: ['StockId', 'InStockReasonId', 'ProjectId', 'TaskId'],
  lines: [
    goodsLines('stockin', {
      card: (l, on, c) => ({
        pic: l.DefaultPic,
        lines: [...goodsHead(l), quantity(l, c), ...batch(l, on), on === 'view' && remark(l)],
      }),
      cites: [
        {
          value: '1',
          text: '采购单',
          when: c => c.R.purchase && EnableModule('Purchase'),
          ...cites.purchase,
        },
        {
          value: '2',
          text: '销售退货单',
          when: c => c.R.sellreturn && EnableModule('Sell'),
          ...cites.sellReturn,
        },
      ],
    }),
  ],
  start(d) {
    const fill = (id: string, name: string) => (item?: IdTextItem) =>
      item && fillEmpty(d, { [id]: item.id, [name]: item.text })
    getDefaultStock(fill('StockId', 'StockName'), 'stockin/getbillstock')
    getDefaultProject(fill('ProjectId', 'ProjectName'), 'stockin/getbillproject')
    getDefaultInStockReason(fill('InStockReasonId', 'InStockReasonName'))
  },
  loaded: datesAsText,
  sum: sumGoods,
  files: 'EnableStockAtt',
  share: 'ck_rk_fx',
  list: {
    detail: true,
    requestParams: () => ({ CurStatus: '', BillDateStart: '', BillDateEnd: '', CheckDateStart: '', CheckDateEnd: '' }),
    filters: [
      { key: 'CurStatus', title: '状态', options: billStatus },
      { key: 'OperatorId', title: '经办人', pick: (event, done) => sltStaff(event, done) },
      { key: 'StockId', title: '仓库', pick: (event, done) => sltStock(event, done) },
      {
        panel: [
          { is: 'date', key: 'BillDateStart', label: '业务日期开始' },
          { is: 'date', key: 'BillDateEnd', label: '业务日期结束' },
          { is: 'date', key: 'CheckDateStart', label: '审核日期开始' },
          { is: 'date', key: 'CheckDateEnd', label: '审核日期结束' },
        ],
        title: '筛选',
      },
    ],
    card: (r, c) => ({
      lines: [
        [{ t: `${r.StockName ?? ''} ${r.InStockReasonName ?? ''}`, bold: true }, statusBadge(r)],
        [r.BillId, r.SupplierName],
        [operatorAndDate(r), `数量：${r.Qty}${c.noMoney ? '' : `，合计：¥${r.Total}`}`],
        ...projectAndRemark(r),
      ],
    }),
    actions: [attachments({ code: 'StockIn' })],
  },
}
