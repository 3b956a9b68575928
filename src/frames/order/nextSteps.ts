import { EnableSet, same } from '@/common/utils'
import type { Option } from '@/common/types'

/** Stands for the order's own step, where other people take over. */
const stay = '10'

/** Where an order can be sent from its step; the first is the usual one. */
export const nextSteps = (status: unknown): Option[] =>
  [
    { value: stay, text: '默认当前环节', not: 2 },
    { value: '3', text: '工单处理', not: 3 },
    { value: '0', text: '修品检测', not: 0, setting: 'ServiceEnableTest' as const },
    { value: '1', text: '服务报价', not: 1, setting: 'ServiceEnableOffer' as const },
    { value: '2', text: '调度中心', not: 2 },
  ]
    .filter(({ not, setting }) => !same(status, not) && (!setting || EnableSet(setting)))
    .map(({ value, text }) => ({ value, text }))

/** The step that a choice means. */
export const stepAfter = ({ value }: Option, status: unknown) => (value === stay ? status : value)

/** Where a new order can be sent at once; the first is the usual one. */
export const firstSteps = (): Option[] => [
  { value: '2', text: '调度中心' },
  ...(EnableSet('ServiceEnableTest') ? [{ value: '0', text: '修品检测' }] : []),
  ...(EnableSet('ServiceEnableOffer') ? [{ value: '1', text: '服务报价' }] : []),
  { value: '3', text: '工单处理' },
]
