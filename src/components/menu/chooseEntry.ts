import { h } from 'vue'
import { drawOverPage } from '@/components/overPage'
import BottomMenu, { type MenuEntry } from './BottomMenu.vue'

/** Asks which of the operations to run; `chosen` hears nothing when the sheet is closed. */
export function chooseEntry<Entry extends MenuEntry>(menuList: Entry[], chosen: (entry: Entry) => void) {
  const receive = (entry?: MenuEntry) => entry && chosen(entry as Entry)
  drawOverPage<{ show(): void }>((sheet, onClosed) =>
    h(BottomMenu, { menuList, ref: sheet, onReceive: receive, onClosed }),
  )?.show()
}
