import { defineAsyncComponent, h, shallowRef, type AsyncComponentLoader, type Component } from 'vue'
import PartFailed from './PartFailed.vue'

/** A part of a page whose code is fetched when it is first drawn. A failure is told in its place, with a way on. */
export function lazyPart<Part extends Component>(loader: AsyncComponentLoader<Part>) {
  const retry = shallowRef<() => void>()
  const placeholder = () => retry.value && h(PartFailed, { onRetry: retry.value })
  // what is handed to the part is not meant for its placeholder
  placeholder.inheritAttrs = false
  return defineAsyncComponent({
    loader,
    delay: 0,
    loadingComponent: placeholder,
    onError(error, loadAgain) {
      console.error(error)
      retry.value = () => {
        retry.value = undefined
        loadAgain()
      }
    },
  })
}
