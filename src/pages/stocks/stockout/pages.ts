import { ordersOwn } from '../ordersOwn'
import { stockOut } from './kind'
import { documentView } from '@/frames/document/list'

export const stockout = ordersOwn(stockOut)
export const view = documentView(stockOut)
