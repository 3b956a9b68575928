import { getRequest } from '@/common/utils'
import type { Attachment } from '@/common/types'

/** All pictures of a goods item; nothing after a failure. */
export async function loadPictures(Gid: string) {
  const { end, res } = await getRequest<Attachment[] | null>('goods/getpics', { Gid, PageSize: 999999 })
  return end === 'success' ? (res.Data ?? []) : undefined
}
