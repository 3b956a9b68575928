/*
 * Loads a record's attachments and sends additions and deletions to the server straight away, with
 * no save of their own. An upload passes through `box` in order: the start marks it busy, added
 * files are collected with their type, and the end lets `keep` store the batch and append the
 * result to `files`. `remove` drops a file from the list only after the server has agreed.
 */
import { ref } from 'vue'
import { confirm, getRequest, postRequest, showLoading, showToast, storeEach } from '@/common/utils'
import type { Attachment, Rec } from '@/common/types'
import { useLoading } from '@/components/useLoading'

type FileType = { AttachTypeId?: number | string; AttachTypeName?: string }

/** The files of a stored record: what is added or deleted is stored at once, and `changed` runs after it. */
export function useStoredFiles(api: string, Gid: string | undefined, name = '附件', changed?: () => Promise<void>) {
  const base = `${api}/attachment`
  const files = ref<Attachment[]>([])
  const { state, load } = useLoading(async () => {
    const { end, res } = await getRequest<Rec | null>(`${base}/get`, { gid: Gid })
    if (end === 'success') files.value = res.Data?.Attachments ?? []
    return end === 'success'
  })

  const isBusy = ref(false)
  let uploaded: Attachment[] = []
  // One type serves the whole batch: the last file added sets it, and one added without a type
  // clears it.
  let type: FileType = {}

  async function keep() {
    const added = uploaded.map(file => ({ ...file, ...type, AttachTypeId: Number(type.AttachTypeId) || 0 }))
    // Emptied before the first wait, so that files added while these are being stored go into the
    // next batch.
    uploaded = []
    const bodyOf = ({ Id }: Attachment) => ({ Gid, FileIds: [Id], AttachTypeId: type.AttachTypeId })
    const stored = await storeEach('附件', `${base}/create`, added, bodyOf)
    files.value = [...files.value, ...stored]
    if (stored.length) await changed?.()
    isBusy.value = false
  }

  async function remove(file: Attachment) {
    if (!(await confirm(`确定要删除该${name}吗？`))) return
    const hide = showLoading('删除中...')
    const { end } = await postRequest(`${base}/delete`, { gid: Gid, FileIds: [file.Id] }).finally(hide)
    if (end !== 'success') return
    // Compares by identity, so `file` must be the entry taken from `files`, not a copy.
    files.value = files.value.filter(other => other !== file)
    showToast('删除成功！')
    isBusy.value = true
    await changed?.()
    isBusy.value = false
  }

  /** for the `AttachBox` that the files come in by; `chooseItem` may name their type */
  const box = {
    onUploadAttachStart() {
      isBusy.value = true
    },
    onAddAttach(file: Attachment, { AttachTypeId, AttachTypeName }: FileType = {}) {
      type = { AttachTypeId, AttachTypeName }
      uploaded.push(file)
    },
    onUploadAttachEnd: keep,
  }

  return { files, state, isBusy, box, load, remove }
}
