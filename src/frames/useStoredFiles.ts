import { ref } from 'vue'
import { confirm, getRequest, postRequest, showLoading, showToast } from '@/common/utils'
import type { Attachment, Rec } from '@/common/types'

type FileType = { AttachTypeId?: number | string; AttachTypeName?: string }

/** The files of a stored record: what is added or deleted is stored at once. */
export function useStoredFiles(api: string, Gid: string | undefined, name = '附件') {
  const base = `${api}/attachment`
  const files = ref<Attachment[]>([])
  const state = ref<'loading' | 'failed' | 'ready'>('loading')

  async function load() {
    state.value = 'loading'
    const { end, res } = await getRequest<Rec | null>(`${base}/get`, { gid: Gid })
    if (end === 'success') files.value = res.Data?.Attachments ?? []
    state.value = end === 'success' ? 'ready' : 'failed'
  }
  load()

  const isBusy = ref(false)
  let uploaded: Attachment[] = []
  let type: FileType = {}

  /** All files of one choice go in one request. */
  async function keep() {
    const added = uploaded.map(file => ({ ...file, ...type, AttachTypeId: Number(type.AttachTypeId) || 0 }))
    uploaded = []
    const body = { Gid, FileIds: added.map(({ Id }) => Id), AttachTypeId: type.AttachTypeId }
    if (added.length && (await postRequest(`${base}/create`, body)).end === 'success')
      files.value = [...files.value, ...added]
    isBusy.value = false
  }

  async function remove(file: Attachment) {
    if (!(await confirm(`确定要删除该${name}吗？`))) return
    const hide = showLoading('删除中...')
    const { end } = await postRequest(`${base}/delete`, { gid: Gid, FileIds: [file.Id] }).finally(hide)
    if (end !== 'success') return
    files.value = files.value.filter(other => other !== file)
    showToast('删除成功！')
  }

  /** for the `AttachBox` that the files come in by; `chooseItem` may name their type */
  const box = {
    onUploadAttachStart: () => void (isBusy.value = true),
    onAddAttach(file: Attachment, { AttachTypeId, AttachTypeName }: FileType = {}) {
      type = { AttachTypeId, AttachTypeName }
      uploaded.push(file)
    },
    onUploadAttachEnd: keep,
  }

  return { files, state, isBusy, box, load, remove }
}
