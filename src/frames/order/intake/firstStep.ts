import type { Option, Rec } from '@/common/types'
import { idsOf, type Person } from '../people'

/** What a new order is told beside its own fields: where it goes, and who does what there. */
export interface FirstStep {
  /** the status of its first step */
  ProcedureValue: string
  /** what happens in 工单处理 */
  DoStyle: '' | '内部派工' | '完工关闭'
  TecList: Person[]
  CollaboratorList: Person[]
  operators: Rec
  TroubleReasonName: string
  TakeSteps: string
}

export const noFirstStep = (): FirstStep => ({
  ProcedureValue: '2',
  DoStyle: '',
  TecList: [],
  CollaboratorList: [],
  operators: {},
  TroubleReasonName: '',
  TakeSteps: '',
})

export const doStyleList: Option[] = [
  { value: '', text: '\u00a0\u00a0\u00a0' },
  { value: '内部派工', text: '内部派工' },
  { value: '完工关闭', text: '完工关闭' },
]

export const operatorOf = (step: string) => (({ 0: 'TestOperator', 1: 'OfferOperator' }) as const)[step]
/** What is done in 工单处理; choices made before another step was chosen don't count. */
export const shownStyle = ({ ProcedureValue, DoStyle }: FirstStep) => (ProcedureValue === '3' ? DoStyle : '')

/** The fields that a new order is sent with, only those of the step that shows. */
export function firstStepFields(first: FirstStep): Rec {
  const { ProcedureValue: NextProcedure, TecList, CollaboratorList, operators, TroubleReasonName, TakeSteps } = first
  const operator = operatorOf(NextProcedure)
  if (operator) {
    const [id, name] = [`${operator}Id`, `${operator}Name`] as const
    return { NextStepDo: { NextProcedure }, [id]: operators[id] ?? '', [name]: operators[name] ?? '' }
  }
  const DispatchMode = shownStyle(first)
  if (!DispatchMode) return { NextStepDo: { NextProcedure } }
  const people = { TecMemberIds: idsOf(TecList), CollaboratorIds: idsOf(CollaboratorList) }
  const done = DispatchMode === '完工关闭' ? { TakeSteps, TroubleReasonName } : {}
  return { NextStepDo: { NextProcedure, DispatchMode, ...people, ...done }, ...done }
}

/** What is missing before the order can take its first step. */
export function firstStepProblem(first: FirstStep) {
  if (shownStyle(first) && !first.TecList.length) return '主负责人不能为空！'
}
