/*
 * Binds the material lines to service orders and makes their list, batch entry, edit and view
 * pages.
 */
import { service } from '@/frames/order/kinds'
import { materials } from '@/frames/order/lines/materials'
import { lineBatch, lineEdit, lineList, lineView } from '@/frames/order/lines/page'

export const index = lineList(service, materials)
export const create = lineBatch(service, materials)
export const modify = lineEdit(service, materials)
export const view = lineView(service, materials)
