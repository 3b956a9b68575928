import { assumed } from '@/common/assumed'
import { billType } from '@/common/globals'
import { rightCodes, type RightCode } from '@/common/rightCodes'
import { confirm, postRequest, showLoading, showToast, toNumber } from '@/common/utils'
import type { FieldName, Option, Rec } from '@/common/types'
import { telephone, type Card } from '@/components/card'
import { formItem, type FormItem } from '@/components/form'
import { recordOf } from '@/frames/context'
import { sumQuantity } from '@/frames/document/goods'
import { linesOf, numberAndStatus, statusTone } from '@/frames/document/kind'
import { attachments, byOperator, documentList, operatorAndDate, projectAndRemark } from '@/frames/document/list'
import type { DocumentKind, StatusTones } from '@/frames/document/types'
import type { Action, ActionHost, Ctx, ListPage } from '@/frames/types'
import { openPage, target } from '@/shell'
import { noteLines } from './noteLines'
import { citeOrder } from './orders'

/** Send and receive notes are one design: what goes out or comes in, and a step that confirms it. */

interface Note {
  code: 'Send' | 'Receive'
  name: string
  /** how confirming is called, and taking it back; the latter with its operation */
  confirm: string
  unconfirm: [text: string, operation: string]
  /** open and confirmed notes in the filter */
  states: [open: string, done: string]
  /** what is sent or received for; "其他" stands for all else */
  types: string[]
  /** what a note for a service order is for */
  forOrder: string
  /** further fields above the server's own */
  fields?: FormItem[]
  rights: Record<'create' | 'modify' | 'del' | 'auditing' | 'unauditing' | 'cancel', RightCode>
}

const other = '其他'
const texts = (list: string[]): Option[] => list.map(text => ({ value: text, text }))
/** One of a few texts, to begin with "其他". */
export const choiceOf = (name: FieldName, title: string, list: string[]) =>
  formItem(name, title, 'select', { options: texts(list) })

const cancelled: StatusTones = { 3: 'grey' }

type Done = (host: ActionHost, gid: string) => void
const reload: Done = host => host.reload()
const leave: Done = (host, gid) => host.delData(gid)

/** Asks, and has the back end do it. */
const ask =
  (question: string, path: string, keys: 'ids' | 'gids', done: Done) =>
  async ({ Gid }: Rec, host: ActionHost) => {
    if (!(await confirm(question))) return
    const { end } = await postRequest(path, { [keys]: [Gid] }, undefined, showLoading('操作中...'))
    if (end !== 'success') return
    showToast('操作成功')
    done(host, Gid!)
  }

function stepsOf({ code, name, confirm: confirmText, unconfirm: [unconfirmText, operation] }: Note): Action[] {
  const base = code.toLowerCase()
  const remove = (done: Done) => ask(`确认要删除该${name}吗？`, `${base}/delete`, 'ids', done)
  const cancel = ask('确定要取消吗？', `${base}/cancel`, 'gids', reload)
  const takeBack = ask(`确定要${unconfirmText}吗？`, `${base}/${operation}`, 'gids', reload)
  function open(note: Rec, host: ActionHost) {
    openPage(target('./confirm', { cb: 'confirmCB', d: note }), () => host.reload())
  }

  // a row asks for rights, and knows no approval: only from here can the shipment be entered
  const ofRow: Action[] = [
    { text: '删除', when: (r, c) => r.CanDelete && c.R.del, run: remove(reload) },
    { text: '修改', when: (r, c) => r.CanModify && c.R.modify, run: 'modify' },
    { text: '取消', when: (r, c) => r.CanCancel && c.R.cancel, run: cancel },
    { text: unconfirmText, when: (r, c) => r.CanRejectConfirm && c.R.unauditing, run: takeBack },
    { text: confirmText, when: (r, c) => r.CanConfirm && c.R.auditing, run: open },
  ]
  // the view goes by the note's flags alone: an approver need not hold the right to confirm
  const ofView: Action[] = [
    { text: '删除', glyph: 'shanchu', when: r => r.CanDelete, run: remove(leave) },
    { text: '修改', glyph: 'xiugai', when: r => r.CanModify, run: 'modify' },
    { text: unconfirmText, glyph: 'fanshenhe', when: (r, c) => r.CanRejectConfirm && !c.approval, run: takeBack },
    { text: '驳回', glyph: 'fanshenhe', when: (r, c) => r.CanRejectConfirm && c.approval, run: 'unAuditing' },
    { text: confirmText, glyph: 'shenhe', when: (r, c) => r.CanConfirm && !c.approval, run: open },
    { text: '审批', glyph: 'shenhe', when: (r, c) => r.CanConfirm && c.approval, run: 'auditing' },
  ]
  const only = (place: Action['only'], actions: Action[]) => actions.map(action => ({ ...action, only: place }))
  return [...only('row', ofRow), ...only('view', ofView)]
}

