import { reactive } from 'vue'
import { IsEnableApproval, auditing, delData, unAuditing } from '@/common/utils'
import type { Rec } from '@/common/types'
import { openPage, usePage } from '@/shell'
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
  let isChanged = false
  let latest = 0

  async function reload() {
    const mine = ++latest
    const { end, res } = await readStored(viewed.baseApi, record)
    if (mine !== latest) return
    if (end !== 'success' || !res.Data) return
    viewed.loaded?.(res.Data)
    for (const key of Object.keys(record)) if (!(key in res.Data)) delete record[key]
    Object.assign(record, res.Data)
  }
  if (Number(record.Id) > 0) reload()

  const reloadChanged = () => {
    isChanged = true
    return reload()
  }

  function leave(...answer: Parameters<ActionHost['modifyCb']>) {
    page.answer(...answer)
    page.close()
  }
  page.onBack(() => page.answer(isChanged ? JSON.stringify(record) : null, null))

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
      const d = encodeURIComponent(JSON.stringify(record))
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

  return { record, host }
}
