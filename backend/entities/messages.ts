import { type Context, type Database, type Rec, entity, listOf, operations, refuse } from '../store'
import { many, pick, time } from '../values'

/** What the back end tells the user, as a rule about one record. */

const kinds = [
  ...['stockin', 'purchase', 'sell', 'stockout', 'payable', 'receivable', 'allocate', 'broughtback', 'purchaseplan'],
  ...['service', 'install'],
]
const orders: Record<string, string> = { service: 'ServiceList', install: 'InstallList' }

const aboutRecords = (db: Database) =>
  kinds.flatMap((path, k) => {
    const { label, document } = db.entity(path)!
    const TargetEntityType = document?.code ?? orders[path]
    return many(k % 3 ? 4 : 14, i => {
      const { Id, Gid, BillId } = pick(db.all(path), i)
      return {
        TargetEntityType,
        TargetEntityId: Id,
        TargetEntityGid: Gid,
        PayLoad: JSON.stringify({ Id, Gid }),
        Title: `${label}${BillId}`,
        Content: i % 2 ? `${label}有新的进展，请查看` : `有新的${label}等待您处理`,
        IsRead: i > 2,
        CreateTime: time(-i - k, '08:45'),
      }
    })
  })

export const message = entity({
  path: 'msg',
  label: '消息',
  search: ['Title', 'Content'],
  records: db => [
    ...aboutRecords(db),
    {
      TargetEntityType: 'Task',
      TargetEntityId: 0,
      PayLoad: '',
      Title: '本周施工安排已更新',
      Content: '请各施工小组留意新的进场时间',
      IsRead: false,
      CreateTime: time(-2),
    },
  ],
})

type Which = (m: Rec, c: Context) => boolean
const mark = (which: Which) => (c: Context) => {
  for (const m of c.db.all('msg').filter(m => which(m, c))) m.IsRead = true
  return true
}
const remove = (which: Which) => (c: Context) => {
  const all = c.db.all('msg')
  const kept = all.filter(m => !which(m, c))
  all.splice(0, all.length, ...kept)
  return true
}
const all = () => true
const named: Which = (m, c) => [c.params.ids ?? refuse('请选择消息！')].flat().includes(m.Gid)
const ofKind: Which = (m, c) => m.TargetEntityType === (c.params.TargetType ?? refuse('请选择消息的类型！'))

export const messageOperations = operations({
  'msg/msgsummary'(c) {
    const kinds = [...new Set(c.db.all('msg').map(m => m.TargetEntityType))]
    return kinds.map(TargetEntityType => {
      const { Collection, TotalCount } = listOf(c, 'msg', { where: m => m.TargetEntityType === TargetEntityType })
      const { Content, CreateTime: LastTime } = Collection[0]
      const UnReadCount = c.db.all('msg').filter(m => m.TargetEntityType === TargetEntityType && !m.IsRead).length
      return { TargetEntityType, TotalCount, UnReadCount, Content, LastTime }
    })
  },
  'msg/read': mark(named),
  'msg/delete': remove(named),
  'msg/readall': mark(all),
  'msg/allclear': remove(all),
  'msg/readallbytarget': mark(ofKind),
  'msg/allclearbytarget': remove(ofKind),
})
