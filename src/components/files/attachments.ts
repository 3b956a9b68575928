import { computed, toValue, type MaybeRefOrGetter } from 'vue'
import type { Attachment, FieldName, Rec } from '@/common/types'

/**
 * The files of a record that a page edits:
 * `const files = useAttachments(model)`, `<AttachBox v-bind="files.box.value" />`, then `AttachmentIds: files.ids()`.
 */
export function useAttachments(model: MaybeRefOrGetter<Rec>, key: FieldName = 'Attachments') {
  const list = computed<Attachment[]>({
    get: () => (Array.isArray(toValue(model)[key]) ? toValue(model)[key].filter(Boolean) : []),
    set: files => (toValue(model)[key] = files),
  })

  return {
    list,
    ids: () => list.value.map(file => file.Id),
    box: computed(() => ({
      dataList: list.value,
      onAddAttach: (file: Attachment) => (list.value = [...list.value, file]),
      onDelAttach: (index: number) => (list.value = list.value.filter((_file, at) => at !== index)),
    })),
  }
}
