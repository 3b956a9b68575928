/*
 * Binds the machines of an order to service orders and makes their list, form and view pages.
 */
import { service } from '@/frames/order/kinds'
import { machines } from '@/frames/order/parts/machines'
import { partForm, partList, partView } from '@/frames/order/parts/page'

export const index = partList(machines, service)
export const create = partForm(machines, service)
export const view = partView(machines, service)
