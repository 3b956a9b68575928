/*
 * Gives installation orders their step pages: three load a shared component on demand, three are
 * text steps that differ in their descriptor. `install` is renamed so that `{ kind }` passes it.
 */
import { install as kind } from '@/frames/order/kinds'
import { cancelling, installProgress, remark, textStep } from '@/frames/order/textSteps'
import { page } from '@/shell'

export const faultattach = page(() => import('@/frames/order/OrderFiles.vue'), { kind })
export const transfer = page(() => import('@/frames/order/TransferStep.vue'), { kind })
export const reject = page(() => import('@/frames/order/OrderRejectTemplate.vue'), { kind })
export const cancel = textStep(kind, cancelling)
export const progress = textStep(kind, installProgress)
export const modifyremark = textStep(kind, remark)
