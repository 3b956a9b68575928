import { listPage } from '@/frames/list'
import { recordView } from '@/frames/record'
import { depotList, depotStockView } from '../inquiry'

export const wastestock = listPage(depotList('废品库存', 1))
export const view = recordView(depotStockView)
