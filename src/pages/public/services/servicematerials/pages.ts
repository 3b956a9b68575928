/*
 * Sets up the shared material picker for service orders.
 */
import { service } from '@/frames/order/kinds'
import { materialPicker } from '@/frames/order/lines/page'

export const servicematerial = materialPicker(service)
