/*
 * Gives installation orders their service item pages: list, batch entry, edit and view, all from
 * the shared line frames.
 */
import { install } from '@/frames/order/kinds'
import { serviceItems } from '@/frames/order/lines/items'
import { lineBatch, lineEdit, lineList, lineView } from '@/frames/order/lines/page'

export const index = lineList(install, serviceItems)
export const create = lineBatch(install, serviceItems)
export const modify = lineEdit(install, serviceItems)
export const view = lineView(install, serviceItems)
