/*
 * Sets up the shared material picker for installation orders.
 */
import { install } from '@/frames/order/kinds'
import { materialPicker } from '@/frames/order/lines/page'

export const installmaterial = materialPicker(install)
