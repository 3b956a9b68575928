import { ordersOwn } from '../ordersOwn'
import { broughtBack } from './kind'
import { documentView } from '@/frames/document/list'

export const broughtback = ordersOwn(broughtBack)
export const view = documentView(broughtBack)
