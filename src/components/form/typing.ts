import { onMounted, watch, type ShallowRef } from 'vue'
import { readNumber } from '@/common/utils/numbers'

/** The number that was typed; text that is none leaves the field empty, one too long to hold exactly stays text. */
export function typedNumber(text: string, whole = false): number | string {
  const plain = text.normalize('NFKC').replace('。', '.').replace(/[,\s]/g, '')
  const number = readNumber(plain)
  if (number === undefined) return ''
  if (plain.replace(/\D/g, '').length > 15) return plain
  return whole ? Math.trunc(number) : number
}

const isTyped = (element: Element | null): element is HTMLInputElement | HTMLTextAreaElement =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

/** Leaves the field under the cursor, so that what was typed is in the record as it shows. */
export function commitTyping() {
  if (isTyped(document.activeElement)) document.activeElement.blur()
}

/** Enter goes on to the next field of the page or pop-up; the last one puts the keypad away. */
export function focusNext(event: KeyboardEvent) {
  if (event.isComposing) return
  event.preventDefault()
  const field = event.target as HTMLElement
  const around = field.closest('.van-popup, [data-page]') ?? document.body
  const fields = [...around.querySelectorAll<HTMLElement>('input, textarea')].filter(
    other => other === field || (!other.matches(':disabled, [readonly]') && other.offsetParent),
  )
  const next = fields[fields.indexOf(field) + 1]
  if (next) next.focus()
  else field.blur()
}

/** Keeps a text area as tall as its text. */
export function useGrowing(area: Readonly<ShallowRef<HTMLTextAreaElement | null>>, text: () => string) {
  function grow() {
    const box = area.value
    if (!box) return
    box.style.height = ''
    // measuring lays the whole page out
    if (text() && box.scrollHeight) box.style.height = box.scrollHeight + 'px'
  }
  watch(text, grow, { flush: 'post' })
  onMounted(grow)
}
