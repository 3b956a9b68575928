/*
 * Keeps user problem reports and moves them through their statuses. Creation ties a report to the
 * signed-in member and starts it at 待处理; a reply puts it to 处理中, and cancelling or closing ends
 * it. Those later steps go through open, which refuses a report that has already ended, while the
 * list shows members their own reports.
 */
import { type Context, type Rec, entity, listOf, operations, refuse } from '../store'
import { blank, gid, pick, same, stamp, time } from '../values'

/** What users tell the makers of the app. Each sees their own. */

const samples: [string, string, string?][] = [
  ['希望服务单列表能够按客户筛选', '待处理'],
  ['拍照上传时偶尔提示失败，重试后正常', '待反馈', '请提供手机型号和当时的网络环境'],
  ['打印派工单时备注显示不全', '处理中'],
  ['建议增加深色模式', '已关闭', '感谢建议，已列入后续版本计划'],
  ['重复提交，请忽略', '已取消'],
]

export const feedback = entity({
  path: 'feedback',
  label: '问题反馈',
  required: { Content: '反馈内容' },
  search: ['Content'],
  fields: ['ImageIds', 'Imei', 'PlatForm', 'DeviceModel', 'AppVersion', 'PlusVersion', 'OsVersion', 'NetType'],
  // A sample without a handling result gets an empty HandleTime too. For i = 1 the offsets are -2
  // for creation and -1 for handling, so the answer follows the report.
  records: () =>
    samples.map(([Content, CurStatus, HandleResult = ''], i) => ({
      Content,
      CurStatus,
      HandleResult,
      HandleTime: HandleResult && time(-i, '15:20'),
      Replies: [],
      MemberId: 1,
      CreateTime: time(-i - 1, pick(['09:10', '13:40'], i)),
    })),
})

const open = (c: Context, key: unknown) => {
  const found = c.db.get('feedback', key)
  return ['待处理', '处理中', '待反馈'].includes(found.CurStatus) ? found : refuse(`该问题反馈${found.CurStatus}！`)
}
/**
 * Builds the operation for one final status. The ids may be a single key or an array, as flat()
 * evens out both.
 */
const end = (CurStatus: string) => (c: Context) =>
  [c.params.ids ?? refuse('请选择问题反馈！')].flat().map((key: unknown) => Object.assign(open(c, key), { CurStatus }))

export const feedbackOperations = operations({
  'feedback/list': c => listOf(c, 'feedback', { where: r => same(r.MemberId, c.account.MemberId) }),
  'feedback/create'(c) {
    const { Content, ImageIds, deviceType: _device, ...about } = c.params
    if (!Content) refuse('反馈内容不能为空！')
    // An empty array passes: the field must be there, but pictures are optional.
    if (!Array.isArray(ImageIds)) refuse('缺少图片（ImageIds）！')
    const Attachments = ImageIds.map(
      (id: unknown) => c.db.files.find(f => same(f.Id, id)) ?? refuse('图片不存在，请重新上传！'),
    )
    const { MemberId, MemberName: CreateMemberName } = c.account
    const state = { CurStatus: '待处理', HandleTime: '', HandleResult: '', Replies: [] }
    // The spread order matters: about holds whatever else the client sent, so the state and the
    // member come later and win over fields of the same name.
    return c.db.add('feedback', { ...about, Content, Attachments, ...state, MemberId, CreateMemberName })
  },
  'feedback/reply'(c) {
    const { gid: key, Content } = c.params
    if (blank(Content)) refuse('请输入回复内容！')
    const found = open(c, key)
    const Gid = gid(found.Gid, found.Replies.length)
    const reply: Rec = { Gid, Content, CreateMemberName: c.account.MemberName, CreateTime: stamp() }
    return Object.assign(found, { CurStatus: '处理中', Replies: [...found.Replies, reply] })
  },
  'feedback/cancel': end('已取消'),
  'feedback/close': end('已关闭'),
})
