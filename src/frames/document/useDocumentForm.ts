import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import { fmtData, formatDate } from '@/common/globals'
import {
  getL,
  getMemberId,
  getMemberName,
  getModel,
  getRequest,
  loadDepartment,
  postRequest,
  showModal,
  showToast,
} from '@/common/utils'
import type { InputLayout, Rec } from '@/common/types'
import { useAttachments } from '@/components/attachments'
import { formIsReady } from '@/components/form'
import { usePage } from '@/shell'
import type { Ctx } from '../types'
import { baseOf, fillEmpty, linesOf, sectionsOf } from './kind'
import type { Cite, DocumentKind, LineSet } from './types'

/** Entering and changing one document: its record, its lines and the one save. */
export function useDocumentForm(kind: DocumentKind, c: Ctx) {
  const page = usePage()
  const base = baseOf(kind)
  const given = page.record()
  const isStored = Number(given?.Id) > 0

  const document = reactive<Rec>({})
  const layout = shallowRef<InputLayout>()
  const sections = computed(() => sectionsOf(kind, layout.value))
  /** a stored document can be saved only after it has been read whole */
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  const saving = ref(false)
  const files = useAttachments(document)
  const busy = computed(() => saving.value || state.value !== 'ready' || files.busy.value)

  const isSentBack = computed(() => c.approval && Number(document.WorkCurStatus) === 2)
  const saveText = computed(() => (isSentBack.value ? '提交' : '保存'))
  const showsRest = computed(
    () => kind.whole || !kind.lines.length || kind.lines.some(({ key }) => linesOf(document, key).length),
  )

  getL(base, ({ Data }) => {
    layout.value = Data?.InputLayout ?? {}
    Object.assign(document, getModel(layout.value!), given)
    for (const { key } of kind.lines) document[key] = linesOf(document, key)
    if (isStored) load()
    else begin()
  })

  async function load() {
    state.value = 'loading'
    const { end, res } = await getRequest<Rec>(`${base}/get`, { gid: given!.Gid })
    if (end !== 'success' || !res.Data) return void (state.value = 'failed')
    take(res.Data)
    state.value = 'ready'
  }

  function take(stored: Rec) {
    fmtData(layout.value!, stored)
    kind.loaded?.(stored)
    Object.assign(document, stored)
    for (const { key } of kind.lines) document[key] = linesOf(stored, key)
  }

  function begin() {
    fillEmpty(
      document,
      { BillDate: formatDate(new Date(), 'yyyy-MM-dd') },
      { OperatorId: getMemberId(), OperatorName: getMemberName() },
    )
    loadDepartment('', ({ id, name }) => fillEmpty(document, { DepartmentId: id, DepartmentName: name }))
    kind.start?.(document, c)
    changed()
    state.value = 'ready'
  }

  const changed = () => kind.sum?.(document)

  function add(set: LineSet, picked: Rec[] | undefined, isLine = false) {
    const before = [...document[set.key]]
    for (const record of picked ?? []) {
      const line = isLine ? record : set.toLine(record, document)
      if (!before.some(known => set.join?.(known, line, document))) document[set.key].push(line)
    }
    changed()
  }

  /** What the line editor hands back; without arguments it has only closed. */
  function edited(set: LineSet, line?: Rec | null, index?: number) {
    if (index === undefined) return
    if (line) Object.assign(document[set.key][index], line)
    else document[set.key].splice(index, 1)
    changed()
  }

  function clear(set: LineSet) {
    document[set.key] = []
    changed()
  }

  function cite(set: LineSet, { pick, read }: Cite) {
    pick(`Cite${base}Cb`, async json => {
      const picked: Rec = json ? JSON.parse(json) : {}
      if (!(Number(picked.Id) > 0)) return
      const taken = await read(picked, document)
      if (page.isClosed || !taken?.lines.length) return
      Object.assign(document, taken.head)
      add(set, taken.lines, true)
    })
  }

  const saveDocument = async (IsAudit: boolean) => {
    if (busy.value) return
    const { top, upper, center } = sections.value
    if (!formIsReady(document, top, upper, center)) return
    await nextTick()
    const missing = kind.lines.every(({ key }) => !document[key].length) && kind.lines[0]?.missing
    const problem = missing || kind.check?.(document)
    if (problem) return showModal(problem)
    saving.value = true
    const path = `${base}/${Number(document.Id) > 0 ? 'update' : 'create'}`
    const { end, res } = await postRequest(path, { ...document, IsAudit, AttachmentIds: files.ids() })
    saving.value = false
    if (end !== 'success') return
    page.answer(JSON.stringify(res.Data ?? document))
    showToast(IsAudit ? '审核成功！' : '保存成功！')
    page.close()
  }

  return {
    document,
    sections,
    state,
    busy,
    files,
    saveText,
    showsRest,
    isStored,
    load,
    add,
    edited,
    clear,
    cite,
    changed,
    save: () => saveDocument(false),
    audit: () => saveDocument(true),
  }
}
