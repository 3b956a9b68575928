/*
 * Lists the sign-ins recorded for one order, found by the order's id together with the entity name
 * of its kind, which the f parameter picks.
 */
import { utcToLocal } from '@/common/globals'
import { recordOf } from '@/frames/context'
import { listPage } from '@/frames/list'
import { orderKindOf } from '@/frames/order/kinds'

/** Who was on site for an order, when and where. */
export const signinrecord = listPage({
  moduleName: '签到记录',
  baseApi: 'legwork',
  placeholder: '输入姓名查找',
  // An order without an id asks for '0' instead of leaving the condition empty.
  requestParams: params => ({
    TargetEntityId: recordOf(params).Id || '0',
    TargetEntityType: orderKindOf(params.f).entity,
  }),
  tap: false,
  card: ({ CreateMemberName, CreateTime, Location }) => ({
    lines: [[{ t: CreateMemberName, bold: true }, utcToLocal(CreateTime)], [Location]],
  }),
})
