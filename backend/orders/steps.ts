/*
 * Describes what can be done to an order as a table of named steps. An entry pairs the right it
 * needs and, mostly, the statuses it starts from with a run function that changes the order in
 * place; run itself checks neither. Steps that hand an order over call assign first, then
 * handSheet, and set the status last. Others end in forward, which is given the kind to move
 * along. The code after each refuse relies on it not returning.
 */
import { type Context, type Rec, attachments, refuse } from '../store'
import { blank, same, stamp, take, without } from '../values'
import { type Kind, exists, names, neighbour } from './kinds'
import { type Step, forward } from './machine'
import { assign } from './people'
import { handSheet, sheetOf, takePictures } from './records'

/** Only repairs wait until their technician agrees. */
const dispatched = (c: Context, kind: Kind) =>
  kind.api === 'service' && c.db.team.SystemSet.DispatchNeedTechnicianConfirm ? 31 : 3

/** The settlement's fields that stay on the order, which keeps its own operator and remark. */
const charged = ({ OperatorId, OperatorName, ...p }: Rec) => ({
  ...without(p, 'deviceType', 'Gid', 'Gids', 'Ids', 'ids', 'Id', 'CurStatus', 'BillGid', 'Remark'),
  ChargeOperatorId: OperatorId,
  ChargeOperatorName: OperatorName,
})

/**
 * The entries close over kind, while those of benchSteps receive it as an argument. benchSteps is
 * declared further down as a constant, so this function can only be called once the module has
 * loaded.
 */
