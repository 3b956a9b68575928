declare module 'virtual:pages' {
  import type { PageLoader } from '@/shell/page'
  export const load: (path: string) => ReturnType<PageLoader>
  /** fetches what `load` needs for pages that do not belong to a cold start */
  export const loadRest: () => Promise<unknown>
}
