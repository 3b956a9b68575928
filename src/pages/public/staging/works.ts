/*
 * Describes the list of documents waiting for the user, with their badges, buttons and decisions.
 * A row carries its document as text in FormContent, together with flags for what may be done and
 * codes for the rights needed. Opening hands that text to the document's own page, while auditing
 * parses it and acts on the spot. Either way answerTo listens for what becomes of the document,
 * and the row is dropped or the list reloaded.
 */
import { utcToLocal } from '@/common/globals'
import {
  P,
  auditing,
  confirm,
  getModulePath,
  isNull,
  isRecord,
  onChange,
  isUnset,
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
import { openPage, pageIn, parseRecord, target } from '@/shell'

/** What waits for the user's decision: each row is about one document. */

const badge = (t: string, isOn: unknown): Piece => !!isOn && { t, badge: 'yellow' }

/**
 * Approval changes the wording while the status is 0, not the status itself. Badges that do not
 * apply stay in the array as false.
 */
export const statusBadges = ({ CurStatus, IsEnableApproval, IsInform }: Rec): Piece[] => [
  badge(IsEnableApproval ? '待审批' : '待审核', same(CurStatus, 0)),
  badge('被驳回', same(CurStatus, 2)),
  badge('知会', IsInform),
]

/** The document as text, unless it cannot be read. */
function documentOf({ FormContent }: Rec): Rec | undefined {
  // Text that parses to something other than a record counts as unreadable too, and decide then
  // does nothing.
  const document = parseRecord(FormContent)
  return isRecord(document) ? document : undefined
}

/** Whatever has become of the document, the work is done; an approval may have made new work. */
function answerTo(work: Rec, host: ActionHost, isDone: (document: Rec) => boolean = () => true) {
  // Rows are removed by the work's Gid, not by the document's.
  const drop = () => host.delData(work.Gid!)
  return onChange({
    // isDone is true by default, so any change drops the row unless the caller passes a test of
    // its own.
    changed: document => (isDone(document) ? drop() : host.reload()),
    stale: () => host.reload(),
    gone: drop,
  })
}

/** The view page also tells of a document that was only corrected or signed there, which settles no work. */
export const isDecided = (work: Rec, document: Rec) =>
  (['CanAuditing', 'CanUnAuditing'] as const).some(decision => work[decision] && !document[decision])

/**
 * Called with the page's name first, giving an action for 修改 and one for a tap on the row.
 */
const open = (name: 'view' | 'create') => (work: Rec, host: ActionHost) => {
  // A work without an entity id, or of a type that has no folder, opens nothing.
  const folder = !isUnset(work.TargetEntityId) && getModulePath(work.TargetEntityType)
  if (!folder) return
  // A change reported from the create page always settles the work. From the view page it must be
  // a decision: a work with CanAuditing is settled once the document comes back without it, but
  // merely reloads the list if the flag is still there.
  const hear = answerTo(work, host, document => name === 'create' || isDecided(work, document))
  // The document goes along as the text it came in, with no parsing here.
  openPage(target(pageIn(folder, name), { cb: 'ModifyCbpending', d: work.FormContent }), hear)
}

/**
 * Serves auditing and un-auditing alike, as the two share their parameters.
 */
const decide = (audit: typeof auditing) => async (work: Rec, host: ActionHost) => {
  const document = documentOf(work)
  const { TargetEntityType: Target, TargetType: moduleName, IsEnableApproval } = work
  // The type is needed below for the API path, where toLowerCase would fail on null.
  if (!document || isNull(Target)) return
  const kind = { moduleName, Target, IsEnableApproval: !!IsEnableApproval, moduleCode: 'pending' }
  const change = await audit({ ...kind, baseApi: Target.toLowerCase() }, document, answerTo(work, host))
  // A falsy result leaves the row in place.
  if (change) host.delData(work.Gid!)
}

/** Asks, and tells the back end that the user knows. */
export async function confirmInform(question: string, path: string, body: object) {
  // Declining ends here, before anything is sent.
  if (!(await confirm(question))) return false
  const { end } = await postRequest(path, body, undefined, showLoading('操作中...'))
  // The caller removes its row on true alone, so a failed request keeps the work in the list.
  if (end !== 'success') return false
  showToast('确认成功！')
  return true
}

const actions: Action[] = [
  { text: '修改', when: w => w.CanModify && P(w.TargetModifyRightCode), run: open('create') },
  {
    // Follows the same flag as the waiting badge, so button and badge use the same word.
    text: (_, w) => (w.IsEnableApproval ? '审批' : '审核'),
    when: w => w.CanAuditing && P(w.TargetChkRightCode),
    run: decide(auditing),
  },
  {
    // Under approval the button that takes back an audit reads as a rejection.
    text: (_, w) => (w.IsEnableApproval ? '驳回' : '反审核'),
    // Both have to hold: the flag on this work and the user's right to the code it names.
    when: w => w.CanUnAuditing && P(w.TargetUnChkRightCode),
    run: decide(unAuditing),
  },
  {
    text: '确认',
    // Needs no right code; being informed is enough.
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
  // '0' is the index of 全部 in the filter below, whose values are the positions of its texts.
  // Reordering those texts would change what each one asks for.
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
