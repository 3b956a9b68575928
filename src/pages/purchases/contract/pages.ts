import { rightCodes } from '@/common/rightCodes'
import { goodsCard, goodsHead, quantity, remark, tax } from '@/frames/document/goods'
import { attachments, documentForm, documentListPage, documentView } from '@/frames/document/list'
import { purchaseDocument, tradeLines, tradeList, tradeRow } from '@/frames/document/trade'

const about = { code: 'PurchaseContract', name: '采购合同' }

/** What is bought from a supplier over a period, and at which terms. */
const contract = purchaseDocument({
  ...about,
  number: 'ContractNo',
  barred: 'buyingPrices',
  rights: { ...rightCodes.purchaseContract, ...rightCodes.purchaseFiles },
  upper: ['ContractTypeId', 'ContractName', 'ContractNo', 'StartDate', 'EndDate', 'SupplierId', 'ProjectId'],
  lines: [
    tradeLines('purchasecontract', {
      show: { ShowSn: false },
      card: (l, on, c) =>
        goodsCard(l, [...goodsHead(l, 'always'), quantity(l, c), tax(l, c), on === 'view' && remark(l, 'always')]),
    }),
  ],
  list: tradeList('purchase', {
    card: (r, c) => tradeRow(r, c, { title: r.SupplierName, number: r.ContractNo, place: r.ContractName }),
    footer: undefined,
    actions: [attachments(about)],
  }),
})

export const index = documentListPage(contract)
export const create = documentForm(contract)
export const view = documentView(contract)
