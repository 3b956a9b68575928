import type { Body } from '../types'
import { confirm, showLoading, showSuccess } from './feedback'
import { postRequest } from './request'
import { getToken } from './session'

/**
 * Stores what exists nowhere else, such as photos that have just been uploaded, with one request each. Whatever fails
 * is offered again until the user gives it up. Resolves the items that were stored; `what` names them in messages.
 */
export async function storeEach<Item>(what: string, path: string, items: Item[], bodyOf: (item: Item) => Body) {
  const token = getToken()
  const stored = new Set<Item>()
  async function store(item: Item) {
    const { end } = await postRequest(path, bodyOf(item))
    if (end === 'success') stored.add(item)
  }

  let open = items
  while (open.length) {
    const hide = showLoading('保存中...')
    await Promise.all(open.map(store)).finally(hide)
    open = open.filter(item => !stored.has(item))
    if (!open.length) showSuccess(`${what}已保存！`)
    else if (token !== getToken() || !(await confirm(`${what}还没有保存，要重新提交吗？`))) break
  }
  return items.filter(item => stored.has(item))
}

/** The same for one request: a signature, or what was typed on a page that has closed since. */
export const storeOne = async (what: string, path: string, body: Body) =>
  (await storeEach(what, path, [body], () => body)).length > 0
