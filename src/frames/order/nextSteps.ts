import { EnableSet, same } from '@/common/utils'
import type { Option } from '@/common/types'
import { Status } from './status'

/** Stands for the order's own step, where other people take over. */
const stay = '10'

/** Where an order can be sent from its step. The back end is used to these codes as they are, texts and a number. */
export const nextSteps = (status: unknown): Option[] =>
  [
    { value: stay, text: '默认当前环节', not: Status.toDispatch },
    { value: '3', text: '工单处理', not: Status.handling },
    { value: '0', text: '修品检测', not: Status.toTest, setting: 'ServiceEnableTest' as const },
    { value: '1', text: '服务报价', not: Status.toOffer, setting: 'ServiceEnableOffer' as const },
    { value: 2, text: '调度中心', not: Status.toDispatch },
  ]
    .filter(({ not, setting }) => !same(status, not) && (!setting || EnableSet(setting)))
    .map(({ value, text }) => ({ value, text }))

/** The first is the usual one; as the preset its code is a number. */
export const presetOf = ([first]: Option[]): Option => ({ ...first!, value: Number(first!.value) })

/** The step that a choice means. */
export const stepAfter = ({ value }: Option, status: unknown) => (same(value, stay) ? status : value)

/** Where a new order can be sent at once; the first is the usual one. */
export const firstSteps = (): Option[] => [
  { value: '2', text: '调度中心' },
  ...(EnableSet('ServiceEnableTest') ? [{ value: '0', text: '修品检测' }] : []),
  ...(EnableSet('ServiceEnableOffer') ? [{ value: '1', text: '服务报价' }] : []),
  { value: '3', text: '工单处理' },
]
