declare module 'virtual:pages' {
  import type { PageLoader } from '@/shell/page'
  const loaders: Record<string, PageLoader>
  export default loaders
}
