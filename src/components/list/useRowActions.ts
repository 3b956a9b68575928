/*
 * Opens the create and view pages for a list's rows and applies what comes back to the shared rows
 * array. Answers of edited and viewed records, and results of approval, all run through modifyCb,
 * which patches a row, removes it or reloads the list. A finished creation reloads instead, since
 * no row exists yet to patch.
 */
import type { Ref } from 'vue'
import {
  IsEnableApproval,
  auditing as audit,
  delData as deleteRecord,
  onChange,
  same,
  unAuditing as unAudit,
} from '@/common/utils'
import type { Answer, Rec } from '@/common/types'
import { openPage, pageIn, prefetchPage, target, usePage, type PageFolder } from '@/shell'

interface Listed {
  moduleName?: string
  baseApi?: string
  apiList?: { auditing?: string; unauditing?: string }
  Target?: string
  CreateParams?: Rec | null
  basePath?: PageFolder
  /** further parameters of the create and view pages */
  forwardedQuery?: Readonly<Record<string, string>>
  /**
   * Asked after a patch, with the merged row; a falsy result takes the row off the list. Without
   * it, patched rows stay.
   */
  keeps?(record: Rec): unknown
}

/**
 * Counted for the whole module, so two lists open at once never share a callback name.
 */
let opened = 0
/** What can be done with the rows of a list. Whatever an opened page answers finds its row again. */
export function useRowActions(listed: Readonly<Listed>, rows: Ref<Rec[]>, reload: () => void) {
  const own = usePage().path
  // The path pages/basics/staff/staff gives the folder /pages/basics/staff/, used when the list
  // names no basePath.
  const ownFolder = `/${own.slice(0, own.lastIndexOf('/') + 1)}` as PageFolder
  const pathOf = (name: 'create' | 'view') => pageIn(listed.basePath ?? ownFolder, name)

  function open(name: 'create' | 'view', query: Record<string, unknown>, answer: Answer) {
    // Later spreads win: forwardedQuery replaces a parameter of the same name in the query, and
    // either could replace cb.
    openPage(target(pathOf(name), { cb: `ListCb${++opened}`, ...query, ...listed.forwardedQuery }), answer)
  }

  const create = () => open('create', { t: '新建' + (listed.moduleName ?? ''), p: listed.CreateParams }, createCb)
  const createCb = () => reload()
  const modify = (row: Rec) => open('create', { d: row }, modifyCb)
  const goDetail = (row: Rec) => open('view', { d: row }, modifyCb)

  const modifyCb = onChange({ changed: patch, stale: reload, gone: delData })

  /** Fields that the record lacks keep their values. */
  function patch(record: Rec) {
    // A record with a Gid is matched by that alone, even if an Id would fit. With neither key no
    // row matches and the answer is dropped.
    const row = rows.value.find(({ Gid, Id }) => (record.Gid ? Gid === record.Gid : record.Id && same(Id, record.Id)))
    if (!row) return
    // The row object itself is changed, so its place in the list stays.
    Object.assign(row, record)
    if (listed.keeps && !listed.keeps(row)) rows.value.splice(rows.value.indexOf(row), 1)
  }

  /** Takes a row off; nothing is sent. */
  function delData(gid: string) {
    const at = rows.value.findIndex(row => row.Gid === gid)
    // Without the check, an unknown Gid would give -1, and splice(-1, 1) would remove the last
    // row.
    if (at >= 0) rows.value.splice(at, 1)
  }

  async function del(row: Rec) {
    const gone = await deleteRecord(`${listed.baseApi}/delete`, row.Gid, listed.moduleName ?? '')
    // The row leaves only after the deletion has reported success.
    if (gone) delData(row.Gid!)
  }

  const decide = (action: typeof audit) => async (row: Rec) => {
    const { moduleName = '', baseApi = '', Target = '', apiList } = listed
    const kind = { moduleName, baseApi, Target, apiList, moduleCode: Target.toLowerCase() }
    // The action gets modifyCb for answers that come by callback, and may also return a change
    // itself; both end in the same handling.
    const change = await action({ ...kind, IsEnableApproval: IsEnableApproval(Target) }, row, modifyCb)
    if (change) modifyCb(...change)
  }

  /** Rows open these pages: their code should be there before the tap. */
  function prefetchPages() {
    prefetchPage(pathOf('view'))
    prefetchPage(pathOf('create'))
  }

  return {
    create,
    createCb,
    modify,
    goDetail,
    modifyCb,
    del,
    delData,
    auditing: decide(audit),
    unAuditing: decide(unAudit),
    prefetchPages,
  }
}
