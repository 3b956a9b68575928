/*
 * Makes the list page for stock attribute 0 and the two record pages that go with it.
 */
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { depotList, depotStockForm, depotStockView } from '../inquiry'

export const deptstock = listPage(depotList('分仓库存', 0))
export const view = recordView(depotStockView)
export const modifystock = recordForm(depotStockForm)
