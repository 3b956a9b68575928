/*
 * Seeds 24 notices from seven titles and counts a view whenever one is fetched by its gid.
 */
import { entity, operations } from '../store'
import { many, pick, time } from '../values'

const titles = [
  '元旦值班安排：各组保留一名技术员待命',
  '关于规范现场拍照的通知',
  '冬季供暖设备保养要点',
  '新版服务报价标准自下月起执行',
  '仓库盘点期间暂停领料',
  '安全提醒：登高作业务必两人同行',
  '客户满意度月报',
]
const content =
  '<p>各位同事：</p><p>请仔细阅读本通知，并按要求执行。如有疑问，请联系客服中心。</p>' +
  '<ul><li>提前做好工作安排，避免影响客户；</li><li>特殊情况请及时向主管说明。</li></ul><p>感谢大家的配合！</p>'

export const notice = entity({
  path: 'notice',
  label: '公告',
  search: ['Title', 'Content'],
  // Titles repeat from i = 7 on, and from there carry their issue number to tell them apart.
  records: () =>
    many(24, i => ({
      Title: i < titles.length ? titles[i] : `${pick(titles, i)}（第 ${i} 期）`,
      Content: content,
      BrowseQty: i ? (i * 17) % 90 : 0,
      CreateMemberName: pick(['周敏', '林雪', '徐静'], i),
      CreateTime: time(-i * 3 - 1, '09:30'),
    })),
})

export const reading = operations({
  'notice/get'(c) {
    const read = c.db.get('notice', c.params.gid)
    // Raised before the return, so the answer already counts this reading.
    read.BrowseQty++
    return read
  },
})
