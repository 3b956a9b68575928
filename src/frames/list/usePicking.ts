import { computed, ref, type Ref } from 'vue'
import { same, showLoading, showModal } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { PageHandle } from '@/shell'
import type { Ctx, ListPage, Params } from '../types'

export const emptyChoice = { Id: '', Name: '空选择', IsStopUse: false }

/** A list is a picker when it was opened with the name of an answer. */
export function pickingMode({ picker }: ListPage, params: Params): Ctx['picking'] {
  if (!picker || !(params.cb || picker.always)) return undefined
  if (picker.mode) return picker.mode(params)
  if (params.m !== 'true') return 'one'
  return picker.cart && 'many'
}

export type Picking = ReturnType<typeof usePicking>

/** Chooses one record, or gathers several in a cart, and answers the opener. */
export function usePicking({ picker = {} }: ListPage, c: Ctx, page: PageHandle) {
  const { cart } = picker
  const lines = ref([]) as Ref<Rec[]>

  async function answer(chosen: unknown) {
    const { complete } = picker
    const whole = complete ? await complete([chosen].flat() as Rec[]).finally(showLoading('')) : chosen
    if (!whole || page.isClosed) return
    page.answer(JSON.stringify(whole))
    page.close()
  }

  const may = (record: Rec) => {
    const allowed = (c.picking === 'many' && cart?.may) || picker.may
    return allowed ? !!allowed(record, c) : !record.IsStopUse
  }

  const chosenAt = (record: Rec) => (cart?.once ? lines.value.findIndex(line => same(line.Id, record.Id)) : -1)

  return {
    lines,
    may,
    hasEmptyChoice: c.picking === 'one' && picker.emptyChoice !== false && c.params.r !== 'true',
    chosenAt,
    isChosen: (record: Rec) => chosenAt(record) >= 0,
    toLine: (record: Rec): Rec => cart?.line?.(record, c) ?? { ...record },
    choose: (record: Rec) => answer(record.Id !== '' && picker.answer ? picker.answer(record, c) : record),
    answerCart() {
      const problem = cart?.check?.(lines.value, c)
      return problem ? showModal(problem) : answer(lines.value)
    },
    /** Puts a line into the cart, in place of the one at `index`; without a line that one leaves. */
    put(line: Rec | null, index = -1) {
      if (!line) {
        if (index >= 0) lines.value.splice(index, 1)
      } else if (index >= 0) lines.value.splice(index, 1, line)
      else if (!lines.value.some(held => cart?.join?.(held, line))) lines.value.push(line)
    },
    clear() {
      lines.value = []
    },
    total: computed(() => cart?.total?.(lines.value, c)),
  }
}
