/*
 * Opens one decision form for both answers; rejecting adds sendsBack.
 */
import { page } from '@/shell'

export const approval = page(() => import('./DecisionForm.vue'))
export const reject = page(() => import('./DecisionForm.vue'), { sendsBack: true })
