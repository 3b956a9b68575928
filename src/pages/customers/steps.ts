import { confirm, postRequest, showLoading, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Action } from '@/frames/types'

/** Asks, and has the back end do what takes the record off this list; its view page closes. */
export const lastStep =
  (path: string, question: string, idsOf: (record: Rec) => unknown = ({ Gid }) => [Gid]): Action['run'] =>
  async (record, host) => {
    if (!(await confirm(question))) return
    const { end } = await postRequest(path, { ids: idsOf(record) }, undefined, showLoading('操作中...'))
    if (end !== 'success') return
    showToast('操作成功！')
    host.delData(record.Gid!)
  }
