import { assumed } from '@/common/assumed'
import { documentList } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { orderKindOf } from '@/frames/order/kinds'
import type { ListPage, Params } from '@/frames/types'
import { page, parseRecord } from '@/shell'

/** The order that a list was opened for comes under the name of its kind. */
const orderOf = (params: Params) => parseRecord(params[orderKindOf(params.bt).api])

/** The list of a kind, which an order may open for its own documents; from queries nothing is added to an order. */
export const ordersOwn = (kind: DocumentKind) =>
  page(() => import('@/frames/ListFrame.vue'), {
    page(params: Params): ListPage {
      const list = documentList(kind)
      const order = orderOf(params)
      if (!order) return list
      const rights = { ...kind.rights }
      if (params.f === 'true') delete rights.create
      const keys = assumed.orderOfDocument
      return {
        ...list,
        rights,
        // a new document asks for the materials of this kind of order
        forwardedParams: ['bt'],
        requestParams: (...of) => ({ ...list.requestParams?.(...of), [keys.Gid]: order.Gid }),
        CreateParams: () => ({ [keys.Gid]: order.Gid, [keys.Id]: order.Id }),
      }
    },
  })
