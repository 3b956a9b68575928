import { nextTick, shallowRef } from 'vue'
import { fmtData } from '@/common/globals'
import { Change, getL, getModel, postRequest, showToast } from '@/common/utils'
import type { FieldName, InputLayout, LayoutList, Rec } from '@/common/types'
import { useAttachments } from '@/components/files/attachments'
import { formIsReady } from '@/components/form'
import { useLoading } from '@/components/useLoading'
import { useSaving } from '@/components/useSaving'
import { usePage } from '@/shell'
import { readStored } from './readStored'
import { useDraft, withoutLists } from './useDraft'

export interface Edited {
  baseApi: string
  /** name of the server's layout, or one of our own */
  layout: string | InputLayout
  /** the key whose value says that the record handed over is a stored one; absent: `Id` */
  storedBy?: 'Gid'
  /** the ids of its `Attachments` are sent with the record */
  withFiles?: boolean
  /** a new record's first values; it already holds an empty value for every field, and loads until a promise ends */
  begin?(record: Rec): unknown
  /** what a stored record needs before it is edited */
  loaded?(record: Rec): void
  /** the forms to check, in the order in which a missing field is told */
  lists(layout: InputLayout): (LayoutList | undefined)[]
  /** the last word before a save: a text is shown and nothing is sent */
  check?(record: Rec): string | undefined | false
  /** what is sent beside the record's own values, or in their place */
  sends?(record: Rec): Rec
}

/** A toast, or what else happens before the page closes. */
type Done = string | ((Data: unknown) => Promise<unknown>)

/** What a new record takes over from the one that it is made after. */
const copyOf = ({ Id: _Id, Gid: _Gid, CreateTime: _time, CreateMemberName: _maker, ...values }: Rec = {}): Rec => values

/**
 * Entering and changing one record, with its one save. A stored record can be saved only after it has been read whole:
 * the row that a list hands over may lack its lines and files. With `copy` it is where a new record starts.
 */
export function useEditing(edited: Edited) {
  const page = usePage()
  const isCopy = page.text('copy') === 'true'
  const given = isCopy ? copyOf(page.record<Rec>()) : page.record<Rec>()
  const isStored = edited.storedBy ? !!given?.[edited.storedBy] : Number(given?.Id) > 0
  const handedOver = isStored ? withoutLists(given) : { ...given }

  const { record, take, isChanged } = useDraft(handedOver)
  const layout = shallowRef<InputLayout>()
  const files = useAttachments(record)

  async function lay() {
    const found = typeof edited.layout === 'string' ? await getL(edited.layout) : edited.layout
    if (!found) return false
    take({ ...getModel(found), ...handedOver })
    layout.value = found
    if (!isStored) await begin()
    return true
  }

  /** First values may come from a link, which must not give a new record the keys of a stored one. */
  function begin() {
    const begun = edited.begin?.(record)
    for (const key of ['Id', 'Gid'] as FieldName[]) if (record[key]) record[key] = handedOver[key]
    return begun
  }

  async function readWhole() {
    const { end, res } = await readStored(edited.baseApi, handedOver)
    if (end !== 'success' || !res.Data) return false
    fmtData(layout.value!, res.Data)
    edited.loaded?.(res.Data)
    take({ ...getModel(layout.value), Id: handedOver.Id, Gid: handedOver.Gid, ...res.Data })
    return true
  }

  const { state, load } = useLoading(async () => {
    if (!layout.value && !(await lay())) return false
    return !isStored || readWhole()
  })

  /** Sends the record, tells the opener and closes the page. */
  const save = useSaving(async (more: Rec = {}, done: Done = '保存成功！') => {
    if (state.value !== 'ready' || !formIsReady(record, ...edited.lists(layout.value!))) return
    await nextTick()
    const problem = edited.check?.(record)
    if (problem) return problem
    const path = `${edited.baseApi}/${isStored ? 'update' : 'create'}`
    const fileIds = edited.withFiles ? { AttachmentIds: files.ids() } : {}
    const { end, res } = await postRequest(path, { ...record, ...edited.sends?.(record), ...more, ...fileIds })
    if (end !== 'success') return
    page.answer(...Change.to(res.Data))
    if (typeof done === 'string') showToast(done)
    else await done(res.Data)
    page.close()
  })

  return { record, layout, state, files, isStored, isChanged, load, save }
}
