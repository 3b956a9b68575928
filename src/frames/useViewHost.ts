import { reactive, ref } from 'vue'
import { Change, IsEnableApproval, auditing, delData, onChange, unAuditing } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import { openPage, target, usePage, type NearPath } from '@/shell'
import { readStored } from './readStored'
import type { ActionHost } from './types'
import { withoutLists } from './useDraft'

export interface Viewed {
  moduleName: string
  baseApi: string
  /** record-kind code; decides between auditing and approval */
  Target?: string
  /** the page that changes the record; absent: "./create" */
  createPath?: NearPath
  /** further parameters of that page */
  forwardedQuery?: Readonly<Record<string, string>>
  /** the opener also hears what others have made of the record since */
  alwaysTells?: true
  /** fields that only the opener knows, which the back end's record does not replace */
  fromOpener?: string[]
  /** asks for the record; absent: by its own key */
  read?(): ReturnType<typeof readStored>
  /** what a record needs before it is shown */
  loaded?(record: Rec): void
}

/**
 * The one record of a view page: shown as the opener gave it, then as the back end has it, with the actions of its
 * footer. When the page closes, the opener hears what became of the record.
 */
export function useViewHost(viewed: Viewed) {
  const page = usePage()
  const given = page.record<Rec>() ?? {}
  const record = reactive<Rec>({ ...given })
  const isIncomplete = ref(false)
  const hasCome = ref(false)
  let isChanged = false
  /** a rejection makes new work for others, which the record alone does not show */
  let isSentBack = false
  let latest = 0
  let reading: Promise<void> | undefined

  function reload() {
    reading = read()
    return reading
  }
  async function read() {
    const mine = ++latest
    const { end, res } = await (viewed.read?.() ?? readStored(viewed.baseApi, record))
    if (mine !== latest) return
    const stored = end === 'success' ? res.Data : undefined
    isIncomplete.value = !stored
    if (!stored) return
    viewed.loaded?.(stored)
    for (const key of Object.keys(record) as FieldName[])
      if (!(key in stored) && !viewed.fromOpener?.includes(key)) delete record[key]
    Object.assign(record, stored)
    hasCome.value = true
  }
  // a record without an `Id` is shown as it came, unless it is a mere key and has nothing to show
  const isMereKey = !!given.Gid && Object.keys(given).every(key => key === 'Gid' || key === 'Id')
  const isRead = !!viewed.read || Number(given.Id) > 0 || isMereKey
  if (isRead) reload()

  /** What the opener left out is unknown, not empty, until the stored record has come. */
  const knows = (key: FieldName) => !isRead || hasCome.value || key in record

  const reloadChanged = () => {
    isChanged = true
    return reload()
  }

  /** What another page made of the record shows at once; its lines and files come with the next reading. */
  function showChanged(changed: Rec) {
    if (changed.Gid && changed.Gid === record.Gid) {
      viewed.loaded?.(changed)
      Object.assign(record, withoutLists(changed))
    }
    reloadChanged()
  }

  function leave(change: Change) {
    page.answer(...change)
    page.close()
  }
  // what is still being read counts as well
  page.onBack(() => {
    Promise.resolve(reading).then(tell)
  })
  function tell() {
    const isKnown = !isIncomplete.value && !isSentBack
    if (isKnown && (isChanged || viewed.alwaysTells)) page.answer(...Change.to(record))
    else if (isChanged) page.answer(...Change.stale())
    else page.answer(null, null)
  }

  function sentBack() {
    isSentBack = true
    reloadChanged()
  }

  const decide = (action: typeof auditing, onApproval: () => void) => async () => {
    const { moduleName, baseApi, Target = '' } = viewed
    const options = { moduleName, baseApi, Target, IsEnableApproval: IsEnableApproval(Target) }
    const change = await action(options, record, onChange({ changed: onApproval, stale: onApproval }))
    if (change) leave(change)
  }

  const gone = (gid: string | undefined) => leave(Change.gone(gid))

  const host: ActionHost = {
    async del() {
      if (await delData(`${viewed.baseApi}/delete`, record.Gid, viewed.moduleName)) gone(record.Gid)
    },
    modify() {
      const query = { cb: `ModifyCb${viewed.baseApi}`, d: record, ...viewed.forwardedQuery }
      openPage(target(viewed.createPath ?? './create', query), host.modifyCb)
    },
    auditing: decide(auditing, () => leave(Change.stale())),
    unAuditing: decide(unAuditing, sentBack),
    goDetail() {},
    modifyCb: onChange({ changed: showChanged, stale: reloadChanged, gone }),
    delData: gone,
    reload: reloadChanged,
  }

  return { record, host, isIncomplete, knows, reload }
}