export function steps(kind: Kind): Record<string, Step> {
  const open = [0, 1, 2, 3, 31]
  return {
    ...benchSteps,
    BatchReceive: {
      right: 'ddpg_lq',
      at: [2],
      does: '领取',
      // Whoever takes the order becomes the only person in charge, and earlier helpers are
      // cleared.
      run(o, c) {
        assign(o, c, [c.account.MemberId], [])
        handSheet(c, kind, o)
        // Only 0 and 1 are kept; anything else, a missing value included, becomes 3. The ??
        // matters, as || would turn the valid 0 into 3. Unlike a dispatch, this never leads to 31,
        // since the technician took the order personally.
        o.CurStatus = { 0: 0, 1: 1 }[String(c.params.nextProcedure)] ?? 3
      },
    },
    DispatchHub: {
      right: ['ddpg_pg', 'gdcl_zp', 'fwbj_zp', 'xpjc_zp'],
      at: open,
      does: '派工',
      run(o, c) {
        // an unconfirmed order stays in handling, with other people
        const next = same(c.params.NextProcedure, 31) ? 3 : Number(c.params.NextProcedure)
        // The blank test is needed because Number('') is 0, which could pass as a real step.
        if (blank(c.params.NextProcedure) || !kind.flow.includes(next)) refuse('请选择处理环节！')
        assign(o, c, c.params.TecMemberIds, c.params.CollaboratorIds)
        // This reads the list that assign has just filled, so it can't move above that call. Steps
        // other than 3 may go without a person in charge.
        if (next === 3 && !o.TechnicianList.length) refuse('请选择主负责人！')
        handSheet(c, kind, o)
        // A request for 31 was turned into 3 above, so the company's setting alone decides between
        // the two: with confirmation on, a service order gets 31, otherwise 3.
        o.CurStatus = next === 3 ? dispatched(c, kind) : next
      },
    },
    transfer: {
      right: 'gdcl_zp',
      at: [3, 31],
      does: '转派',
      // A transferred order waits for confirmation again if the setting asks for it, even if the
      // previous technician had agreed. The request spells tecMemberIds with a small t here,
      // unlike DispatchHub.
      run(o, c) {
        assign(o, c, c.params.tecMemberIds, c.params.CollaboratorIds)
        if (!o.TechnicianList.length) refuse('请选择主负责人！')
        handSheet(c, kind, o)
        o.CurStatus = dispatched(c, kind)
      },
    },
    confirm: {
      right: ['gdcl_qr', 'gdcl_cl'],
      at: [31],
      does: '确认',
      run(o) {
        o.CurStatus = 3
      },
    },
    complete: {
      right: 'gdcl_wg',
      at: [3],
      does: '完工',
      run(o, c) {
        // The time is set before forward, so the order already carries it when it moves on.
        o.FinishTime = stamp()
        forward(o, c, kind)
      },
    },
    handle: {
      right: 'gdcl_cl',
      at: [3],
      does: '处理',
      one: true,
      run(o, c) {
        const {
          DoStyle,
          TakeSteps,
          TroubleReasonName,
          ServiceProgressName,
          CustomerSignId,
          CustomerSign,
          NextStepDo = {},
        } = c.params
        // A mode inside NextStepDo wins over DoStyle. Closing needs measures, and that is checked
        // before the order or its sheet changes.
        const mode = NextStepDo.DispatchMode ?? DoStyle
        if (mode === '完工关闭' && blank(TakeSteps)) refuse('请输入处理措施/结果！')
        const sheet = sheetOf(c.db, kind, o)
        // Everything else in the request goes onto the technician's sheet. The identifying keys
        // are taken out so that Object.assign can't overwrite the sheet's own.
        const done = without(c.params, 'deviceType', 'Gid', 'Id', 'Ids', 'BillGid', 'NextStepDo')
        // Runs before the merge, so it still sees the sheet as it was next to the new values.
        takePictures(c, done, sheet)
        Object.assign(o, { TakeSteps, TroubleReasonName, ServiceProgressName, CustomerSignId, CustomerSign })
        Object.assign(sheet, done)
        if (mode === '内部派工') {
          assign(o, c, NextStepDo.TecMemberIds, NextStepDo.CollaboratorIds)
          handSheet(c, kind, o)
          o.CurStatus = dispatched(c, kind)
        }
        // Without closing or internal dispatch the work is only recorded and the order stays in 3.
        if (mode !== '完工关闭') return
        o.FinishTime = stamp()
        forward(o, c, kind)
      },
    },
    customercharge: {
      right: 'khjs_js',
      // the order's menu offers it in every status
      at: [...kind.flow, 31, 11],
      does: '结算',
      one: true,
      run(o, c) {
        if (Number(c.params.InCash) > 0 && blank(c.params.AccountId)) refuse('本次现收大于0，请选择收款账户！')
        Object.assign(o, charged(c.params))
        // Settling is possible in many statuses but moves the order only from 6. An order in 3
        // gets its charges and stays in 3.
        if (same(o.CurStatus, 6)) forward(o, c, kind)
      },
    },
    visitclose: { right: 'ywhf_hfwb', at: [8], does: '回访完毕', run: forward },
    shut: {
      right: 'shgb_shgb',
      at: [9],
      does: '审核关闭',
      run(o) {
        // IsCancel, set by cancel, tells a cancelled order from a completed one once both have
        // reached 9.
        o.CurStatus = o.IsCancel ? 11 : 10
      },
    },
    cancel: {
      right: 'qx',
      at: [...open, 5],
      does: '取消',
      run(o, c) {
        Object.assign(o, { IsCancel: true, CancelReason: c.params.CancelReason ?? '', FinishTime: stamp() })
        // If the company uses step 9, the cancellation passes through it and shut finishes it;
        // otherwise the order goes straight to 11.
        o.CurStatus = exists(c.db, 9) ? 9 : 11
      },
    },
    return: {
      right: ['gdcl_td', 'fwbj_td', 'xpjc_td'],
      at: [0, 1, 3, 31],
      does: '退单',
      run(o, c) {
        // The people are cleared and the order goes to 2, the status from which BatchReceive can
        // take it.
        assign(o, c, [], [])
        Object.assign(o, { IsReturn: true, ReturnReason: c.params.ReturnReason ?? '', CurStatus: 2 })
      },
    },
    reject: {
      right: 'bh',
      at: [1, 2, 3, 5, 6, 7, 8, 9, 10],
      does: '驳回',
      run(o, c) {
        // Without a named target the order goes one step back. A name is translated to its code by
        // searching names, whose keys are strings, hence the Number.
        const to = blank(c.params.RejectTo)
          ? neighbour(c.db, kind, Number(o.CurStatus), -1)
          : Number(Object.keys(names).find(code => names[code] === c.params.RejectTo) ?? refuse('请选择驳回环节！'))
        // The target must be in use and lie strictly before the present step, so rejecting to the
        // same step is refused.
        if (!exists(c.db, to) || kind.flow.indexOf(to) >= kind.flow.indexOf(Number(o.CurStatus)))
          refuse('不能驳回到该环节！')
        // Clearing IsCancel matters later: if it stayed set, shut would end the resumed order in
        // 11 instead of 10.
        Object.assign(o, {
          IsReject: true,
          IsCancel: false,
          RejectReason: c.params.RejectReason ?? '',
          FinishTime: '',
          CurStatus: to,
        })
      },
    },
    ModifySubscribeTime: {
      right: 'xg_jbxx',
      does: '改约',
      run(o, c) {
        // The text is read as UTC+8 whatever the server's own zone, so 14:30 means 06:30 UTC.
        // Blank gives undefined, which Number.isNaN doesn't count as NaN, so only unreadable text
        // is refused.
        const { subscribeTime: at, subChangeReason: SubChangeReason = '' } = c.params
        // an emptied time calls the appointment off
        const moment = blank(at) ? undefined : Date.parse(`${String(at).replace(' ', 'T')}+08:00`)
        if (Number.isNaN(moment)) refuse('请选择预约时间！')
        Object.assign(o, { SubscribeTime: moment ? stamp(moment) : '', SubChangeReason })
      },
    },
    modifyprogress: {
      right: 'gdcl_cl',
      does: '更新进度',
      one: true,
      run(o, c) {
        // Only service orders must name a progress; for other kinds a missing one is stored as an
        // empty string.
        if (kind.api === 'service' && blank(c.params.ServiceProgressName)) refuse('请输入或选择处理进度！')
        o.ServiceProgressName = c.params.ServiceProgressName ?? ''
      },
    },
    modifyremark: {
      right: 'xg_jbxx',
      at: [...kind.flow, 31],
      does: '修改备注',
      one: true,
      run(o, c) {
        o.Remark = c.params.Remark ?? ''
      },
    },
    'sign/create': {
      right: 'khqz_gl',
      at: [...kind.flow, 11],
      does: '客户签字',
      one: true,
      run(o, c) {
        if (blank(c.params.customerSignId)) refuse('请先签字！')
        Object.assign(o, { CustomerSignId: c.params.customerSignId, CustomerSign: c.params.customerSign })
      },
    },
  }
}

