import { page } from '@/shell'

/** The scan page as the apps tab opens it. */
export const newscan = page(() => import('./scan.vue'))
