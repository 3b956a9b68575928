/*
 * Stores the words that users search for and gives each user their own recent ones back. All users
 * share one table, so reading and clearing both pick out rows by the MemberId of the signed-in
 * account.
 */
import { type Context, type Rec, entity, operations, refuse } from '../store'
import { blank, same } from '../values'

/** What each user has searched for. */
export const searched = entity({
  path: 'membersearch',
  label: '搜索记录',
  fields: ['SearchType', 'Name', 'AppGid', 'MemberId'],
  records: () => ['硒鼓', '城东印刷厂', '空调'].map(Name => ({ Name, SearchType: '全部', MemberId: 1 })),
})

const most = 10

const own =
  (c: Context) =>
  ({ MemberId }: Rec) =>
    same(MemberId, c.account.MemberId)

function ofApp(c: Context) {
  if (blank(c.params.appId)) refuse('缺少应用标识（appId）！')
  return c.db.all('membersearch')
}

export const searches = operations({
  /** the newest first, each word once */
  'membersearch/gettop'(c) {
    const names = ofApp(c)
      .filter(own(c))
      .map(entry => entry.Name)
    // A Set keeps the first occurrence, so after the reversal a repeated word takes the place of
    // its latest use. The cut to ten comes last, so duplicates don't use up places.
    return [...new Set(names.reverse())].slice(0, most).map(Name => ({ Name }))
  },
  'membersearch/create'(c) {
    const { Name, SearchType, AppGid } = c.params
    if (blank(Name) || blank(SearchType) || blank(AppGid)) refuse('搜索记录不完整！')
    return c.db.add('membersearch', { Name, SearchType, AppGid, MemberId: c.account.MemberId })
  },
  'membersearch/clear'(c) {
    const rows = ofApp(c)
    const kept = rows.filter(entry => !own(c)(entry))
    // Refills the same array that ofApp returned, with other users' entries in their old order.
    rows.splice(0, rows.length, ...kept)
    return true
  },
})
