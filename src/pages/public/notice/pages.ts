import { listPage } from '@/frames/list'

/** What the company tells its staff. */
export const notice = listPage({
  moduleName: '公告',
  baseApi: 'notice',
  placeholder: '输入公告标题、内容',
  card: r => ({ lines: [[{ t: r.Title, bold: true }, `浏览${r.BrowseQty ?? 0}次`]] }),
})
