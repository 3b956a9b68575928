/*
 * Gives installation orders their material pages, with the same four line frames as service items
 * but the `materials` description.
 */
import { install } from '@/frames/order/kinds'
import { materials } from '@/frames/order/lines/materials'
import { lineBatch, lineEdit, lineList, lineView } from '@/frames/order/lines/page'

export const index = lineList(install, materials)
export const create = lineBatch(install, materials)
export const modify = lineEdit(install, materials)
export const view = lineView(install, materials)
