/*
 * Gives each addressee a personal set of messages about orders and documents, and lets members
 * list, count, read and delete their own. The samples are built per addressee from the records
 * that concern them, plus one general notice. For the operations, mark and remove take a rule that
 * picks messages and join it with isMine, so the same two functions serve chosen messages, one
 * kind or the whole box.
 */
import { type Context, type Database, type Rec, entity, listOf, operations, refuse } from '../store'
import { type Addressee, addressees } from '../addressees'
import { same, time } from '../values'

/** What the back end tells the user, as a rule about one record. */

/** With the number of messages, where there are so many records. */
const kinds = {
  ...{ service: 14, install: 4, stockin: 14, purchase: 4, sell: 4, stockout: 14 },
  ...{ payable: 4, receivable: 4, allocate: 14, broughtback: 4, purchaseplan: 4 },
}
/**
 * Service and install orders take their target type from here; documents bring their own code.
 */
const orders: Record<string, string> = { service: 'ServiceList', install: 'InstallList' }

const isInHand = (order: Rec) => [3, 31].includes(Number(order.CurStatus))
const ofOrder = (o: Rec) => ({
  Content: `${o.CustomerName}：${o.Fault}，已派给${o.Technician}`,
  CreateTime: o.BillDate,
})
/**
 * Status 0 reads as new and waiting, anything else as progress. The time is ChkDate where there is
 * one, else the creation time.
 */
const ofDocument = (label: string, r: Rec) => ({
  Content: same(r.CurStatus, 0) ? `有新的${label}等待您处理` : `${label}有新的进展，请查看`,
  CreateTime: r.ChkDate || r.CreateTime,
})

/**
 * Orders count while they are in hand, documents in any status. Sorting must come before the cut
 * and the read flags: of 14 messages, the newest three stay unread and the other 11 are read.
 */
function aboutRecords(db: Database, to: Addressee, path: string, most: number) {
  const e = db.entity(path)!
  if (!to.dealsWith(e)) return []
  return db
    .all(path)
    .filter(r => to.caresFor(r) && (e.document || isInHand(r)))
    .map(r => ({
      TargetEntityType: e.document?.code ?? orders[path],
      TargetEntityId: r.Id,
      TargetEntityGid: r.Gid,
      PayLoad: JSON.stringify({ Id: r.Id, Gid: r.Gid }),
      Title: `${e.label}${r.BillId}`,
      ...(e.document ? ofDocument(e.label, r) : ofOrder(r)),
    }))
    .sort((a, b) => b.CreateTime.localeCompare(a.CreateTime))
    .slice(0, most)
    .map((m, i) => ({ ...m, IsRead: i > 2 }))
}

const aboutTasks = () => ({
  TargetEntityType: 'Task',
  TargetEntityId: 0,
  PayLoad: '',
  Title: '本周施工安排已更新',
  Content: '请各施工小组留意新的进场时间',
  IsRead: false,
  CreateTime: time(-2),
})

export const message = entity({
  path: 'msg',
  label: '消息',
  search: ['Title', 'Content'],
  // Members get separate copies, so reading or deleting a message leaves those of the others as
  // they are.
  records: db =>
    addressees(db).flatMap(to => {
      const about = Object.entries(kinds).flatMap(([path, most]) => aboutRecords(db, to, path, most))
      return [...about, aboutTasks()].map(m => ({ ...m, MemberId: to.MemberId }))
    }),
})

const isMine = (m: Rec, c: Context) => same(m.MemberId, c.account.MemberId)

type Which = (m: Rec, c: Context) => boolean
/**
 * Succeeds with true even when nothing matches.
 */
const mark = (which: Which) => (c: Context) => {
  for (const m of c.db.all('msg').filter(m => isMine(m, c) && which(m, c))) m.IsRead = true
  return true
}
const remove = (which: Which) => (c: Context) => {
  const all = c.db.all('msg')
  const kept = all.filter(m => !(isMine(m, c) && which(m, c)))
  // Refills the very array that c.db.all returned; assigning the filtered copy to a variable would
  // leave that array unchanged.
  all.splice(0, all.length, ...kept)
  return true
}
/**
 * Matches whatever isMine lets through. Inside remove, the name all means the local array instead.
 */
const all = () => true
/**
 * Matches by Gid, not by Id, and takes a single value as well as an array.
 */
const named: Which = (m, c) => [c.params.ids ?? refuse('请选择消息！')].flat().includes(m.Gid)
const ofKind: Which = (m, c) => m.TargetEntityType === (c.params.TargetType ?? refuse('请选择消息的类型！'))

export const messageOperations = operations({
  'msg/list': c => listOf(c, 'msg', { where: m => isMine(m, c) }),
  'msg/msgsummary'(c) {
    const mine = c.db.all('msg').filter(m => isMine(m, c))
    // Kinds come from the member's own messages, so ofIt holds at least one. A member without
    // messages gets an empty summary.
    return [...new Set(mine.map(m => m.TargetEntityType))].map(TargetEntityType => {
      const ofIt = mine.filter(m => m.TargetEntityType === TargetEntityType)
      const { Collection, TotalCount } = listOf(c, 'msg', { where: m => ofIt.includes(m) })
      const { Content, CreateTime: LastTime } = Collection[0]
      // Counted over the whole kind rather than over the listed Collection, which may hold just a
      // part of it.
      const UnReadCount = ofIt.filter(m => !m.IsRead).length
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
