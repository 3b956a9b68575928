import type { IdTextItem } from '../types'
import { showModal } from './feedback'
import { demand, getRequest, type Outcome } from './request'

type OnList = (list: IdTextItem[]) => void

/** Filters offer every class first and the records without one last; the back end knows both ids. */
const classList = (entity: string, all: string, none: string) => async (callback: OnList) => {
  const { end, res } = await getRequest<IdTextItem[] | null>(entity + '/list', {})
  if (end === 'success') callback([{ id: -1, text: all }, ...(res.Data ?? []), { id: -2, text: none }])
  return end === 'success'
}

export const loadGoodsClass = classList('goodsclass', '全部分类', '未分类')
export const loadCustomerClass = classList('customerclass', '全部分类', '未分类')
export const loadServiceItemClass = classList('serviceitemclass', '全部分类', '未分类')
export const loadSupplierClass = classList('supplierclass', '全部分类', '未分类')
export const loadTroubleClass = classList('troubleclass', '全部分类', '未分类')
export const bindDepartment = classList('department', '全部部门', '未归属')

/** The tasks of a project. The first argument is the caller's own and not read. */
export async function bindTaskTree(
  _caller: unknown,
  projectId: number | string | null | undefined,
  callback: OnList,
  withoutProject?: () => void,
) {
  if (!projectId) {
    showModal('请先选择项目！')
    return withoutProject?.()
  }
  const { end, res } = await demand<IdTextItem[] | null>('task/tree', { ProjectId: projectId })
  if (end === 'success') callback([{ id: '', text: '空选择' }, ...(res.Data ?? [])])
}

/** The department of a member of staff; without a Gid that of the signed-in one. Resolves whether it was read. */
export async function loadDepartment(
  memberGid: string | null | undefined,
  callback: (department: { id: number | string; name: string }) => void,
  read: (path: string, params: object) => Promise<Outcome> = getRequest,
) {
  const { end, res } = await read('member/getmemberbaseinfo', { gid: memberGid || '' })
  if (end === 'success' && res.Data) callback({ id: res.Data.DepartmentId, name: res.Data.DepartmentName })
  return end === 'success'
}
