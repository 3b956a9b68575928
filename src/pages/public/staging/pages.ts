import { page } from '@/shell'

/** The same under the name that older entries use. */
export const newscan = page(() => import('./scan.vue'))
