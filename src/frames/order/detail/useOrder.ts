/*
 * Supplies a detail page with its order, its form sections and the actions on offer. The order and
 * the layout load independently, and each keeps its own sign of failure. Sections and offers are
 * computed from them, and actions run through a `place` whose callbacks read the order again.
 */
import { computed, ref, shallowRef } from 'vue'
import { getL, onChange, showToast } from '@/common/utils'
import type { InputLayout, Rec } from '@/common/types'
import { usePage } from '@/shell'
import { contextOf, paramsOf } from '../../context'
import { readStored } from '../../readStored'
import { useViewHost } from '../../useViewHost'
import { priceBars } from '../cards'
import { run } from '../catalogue'
import type { ActionName, OrderKind, Place, ReadOnly } from '../types'
import { offersOf } from './offers'
import { detailSections, withShownTimes } from './sections'

/** The order of a detail page, with what can be done there. Whatever becomes of it, the page stays and reads again. */
export function useOrder(kind: OrderKind) {
  const page = usePage()
  const c = contextOf({ barred: priceBars }, paramsOf(page))
  // orders exist only in the back end, so one without its `Id` is read as well
  const Gid = page.record<Rec>()?.Gid
  // Without a Gid there is nothing to ask for, so no reader is passed on.
  const read = Gid ? () => readStored(kind.api, { Gid }) : undefined
  const viewed = useViewHost({ moduleName: kind.one, baseApi: kind.api, read })
  const { record: order, host, isIncomplete, knows, reload } = viewed

  const layout = shallowRef<InputLayout>()
  const isUnlaid = ref(false)
  async function lay() {
    layout.value = await getL(kind.detail.layout)
    isUnlaid.value = !layout.value
  }
  lay()

  // Taken before `Object.assign` changes the host, which it does in place, so `host` and
  // `place.host` remain one object.
  const reread = host.reload
  const place: Place = {
    kind,
    wording: kind.detail.wording,
    host: Object.assign(host, {
      modifyCb: onChange({ changed: reread, stale: reread, gone: reread }),
      delData: reread,
    }),
    moved() {
      showToast('操作成功！')
      host.reload()
    },
  }

  return {
    order,
    shown: computed(() => withShownTimes(order)),
    c,
    place,
    sections: computed(() => layout.value && detailSections(kind.detail, layout.value, c)),
    offers: computed(() => offersOf(order, kind)),
    run: (name: ActionName, f?: ReadOnly) => run(name, order, place, f),
    isAwaited: computed(() => !knows('BillId')),
    hasFailed: computed(() => isIncomplete.value || isUnlaid.value),
    // Repeats only what failed, so a missing layout does not make a loaded order load again.
    retry() {
      if (isIncomplete.value) reload()
      if (isUnlaid.value) lay()
    },
  }
}
