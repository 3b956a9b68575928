/*
 * Binds the document kind to its list, form and view pages, and the drawn lines to their picking
 * page.
 */
import { listPage } from '@/frames/list'
import { ordersOwn } from '../ordersOwn'
import { drawnLines } from './drawn'
import { broughtBack } from './kind'
import { documentForm, documentView } from '@/frames/document/list'

export const broughtback = ordersOwn(broughtBack)
export const create = documentForm(broughtBack)
export const view = documentView(broughtBack)
export const select = listPage(drawnLines)
