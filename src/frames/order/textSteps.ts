import { formatDate, sltCancelReason } from '@/common/globals'
import { getMemberId, getMemberName } from '@/common/utils'
import type { Answer, Body, FieldName, Rec } from '@/common/types'
import { page } from '@/shell'
import { install, service } from './kinds'
import { progressPicker } from './progress'
import type { OrderKind, StepResult } from './types'

/** A step that is one text with a button. */
export interface TextStep {
  /** absent: that of the page map */
  title?: string
  heading: string
  placeholder: string
  pick?(event: string, done: Answer): void
  /** what an empty text is answered with; absent: it may be empty */
  must?: string
  /** the order's field that is edited; the stored order is read first */
  edits?: FieldName
  path: string
  body(text: string, order: Rec): Body
  result(text: string, order: Rec): StepResult
}

const gone = (_: string, { Gid }: Rec): StepResult => ({ toast: '操作成功！', answer: { gone: Gid } })

export const cancelling: TextStep = {
  heading: '取消原因',
  placeholder: '请输入取消原因...',
  pick: sltCancelReason,
  path: 'cancel',
  body: (CancelReason, { Gid }) => ({ ids: [Gid], CancelReason }),
  result: gone,
}

export const returning: TextStep = {
  heading: '退单原因',
  placeholder: '请输入退单原因...',
  path: 'return',
  body: (ReturnReason, { Gid }) => ({ ids: [Gid], ReturnReason }),
  result: gone,
}

const progress = (kind: OrderKind): Omit<TextStep, 'path' | 'result'> => ({
  heading: '处理进度',
  placeholder: '请输入处理进度...',
  pick: progressPicker(kind),
  edits: 'ServiceProgressName',
  body: (ServiceProgressName, { Gid }) => ({ ids: [Gid], ServiceProgressName }),
})

export const serviceProgress: TextStep = {
  ...progress(service),
  must: '请输入或选择处理进度！',
  path: 'Service/ModifyProgress',
  result: (ServiceProgressName, { Gid }) => ({ toast: '保存成功！', answer: { order: { Gid, ServiceProgressName } } }),
}

const reread = (_: string, { Gid }: Rec): StepResult => ({ toast: '保存成功！', answer: { reread: Gid } })

export const installProgress: TextStep = { ...progress(install), path: 'modifyprogress', result: reread }

export const remark: TextStep = {
  heading: '备注',
  placeholder: '请输入备注...',
  edits: 'Remark',
  path: 'modifyremark',
  body: (Remark, order) => ({ ...order, Remark, Ids: [order.Gid] }),
  result: reread,
}

/** Passes the quality check at once, or sends the order back to handling. */
export const qualityDecision = (f: string): TextStep => {
  const passes = f === '1'
  return {
    title: passes ? '质检通过' : '质检驳回',
    heading: '质检意见',
    placeholder: '请输入质检意见...',
    must: passes ? undefined : '质检意见不能为空！',
    path: passes ? 'quality' : 'qualityreject',
    body: (QualityOpinion, { Gid }) => ({
      Gid,
      Gids: [Gid],
      QualityOpinion: QualityOpinion || undefined,
      QualityTime: formatDate(new Date()),
      QualityOperatorId: getMemberId(),
      QualityOperatorName: getMemberName(),
    }),
    result: (_, { Gid }) => ({
      answer: { gone: Gid },
      then: passes ? 'offer' : { notice: '操作成功！已驳回到工单处理' },
    }),
  }
}

/** A page that does several steps tells them apart by its parameter `f`. */
export const textStep = (kind: OrderKind, step: TextStep | ((f: string) => TextStep)) =>
  page(() => import('./TextStep.vue'), { kind, step })
