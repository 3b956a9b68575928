/*
 * Makes the pages for single steps on a service order, each bound to the same `kind`. Steps with a
 * component of their own load it through a dynamic import; the others share `textStep` and differ
 * in the definition they pass.
 */
import { service as kind } from '@/frames/order/kinds'
import { cancelling, qualityDecision, serviceProgress, textStep } from '@/frames/order/textSteps'
import { page } from '@/shell'

export const dispatch = page(() => import('@/frames/order/DispatchStep.vue'), { kind })
export const faultattach = page(() => import('@/frames/order/OrderFiles.vue'), { kind })
export const transfer = page(() => import('@/frames/order/TransferStep.vue'), { kind })
export const reject = page(() => import('@/frames/order/OrderRejectTemplate.vue'), { kind })
export const cancel = textStep(kind, cancelling)
export const rejectorpass = textStep(kind, qualityDecision)
export const modifyprogress = textStep(kind, serviceProgress)
