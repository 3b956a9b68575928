/*
 * Binds the service item lines to service orders and makes their list, batch entry, edit and view
 * pages.
 */
import { service } from '@/frames/order/kinds'
import { serviceItems } from '@/frames/order/lines/items'
import { lineBatch, lineEdit, lineList, lineView } from '@/frames/order/lines/page'

export const index = lineList(service, serviceItems)
export const create = lineBatch(service, serviceItems)
export const modify = lineEdit(service, serviceItems)
export const view = lineView(service, serviceItems)
