import { ref, shallowRef } from 'vue'
import { getL } from '@/common/utils'
import type { InputLayout } from '@/common/types'

/** The layout of a view page, from the server by its name or written here. `lay` asks again when that failed. */
export function useViewLayout(given: string | InputLayout) {
  const layout = shallowRef<InputLayout>()
  const isUnlaid = ref(false)

  async function lay() {
    layout.value = typeof given === 'string' ? await getL(given) : given
    isUnlaid.value = !layout.value
  }
  lay()
  return { layout, isUnlaid, lay }
}
