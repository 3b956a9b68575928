import { utcToLocal } from '@/common/globals'
import type { Rec } from '@/common/types'
import type { Piece, Tone } from '@/components/card'
import { listPage } from '@/frames/list'

const tones: (Tone | undefined)[] = ['green', 'yellow', 'blue']

const result = ({ ApprovalResult, ApprovalResultName }: Rec): Piece => {
  const badge = tones[ApprovalResult]
  return badge && { t: ApprovalResultName, badge }
}

/** Who decided what on one document, step by step. */
export const workapprovallog = listPage({
  moduleName: '审批记录',
  baseApi: 'workapprovallog',
  placeholder: '输入审批意见、审批人',
  requestParams: ({ WorkGid }) => ({ WorkGid }),
  card: r => ({
    lines: [
      [{ t: r.OperatorName, bold: true }, utcToLocal(r.ApprovalTime)],
      [r.NodeName, result(r)],
      [r.Remark],
      [r.NextNodeName, r.NotifyMemberName],
    ],
  }),
})
