/*
 * Builds the delivery and the receipt notes from one factory, fed by two descriptions that differ
 * in names, statuses and rights. A note is born with status 0 and moves through the operations at
 * the end, which check the right and the present status before they write. Notes can point at a
 * service order by DTargetEntityGid, and the order then holds the note's Id in SendId or
 * ReceiveId. Saving sets that back reference, while removing and cancelling clear it, so both
 * sides have to change together.
 */
import { madeAndAudited, operator, partner } from '../documents'
import { type Context, type Rec, entity, operations, present, refuse } from '../store'
import { blank, many, pick, same, stamp, sum } from '../values'

/** Notes of what was sent out and received, and the step that confirms them. */

interface Note {
  path: 'send' | 'receive'
  label: string
  prefix: string
  states: [open: string, done: string]
  types: string[]
  /** where a service order names its note */
  link: 'SendId' | 'ReceiveId'
  /**
   * Keys are the actions that entity and move look up; values are the right codes, so a new action
   * needs a code in both descriptions.
   */
  rights: Record<'create' | 'modify' | 'del' | 'auditing' | 'unauditing' | 'cancel', string>
}

const sending: Note = {
  path: 'send',
  label: '发货单',
  prefix: 'FH',
  states: ['待发货', '已发货'],
  types: ['维修发货', '送修', '出库', '其他'],
  link: 'SendId',
  rights: {
    create: 'fh_r1',
    modify: 'fh_r_xg',
    del: 'fh_r5',
    auditing: 'fh_r2',
    unauditing: 'fh_r3',
    cancel: 'fh_r4',
  },
}
const receiving: Note = {
  path: 'receive',
  label: '收货单',
  prefix: 'SH',
  states: ['待确认', '已确认'],
  types: ['送修', '返修', '其他'],
  link: 'ReceiveId',
  rights: {
    create: 'sh_r1',
    modify: 'sh_r_xg',
    del: 'sh_r5',
    auditing: 'sh_r2',
    unauditing: 'sh_r3',
    cancel: 'sh_r4',
  },
}

/**
 * Lies outside the two names in states, so show has to test for it before it uses CurStatus as an
 * index.
 */
const cancelled = 3

/** An order has at most one note of each kind. */
function link(c: Context, { link }: Note, note: Rec, id: unknown) {
  // A note without a target order is normal, and one whose order is not found changes nothing. An
  // empty id clears the reference.
  const order = blank(note.DTargetEntityGid) ? undefined : c.db.find('service', note.DTargetEntityGid)
  if (order) order[link] = id
}

