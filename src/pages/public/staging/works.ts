import { utcToLocal } from '@/common/globals'
import {
  P,
  auditing,
  confirm,
  getModulePath,
  isNull,
  postRequest,
  same,
  showLoading,
  showToast,
  unAuditing,
} from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Piece } from '@/components/card'
import { byDepartment } from '@/frames/document/list'
import type { Action, ActionHost, ListPage } from '@/frames/types'
import { openPage } from '@/shell'

/** What waits for the user's decision: each row is about one document. */

const badge = (t: string, isOn: unknown): Piece => !!isOn && { t, badge: 'yellow' }

export const statusBadges = ({ CurStatus, IsEnableApproval, IsInform }: Rec): Piece[] => [
  badge(IsEnableApproval ? '待审批' : '待审核', same(CurStatus, 0)),
  badge('被驳回', same(CurStatus, 2)),
  badge('知会', IsInform),
]

/** The document as text, unless it cannot be read. */
function documentOf({ FormContent }: Rec): Rec | undefined {
  try {
    const document: unknown = JSON.parse(FormContent)
    return document && typeof document === 'object' && !Array.isArray(document) ? document : undefined
  } catch {
    return undefined
  }
}

/** Whatever has become of the document, the work is done; an approval may have made new work. */
const answerTo =
  (work: Rec, host: ActionHost): ActionHost['modifyCb'] =>
  (first, second) => {
    if (same(second, -1)) host.reload()
    else if (first || second) host.delData(work.Gid!)
  }

/** The view page also tells of a document that was only corrected there: that one is still to be decided. */
export const stillWaits = (work: Rec, json?: string | null) =>
  !!json && !!work.CanAuditing && !!JSON.parse(json)?.CanAuditing

const open = (name: 'view' | 'create') => (work: Rec, host: ActionHost) => {
  const folder = !isNull(work.TargetEntityId) && !same(work.TargetEntityId, 0) && getModulePath(work.TargetEntityType)
  if (!folder) return
  const done = answerTo(work, host)
  openPage(`${folder}${name}?cb=ModifyCbpending&d=${encodeURIComponent(work.FormContent)}`, (first, second) => {
    if (name === 'create' || !stillWaits(work, first)) done(first, second)
  })
}

const decide = (audit: typeof auditing) => async (work: Rec, host: ActionHost) => {
  const document = documentOf(work)
  const { TargetEntityType: Target, TargetType: moduleName, IsEnableApproval } = work
  if (!document || isNull(Target)) return
  const kind = { moduleName, Target, IsEnableApproval: !!IsEnableApproval, moduleCode: 'pending' }
  const changed = await audit({ ...kind, baseApi: Target.toLowerCase() }, document, answerTo(work, host))
  if (changed) host.delData(work.Gid!)
}

/** Asks, and tells the back end that the user knows. */
export async function confirmInform(question: string, path: string, body: object) {
  if (!(await confirm(question))) return false
  const { end } = await postRequest(path, body, undefined, showLoading('操作中...'))
  if (end !== 'success') return false
  showToast('确认成功！')
  return true
}

const actions: Action[] = [
  { text: '修改', when: w => w.CanModify && P(w.TargetModifyRightCode), run: open('create') },
  {
    text: (_, w) => (w.IsEnableApproval ? '审批' : '审核'),
    when: w => w.CanAuditing && P(w.TargetChkRightCode),
    run: decide(auditing),
  },
  {
    text: (_, w) => (w.IsEnableApproval ? '驳回' : '反审核'),
    when: w => w.CanUnAuditing && P(w.TargetUnChkRightCode),
    run: decide(unAuditing),
  },
  {
    text: '确认',
    when: w => w.IsInform,
    async run({ Gid }, host) {
      if (await confirmInform('确定要确认该知会吗？', 'msg/confinformbyworkid', { gid: Gid })) host.delData(Gid!)
    },
  },
]

export const works: ListPage = {
  moduleName: '待办',
  baseApi: 'work',
  placeholder: '输入名称、仓库、单据编号',
  requestParams: () => ({ DataType: '0' }),
  filters: [
    {
      key: 'DataType',
      title: '全部',
      options: ['全部', '待我审批', '待我修改', '知会我的'].map((text, index) => ({ text, value: String(index) })),
    },
    { ...byDepartment, title: '全部部门' },
  ],
  card: w => ({
    lines: [
      [{ t: w.Name, bold: true }, statusBadges(w)],
      [utcToLocal(w.LastUpdateTime), w.WorkContent],
    ],
  }),
  tap: open('view'),
  actions,
}
