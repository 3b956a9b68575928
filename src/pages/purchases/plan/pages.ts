import { documentListPage } from '@/frames/document/list'
import { purchasePlan } from './kind'

export const index = documentListPage(purchasePlan)