const noteOf = (note: Note) =>
  entity({
    path: note.path,
    label: note.label,
    document: { code: 'Receive', prefix: note.prefix },
    refs: { ...operator, Customer: { table: 'customer', gid: 'CustomerGid' }, ShippingStyle: 'shippingstyle' },
    required: { OperationType: '业务类别', BillDate: '业务日期', OperatorId: '经办人' },
    search: ['BillId', 'CustomerName', 'PostNo', 'Remark'],
    rights: note.rights,
    fields: ['CusType', 'SendType', 'DTargetEntityGid', 'DTargetEntityId'],
    filters: {
      // Accepts every record, so sending this filter narrows nothing.
      IsOperation: () => true,
      // A filter value of 0 means no restriction to one order.
      DTargetEntityId: (r, id) => same(id, 0) || same(r.DTargetEntityId, id),
    },
    records: db =>
      many(24, i => {
        const order = pick(db.all('service'), i * 5)
        // The first line is the machine and names the order's BillId; accessories leave it empty.
        // For i = 5 there are 5 % 3 = 2 accessories with quantities 1 and 2, so Qty becomes 1 + 1
        // + 2 = 4.
        const Details = [
          { Name: `${order.ProductBrandName} ${order.ProductClassName}`, Qty: 1, Sn: order.ProductSn1, Remark: '' },
          ...many(i % 3, n => ({
            Name: pick(['电源线', '说明书', '遥控器'], n),
            Qty: 1 + n,
            Sn: '',
            Remark: '随机附件',
          })),
        ].map((line, n) => ({ ...line, TargetBillId: n ? '' : order.BillId }))
        const isSent = note.path === 'send' && i > 2
        return {
          ...madeAndAudited(i),
          ...partner(db, 'customer', i * 5),
          OperationType: pick(note.types, i),
          ...(note.path === 'send' && { SendType: '客户' }),
          Qty: sum(Details, 'Qty'),
          Details,
          ProjectName: '',
          TaskName: '',
          Remark: '',
          Attachments: [],
          ShippingStyleName: isSent ? db.names('shippingstyle')[0] : '',
          PostNo: isSent ? `SF14${7_310_000 + i}` : '',
          Postage: isSent ? 18 + i : '',
          IsToPay: isSent && i % 4 === 0,
          ...(i % 3 === 0 && { DTargetEntityGid: order.Gid, DTargetEntityId: order.Id }),
        }
      }),
    show: (r, c) => ({
      CurStatusName: same(r.CurStatus, cancelled) ? '已取消' : note.states[r.CurStatus],
      CanConfirm: same(r.CurStatus, 0) && c.may(note.rights.auditing),
      CanRejectConfirm: same(r.CurStatus, 1) && c.may(note.rights.unauditing),
      CanCancel: same(r.CurStatus, 0) && c.may(note.rights.cancel),
    }),
    // The comparison is negated so that a quantity which is not a number fails too: NaN > 0 is
    // false, just as 0 > 0 is.
    check: r => {
      const empty = r.Details.find((line: Rec) => blank(line.Name) || !(Number(line.Qty) > 0))
      if (empty) refuse('明细的名称和数量不能为空！')
    },
    saved: (r, c) => link(c, note, r, r.Id),
    removed: (r, c) => link(c, note, r, ''),
  })

export const notes = [noteOf(sending), noteOf(receiving)]

/** Takes notes from one status to another. */
const move =
  (note: Note, right: keyof Note['rights'], from: number, to: number, then: (r: Rec, c: Context) => void = () => {}) =>
  (c: Context) => {
    c.need(note.rights[right])
    // Clients may send one gid or a list; flat makes a list of both, and a missing value is
    // refused before any record is read.
    const keys = [c.params.gids ?? refuse('请选择要操作的记录！')].flat()
    return keys.map(gid => {
      const record = c.db.get(note.path, gid)
      // Someone else may have moved the note since the client loaded it, so the stored status must
      // still be the one this step starts from.
      if (!same(record.CurStatus, from)) refuse(`${record.BillId} 的状态已经改变，请刷新后再试！`)
      // Confirming records who did it and when. Going back to 0 or cancelling empties both fields,
      // so they tell of the present status.
      const by =
        to === 1 ? { ChkOperatorName: c.account.MemberName, ChkDate: stamp() } : { ChkOperatorName: '', ChkDate: '' }
      Object.assign(record, { CurStatus: to }, by)
      // Runs before the record is presented, so the answer includes what the extra step wrote,
      // such as the postal number.
      then(record, c)
      return present(c, c.db.entity(note.path)!, record)
    })
  }

/**
 * Clearing the link makes the order count as one without a note again, which the isNoSendId and
 * isNoReceiveId filters of orders look for.
 */
const cancel = (note: Note) => move(note, 'cancel', 0, cancelled, (r, c) => link(c, note, r, ''))

export const noteSteps = operations({
  'receive/take': move(receiving, 'auditing', 0, 1),
  'receive/untake': move(receiving, 'unauditing', 1, 0),
  'receive/cancel': cancel(receiving),
  'send/sndconfirm': move(sending, 'auditing', 0, 1, (r, c) => {
    const { ShippingStyleId, PostNo, Postage, IsToPay } = c.params
    if (blank(ShippingStyleId) || blank(PostNo)) refuse('请填写货运方式和货运单号！')
    Object.assign(r, {
      ShippingStyleId,
      ShippingStyleName: c.db.get('shippingstyle', ShippingStyleId).Name,
      PostNo,
      Postage,
      IsToPay,
    })
  }),
  'send/unsndconfirm': move(sending, 'unauditing', 1, 0),
  'send/cancel': cancel(sending),
})
