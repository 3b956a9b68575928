/*
 * Keeps customer complaints, which start at status 0 and end as handled (1) or cancelled (2). Both
 * endings go through `move`, which asks for the right, insists on status 0 and returns the changed
 * rows. Once a complaint has left 0, the hooks and `move` let it neither be edited nor moved
 * again.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { type Context, entity, operations, present, refuse } from '../store'
import { blank, date, many, pick, same, stamp, time } from '../values'

const contents = [
  '技术员约定上午上门，下午三点才到，影响了营业',
  '更换的硒鼓用了两天就出现黑线，要求重新更换',
  '维修后打印机仍然卡纸，同一问题一个月内已报修三次，希望安排有经验的技术员上门彻底解决，并对这段时间的停机损失给予说明',
  '收费与报价单不一致',
]

export const complaint = entity({
  path: 'customercomplaint',
  label: '客户投诉',
  required: { CustomerId: '客户', BillDate: '投诉日期', Content: '投诉内容' },
  search: ['CustomerName', 'LinkMan', 'Content'],
  refs: { Customer: { table: 'customer', gid: 'CustomerGid' }, Operator: 'member', HandleOperator: 'member' },
  rights: rightCodes.complaint,
  fields: ['LinkManId', 'Adr'],
  records: db =>
    many(24, i => {
      const customer = pick(db.all('customer'), i * 3)
      // The first four wait; of the rest, indexes such as 5 and 11 are cancelled and the others
      // handled, which also fills the handling fields below.
      const CurStatus = i < 4 ? 0 : i % 6 === 5 ? 2 : 1
      return {
        CustomerName: customer.Name,
        LinkMan: customer.LinkMan,
        Tel: customer.Tel,
        Content: pick(contents, i),
        CurStatus,
        BillDate: date(-i * 3),
        CreateTime: time(-i * 3, '11:20'),
        OperatorName: pick(['李晓燕', '罗婷'], i),
        HandleOperatorName: CurStatus === 1 ? '周敏' : '',
        HandleTime: CurStatus === 1 ? time(-i * 3 + 1, '16:00') : '',
        HandleResult: CurStatus === 1 ? '已解决' : '',
        HandleContent: CurStatus === 1 ? '已电话致歉并重新安排上门' : '',
        WorkGid: '',
      }
    }),
  check(record, _, old) {
    // `old` is missing for a new complaint, so only edits are held to status 0.
    if (old && !same(old.CurStatus, 0)) refuse('该投诉已处理或已取消，不能修改！')
    record.CurStatus ||= 0
  },
  // Waiting and cancelled complaints may go.
  removed(record) {
    if (same(record.CurStatus, 1)) refuse('已处理的投诉不能删除！')
  },
})

const move = (c: Context, right: string, values: object) => {
  c.need(right)
  // `flat` lets `ids` be one key or a list of them.
  return [c.params.ids].flat().map(key => {
    if (!same(c.db.get('customercomplaint', key).CurStatus, 0)) refuse('该投诉已处理或已取消！')
    return present(c, complaint, c.db.change('customercomplaint', key, values))
  })
}

export const complaintOperations = operations({
  'customercomplaint/cancel': c => move(c, rightCodes.complaint.cancel, { CurStatus: 2 }),
  'customercomplaint/handle'(c) {
    const { HandleResult, HandleContent } = c.params
    if (blank(HandleResult) || blank(HandleContent)) refuse('处理结果和处理说明不能为空！')
    // The handler is the signed-in member, not a name sent by the caller.
    const by = { HandleOperatorId: c.account.MemberId, HandleOperatorName: c.account.MemberName }
    return move(c, rightCodes.complaint.handle, {
      CurStatus: 1,
      HandleResult,
      HandleContent,
      HandleTime: stamp(),
      ...by,
    })
  },
})
