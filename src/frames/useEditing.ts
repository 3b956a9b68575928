import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import { fmtData } from '@/common/globals'
import { getL, getModel, postRequest, same, showModal, showToast } from '@/common/utils'
import type { InputLayout, LayoutList, Rec } from '@/common/types'
import { useAttachments } from '@/components/files/attachments'
import { formIsReady } from '@/components/form'
import { holdWhileSaving } from '@/components/guardUnsaved'
import { usePage } from '@/shell'
import { readStored } from './readStored'

export interface Edited {
  baseApi: string
  /** name of the server's layout, or one of our own */
  layout: string | InputLayout
  /** a new record's first values; it already holds an empty value for every field */
  begin?(record: Rec): void
  /** what a stored record needs before it is edited */
  loaded?(record: Rec): void
  /** the forms to check, in the order in which a missing field is told */
  lists(layout: InputLayout): (LayoutList | undefined)[]
  /** the last word before a save: a text is shown and nothing is sent */
  check?(record: Rec): string | undefined | false
}

/** Stored records with those that came meanwhile after them. */
export const joined = <R extends Rec>(stored: R[], more: R[]) => [
  ...stored,
  ...more.filter(({ Id }) => !stored.some(known => same(known.Id, Id))),
]

/** What a new record takes over from the one that it is made after. */
const copyOf = ({ Id: _Id, Gid: _Gid, CreateTime: _time, CreateMemberName: _maker, ...values }: Rec = {}) => values

/**
 * Entering and changing one record, with its one save. A stored record can be saved only after it has been read whole:
 * the row that a list hands over may lack its lines and files. With `copy` it is where a new record starts.
 */
export function useEditing(edited: Edited) {
  const page = usePage()
  const isCopy = page.text('copy') === 'true'
  const given = isCopy ? copyOf(page.record()) : page.record()
  const isStored = Number(given?.Id) > 0

  const record = reactive<Rec>({})
  const layout = shallowRef<InputLayout>()
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  const saving = ref(false)
  const files = useAttachments(record)
  const givenFiles: Rec[] = given?.Attachments ?? []
  const busy = computed(() => saving.value || state.value !== 'ready' || files.busy.value)

  /** the record as the opener gave it, shown until the whole one has come */
  let handedOver: Rec = {}

  async function load() {
    state.value = 'loading'
    if (!layout.value && !(await lay())) return void (state.value = 'failed')
    if (isStored) {
      const { end, res } = await readStored(edited.baseApi, given!)
      if (end !== 'success' || !res.Data) return void (state.value = 'failed')
      take(res.Data)
    }
    state.value = 'ready'
  }

  async function lay() {
    const found = typeof edited.layout === 'string' ? await getL(edited.layout) : edited.layout
    if (!found) return false
    handedOver = { ...Object.assign(record, getModel(found), given) }
    layout.value = found
    if (!isStored) edited.begin?.(record)
    return true
  }

  function take(stored: Rec) {
    fmtData(layout.value!, stored)
    edited.loaded?.(stored)
    const added = files.list.value.filter(({ Id }) => !givenFiles.some(file => same(file.Id, Id)))
    // what the user has changed meanwhile stays
    for (const key in stored) if (record[key] === handedOver[key]) record[key] = stored[key]
    if (Array.isArray(stored.Attachments)) files.list.value = joined(stored.Attachments, added)
  }
  load()

  holdWhileSaving(saving)

  /**
   * Sends the record, tells the opener and closes the page; resolves false when it was not stored.
   * `done` is a toast, or what else happens before the page closes; true from it leaves the closing to others.
   */
  async function save(more: Rec = {}, done: string | ((stored: Rec) => Promise<boolean>) = '保存成功！') {
    if (busy.value || !formIsReady(record, ...edited.lists(layout.value!))) return false
    await nextTick()
    const problem = edited.check?.(record)
    if (problem) {
      showModal(problem)
      return false
    }
    saving.value = true
    const path = `${edited.baseApi}/${Number(record.Id) > 0 ? 'update' : 'create'}`
    const { end, res } = await postRequest<Rec>(path, { ...record, ...more, AttachmentIds: files.ids() })
    if (end !== 'success') return (saving.value = false)
    page.answer(JSON.stringify(res.Data ?? record))
    if (typeof done === 'string') showToast(done)
    else if (await done(res.Data)) return true
    page.close()
    return true
  }

  return { record, layout, state, busy, files, isStored, load, save }
}
