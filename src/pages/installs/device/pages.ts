/*
 * Joins the machine part to the installation order, giving its list, form and view pages.
 */
import { install } from '@/frames/order/kinds'
import { machines } from '@/frames/order/parts/machines'
import { partForm, partList, partView } from '@/frames/order/parts/page'

export const index = partList(machines, install)
export const create = partForm(machines, install)
export const view = partView(machines, install)
