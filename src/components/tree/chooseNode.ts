import { h } from 'vue'
import type { IdTextItem } from '@/common/types'
import { drawOverPage } from '@/components/overPage'
import TreeSheet from './TreeSheet.vue'

/** Lets the user choose from a tree that lies over the page; `onChoose` hears nothing when it is closed. */
export const chooseNode = (
  title: string,
  list: IdTextItem[],
  onChoose: (node: Pick<IdTextItem, 'id' | 'text'>) => void,
) => {
  drawOverPage((_sheet, onClosed) => h(TreeSheet, { title, list, onChoose, onClosed }))
}