/** A test names only its own photos; they join those of the order. */
function tested(o: Rec, c: Context) {
  const result = 'TestStateId TestStateName IsTestComplete TestRemark TestTime TestOperatorId TestOperatorName'
  const had: Rec[] = o.Attachments ?? []
  // The set joins old and new ids, old ones first, so a photo named again isn't attached twice.
  const ids = new Set([...had.map(file => file.Id), ...(c.params.AttachmentIds ?? [])])
  Object.assign(o, take(c.params, result), { Attachments: attachments(c, [...ids], had) })
}

/** What happens to machines that were brought in. */
const benchSteps: Record<string, Step> = {
  testhandle: { right: 'xpjc_jc', at: [0], does: '检测', one: true, run: tested },
  TestSaveToNext: {
    right: 'xpjc_jc',
    at: [0],
    does: '检测',
    run(o, c, kind) {
      tested(o, c)
      forward(o, c, kind)
    },
  },
  testtonext: { right: 'xpjc_zrxb', at: [0], does: '转入下步', run: forward },
  offertonext: { right: 'fwbj_zrxb', at: [1], does: '转入下步', run: forward },
  quality: {
    right: 'xpzj_zjtg',
    at: [5],
    does: '质检',
    run(o, c, kind) {
      const { QualityOpinion = '', ...check } = c.params
      const { QualityStateId, QualityStateName, QualityTime, QualityOperatorName } = check
      Object.assign(o, { QualityStateId, QualityStateName, QualityTime, QualityOperatorName, QualityOpinion })
      // with a state the check is only noted
      if (blank(QualityStateId) && blank(QualityStateName)) forward(o, c, kind)
    },
  },
  qualitytonext: { right: 'xpzj_zjtg', at: [5], does: '质检', run: forward },
  qualityreject: {
    right: 'bh',
    at: [5],
    does: '质检驳回',
    // Goes to 3 directly instead of through reject, and the opinion serves as the reason, which is
    // why it can't be blank.
    run(o, c) {
      if (blank(c.params.QualityOpinion)) refuse('质检意见不能为空！')
      Object.assign(o, { IsReject: true, RejectReason: c.params.QualityOpinion, FinishTime: '', CurStatus: 3 })
    },
  },
  PickUp: {
    right: 'qjfh_qjfh',
    at: [7],
    does: '取机发货',
    one: true,
    run(o, c, kind) {
      const { PickUpStyle, ReturnSndOperatorIds, ReturnSndStyleId, ReturnPostNo } = c.params
      // Delivery needs people, and mail needs both a carrier and a number. Other styles pass
      // without further details.
      if (PickUpStyle === '送货上门' && !ReturnSndOperatorIds?.length) refuse('请选择送货人！')
      if (PickUpStyle === '邮寄' && (blank(ReturnSndStyleId) || blank(ReturnPostNo)))
        refuse('请输入货运方式和物流单号！')
      Object.assign(o, { PickUpStyle, ReturnPostNo })
      forward(o, c, kind)
    },
  },
}
