import { ordersOwn } from '../ordersOwn'
import { stockOut } from './kind'
import { documentForm, documentView } from '@/frames/document/list'

export const stockout = ordersOwn(stockOut)
export const create = documentForm(stockOut)
export const view = documentView(stockOut)
