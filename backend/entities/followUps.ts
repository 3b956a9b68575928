/*
 * Stores notes on contact with customers and keeps a summary of them on the customer record.
 * Before a save, check resolves the customer's Gid to the Id that count matches on; after a save
 * or removal, count works out the summary afresh from the notes.
 */
import { type Context, type Rec, entity } from '../store'
import { blank, many, pick, same, time } from '../values'

/** What was said with customers, and when to ask again. */

const contents = [
  '回访设备使用情况，询问耗材余量',
  '介绍年度维保方案，客户表示需要向领导汇报后再答复',
  '确认上次报价，客户希望延长保修期',
  '节前问候，约定上门保养时间',
]
const results = ['有意向，下周再联系', '已发送方案', '暂无需求', '']

/** The customer's file tells of the newest one. */
function count(c: Context, customerId: unknown, gone?: Rec) {
  // Leaving out gone gives the right result on removal whether or not the record is still in the
  // table. Dates compare as text, newest first.
  const tracks = c.db
    .all('customertrack')
    .filter(t => t !== gone && same(t.CustomerId, customerId))
    .sort((a, b) => b.TrackDate.localeCompare(a.TrackDate))
  const [last] = tracks
  // Once a newer note exists, the older ones are marked; the newest keeps the flag it has.
  tracks.slice(1).forEach(t => (t.IsTrack = true))
  // With no notes left the quantity is 0 and the other three fields are emptied, so nothing stale
  // stays on the customer. NextTrack is cut to its first ten characters, the date without the
  // time.
  c.db.change('customer', customerId, {
    TrackQty: tracks.length,
    LastTrackTime: last?.TrackDate ?? '',
    TrackOperatorName: last?.OperatorName ?? '',
    NextTrackDate: last?.NextTrack?.slice(0, 10) ?? '',
  })
}

export const customerTrack = entity({
  path: 'customertrack',
  label: '跟踪记录',
  required: { TrackDate: '跟进时间', Content: '跟踪内容', CustomerGid: '客户' },
  search: ['Content', 'Result', 'LinkMan', 'Tel'],
  refs: {
    Customer: { table: 'customer', gid: 'CustomerGid' },
    Operator: 'member',
    TrackStyle: 'trackstyle',
    TrackType: 'tracktype',
  },
  rights: { create: 'kh_khgz_xj', modify: 'kh_khgz_xg', del: 'kh_khgz_sc' },
  fields: ['LinkManId'],
  // Note n = 0 repeats the customer's own last time, operator and next date, so both sides agree
  // from the start. Older notes step back by nine: i = 14 and n = 2 give -2 - 18 = -20.
  records: db =>
    db.all('customer').flatMap((customer, i) =>
      many(customer.TrackQty, n => ({
        CustomerId: customer.Id,
        OperatorName: n ? pick(['罗婷', '梁斌'], i + n) : customer.TrackOperatorName,
        TrackDate: n ? time(-(i % 12) - n * 9, '15:30') : customer.LastTrackTime,
        CreateTime: n ? time(-(i % 12) - n * 9, '15:40') : customer.LastTrackTime,
        ...{
          LinkMan: customer.LinkMan,
          Tel: customer.Tel,
          Content: pick(contents, i + n),
          Result: pick(results, i + n),
        },
        NextTrack: n || blank(customer.NextTrackDate) ? '' : `${customer.NextTrackDate}T10:00:00`,
        IsTrack: n > 0,
      })),
    ),
  check(record, c) {
    record.CustomerId = c.db.get('customer', record.CustomerGid).Id
  },
  saved: (record, c) => count(c, record.CustomerId),
  removed: (record, c) => count(c, record.CustomerId, record),
})