/** How the goods travel, once they do. */
const shipment = (r: Rec, c: Ctx) =>
  r.PostNo && [
    `${r.ShippingStyleName ?? ''} ${r.PostNo}`,
    !c.noMoney && toNumber(r.Postage) > 0 && `邮资：¥${r.Postage}${r.IsToPay ? ' 到付' : ''}`,
  ]

const noteCard = (r: Rec, c: Ctx): Card => {
  const badge = statusTone(r, cancelled)
  return {
    lines: [
      [{ t: `[${r.OperationType ?? ''}] ${r.CustomerName ?? ''}`, bold: true }, badge && { t: r.CurStatusName, badge }],
      [r.BillId, `数量：${r.Qty ?? 0}`],
      [operatorAndDate(r), [r.LinkMan, !c.noTel && r.Tel && telephone(r.Tel)]],
      shipment(r, c),
      ...projectAndRemark(r),
    ],
  }
}

export function noteKind(note: Note): DocumentKind {
  const { code, name, states, types, fields = [], rights } = note
  const typed = [choiceOf('OperationType', '业务类别', types), ...fields]
  const cite = citeOrder(`isNo${code}Id`, note.forOrder)
  return {
    code,
    name,
    // both belong to one module, and are approved together
    Target: 'Receive',
    formsOf: 'stockout',
    auditing: note.confirm,
    barred: 'buyingPrices',
    rights: { ...rights, orders: rightCodes.serviceLists.query, ...rightCodes.noteFiles },
    fieldsAboveUpper: typed,
    lines: [{ ...noteLines, cites: [cite] }],
    async start(d, { params }) {
      for (const { InputName } of typed) d[InputName] = other
      // from the list of an order's own notes
      Object.assign(d, recordOf(params, 'p'))
      const Gid = d[assumed.orderOfDocument.Gid]
      if (!Gid) return
      const taken = await cite.read({ Gid }, d)
      if (!taken) return
      Object.assign(d, taken.head)
      d.Details.push(...taken.lines)
    },
    sum: sumQuantity,
    check: d => (linesOf(d, 'Details').some(l => !(toNumber(l.Qty) > 0)) ? '明细的数量必须大于0！' : undefined),
    files: 'EnableStockAtt',
    head: d => numberAndStatus(d, cancelled),
    actions: stepsOf(note),
    list: {
      placeholder: '输入单号/客户/明细/备注等',
      requestParams: params => ({
        CurStatus: '',
        ProjectId: '',
        IsOperation: '',
        DTargetEntityId: 0,
        OperationType: '',
        OperatorId: '',
        ...(params.d && { DTargetEntityGid: recordOf(params).Gid }),
      }),
      CreateParams: ({ DTargetEntityGid }) =>
        DTargetEntityGid ? { [assumed.orderOfDocument.Gid]: DTargetEntityGid } : undefined,
      filters: [
        {
          title: '状态',
          key: 'CurStatus',
          options: [{ value: '', text: '全部' }, ...states.map((text, at) => ({ value: String(at), text }))],
        },
        { title: billType, key: 'OperationType', options: [{ value: '', text: '全部' }, ...texts(types)] },
        byOperator,
      ],
      card: noteCard,
    },
  }
}

export const noteList = (kind: DocumentKind): ListPage => ({
  ...documentList(kind),
  Target: kind.Target,
  actions: [...kind.actions!, attachments(kind)],
})
