/*
 * Mounts a small Vue app for each sheet and removes it afterwards. Each way out just hides the
 * sheet; the promise settles in `onClosed`, when the closing animation is over.
 */
import { ActionSheet } from 'vant/es/action-sheet'
import { createApp, h, ref, watch } from 'vue'
import 'vant/es/action-sheet/index.css'
import { shieldTaps } from '@/shell/shield'

/** Shows the texts as a sheet from the bottom; the signal, the mask and "取消" resolve nothing. */
export const openActionSheet = (texts: string[], title: string | undefined, signal: AbortSignal) =>
  new Promise<string | undefined>(resolve => {
    const shown = ref(true)
    let chosen: string | undefined
    function close() {
      shown.value = false
    }
    signal.addEventListener('abort', close)
    // Immediate, since `shown` starts as true and the opening would otherwise go unreported.
    watch(shown, shieldTaps, { immediate: true })
    const place = document.body.appendChild(document.createElement('div'))
    const app = createApp(() =>
      h(ActionSheet, {
        show: shown.value,
        transitionAppear: true,
        actions: texts.map(name => ({ name })),
        description: title,
        cancelText: '取消',
        closeOnPopstate: false,
        lockScroll: false,
        safeAreaInsetBottom: true,
        'onUpdate:show': (open: boolean) => (shown.value = open),
        // Keeps the choice before closing, because `onClosed` resolves with it; without a choice
        // it is still undefined.
        onSelect: ({ name }: { name: string }) => {
          chosen = name
          close()
        },
        onClosed: () => {
          app.unmount()
          place.remove()
          resolve(chosen)
        },
      }),
    )
    app.mount(place)
  })
