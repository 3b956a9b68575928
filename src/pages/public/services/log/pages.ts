/*
 * Lists the operations logged for one order. The bt parameter picks the kind of order and with it
 * the start of the API path, while the order's Gid narrows the request.
 */
import { assumed } from '@/common/assumed'
import { utcToLocal } from '@/common/globals'
import { recordOf } from '@/frames/context'
import { listPage } from '@/frames/list'
import { orderKindOf } from '@/frames/order/kinds'

/** What has been done with an order. */
export const index = listPage(params => ({
  moduleName: '操作日志',
  baseApi: orderKindOf(params.bt).api + assumed.orderLog,
  placeholder: '输入操作人、内容',
  // An order without a Gid sends an empty BillGid.
  requestParams: () => ({ BillGid: recordOf(params).Gid ?? '' }),
  tap: false,
  card: ({ OperatorName, CreateTime, Content }) => ({
    lines: [[{ t: OperatorName, bold: true }, utcToLocal(CreateTime)], [Content]],
  }),
}))
