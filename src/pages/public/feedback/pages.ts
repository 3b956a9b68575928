/*
 * Describes the feedback list: a card with content and status badge, and actions to delete,
 * cancel, close or answer. The last three are tied to isOpen, the same status field that colours
 * the badge.
 */
import { assumed } from '@/common/assumed'
import { isNull } from '@/common/utils'
import { step } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { isOpen, statusBadge } from './status'

const moduleName = '问题反馈'

/** What the user has told the makers of the app. */
export const feedback = listPage({
  moduleName,
  baseApi: 'feedback',
  placeholder: '输入意见或建议',
  rights: { create: true },
  // The result gets a line of its own once a handling time is set.
  card: r => ({
    lines: [[{ t: r.Content, bold: true }, statusBadge(r)], !isNull(r.HandleTime) && [r.HandleResult]],
  }),
  actions: [
    { text: '删除', run: 'del' },
    step('取消', assumed.cancelFeedback, moduleName, isOpen),
    step('关闭', assumed.closeFeedback, moduleName, isOpen),
    { text: '回复', when: isOpen, run: 'goDetail' },
  ],
})
