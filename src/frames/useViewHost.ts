import { reactive, ref } from 'vue'
import { IsEnableApproval, auditing, delData, unAuditing } from '@/common/utils'
import type { Rec } from '@/common/types'
import { encodeRecord, openPage, usePage } from '@/shell'
import { readStored } from './readStored'
import type { ActionHost } from './types'

export interface Viewed {
  moduleName: string
  baseApi: string
  /** record-kind code; decides between auditing and approval */
  Target?: string
  /** the page that changes the record; absent: "./create" */
  createPath?: string
  /** what that page is also told: "&api=unit" */
  told?: string
  /** the opener also hears what others have made of the record since */
  alwaysTells?: true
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
  const given = page.record() ?? {}
  const record = reactive<Rec>({ ...given })
  const isIncomplete = ref(false)
  let isChanged = false
  let latest = 0
  let reading: Promise<void> | undefined

  const reload = () => (reading = read())
  async function read() {
    const mine = ++latest
    const { end, res } = await (viewed.read?.() ?? readStored(viewed.baseApi, record))
    if (mine !== latest) return
    const stored = end === 'success' ? res.Data : undefined
    isIncomplete.value = !stored
    if (!stored) return
    viewed.loaded?.(stored)
    for (const key of Object.keys(record)) if (!(key in stored)) delete record[key]
    Object.assign(record, stored)
  }
  if (Number(record.Id) > 0 || record.Gid) reload()

  const reloadChanged = () => {
    isChanged = true
    return reload()
  }

  function leave(...answer: Parameters<ActionHost['modifyCb']>) {
    page.answer(...answer)
    page.close()
  }
  // what is still being read counts as well
  page.onBack(() => void Promise.resolve(reading).then(tell))
  function tell() {
    if (isIncomplete.value) return page.answer(null, isChanged ? -1 : null)
    page.answer(isChanged || viewed.alwaysTells ? JSON.stringify(record) : null, null)
  }

  const decide = (action: typeof auditing, onApproval: () => void) => async () => {
    const { moduleName, baseApi, Target = '' } = viewed
    const options = { moduleName, baseApi, Target, IsEnableApproval: IsEnableApproval(Target) }
    const changed = await action(options, record, answer => answer && onApproval())
    if (changed) leave(JSON.stringify(changed))
  }

  const host: ActionHost = {
    async del() {
      if (await delData(`${viewed.baseApi}/delete`, record.Gid, viewed.moduleName)) leave(null, record.Gid)
    },
    modify() {
      const d = encodeRecord(record)
      openPage(
        `${viewed.createPath ?? './create'}?cb=ModifyCb${viewed.baseApi}&d=${d}${viewed.told ?? ''}`,
        host.modifyCb,
      )
    },
    auditing: decide(auditing, () => leave(null, -1)),
    unAuditing: decide(unAuditing, reloadChanged),
    goDetail() {},
    modifyCb(first, second) {
      if (first || Number(second) === -1) reloadChanged()
      else if (second) leave(null, second)
    },
    delData: gid => leave(null, gid),
    reload: reloadChanged,
  }

  return { record, host, isIncomplete, reload }
}
