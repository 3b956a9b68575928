import { reactive, ref } from 'vue'
import { getRequest } from '@/common/utils'
import type { Rec } from '@/common/types'
import { usePage } from '@/shell'
import type { OrderKind } from './types'

/**
 * The order that a step edits: first what the opener gave, then as it is stored. What was typed meanwhile into one of
 * the `fields` stays; without fields nothing is read.
 */
export function useStoredOrder(kind: OrderKind, fields: string[]) {
  const page = usePage()
  const order: Rec = reactive({ ...page.record(), Gid: page.record()?.Gid ?? page.text('gid') })
  const given = { ...order }
  const state = ref<'loading' | 'failed' | 'ready'>('loading')

  async function load() {
    if (!order.Gid || !fields.length) return void (state.value = 'ready')
    state.value = 'loading'
    const { end, res } = await getRequest<Rec | null>(`${kind.api}/get`, { gid: order.Gid })
    if (end !== 'success' || !res.Data) return void (state.value = 'failed')
    const typed = fields.filter(field => order[field] !== given[field]).map(field => [field, order[field]])
    Object.assign(order, res.Data, Object.fromEntries(typed))
    state.value = 'ready'
  }
  load()

  return { order, state, load }
}
