/*
 * While the app is built, puts a script at the start of the page's head. In the browser it adds
 * preload links for the workbench chunk, the chunks it imports directly and its styles, but only
 * when localStorage holds a token.
 */
import type { Plugin } from 'vite'

/** Who is signed in goes straight to the workbench: its code comes beside the app's first chunk, not after it. */
export const workbenchAhead = (): Plugin => ({
  name: 'ombrelay-workbench-ahead',
  transformIndexHtml: {
    order: 'post',
    // The development server passes no bundle; then no chunk is found and the page stays
    // unchanged.
    handler(_, { bundle = {} }) {
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
      const workbench = chunks.find(chunk => chunk.name === 'workbench')
      if (!workbench) return
      const needed = chunks.filter(chunk => workbench.imports.includes(chunk.fileName) && !chunk.isEntry)
      const files = [workbench, ...needed].map(chunk => chunk.fileName)
      files.push(...(workbench.viteMetadata?.importedCss ?? []))
      const links = files.map(file => ({
        ...(file.endsWith('.js') ? { rel: 'modulepreload' } : { rel: 'preload', as: 'style' }),
        href: '/' + file,
        crossOrigin: '',
      }))
      // Object.assign sets properties, not attributes, hence the capital in crossOrigin.
      const script = `if (localStorage.token) for (const link of ${JSON.stringify(links)}) document.head.append(Object.assign(document.createElement('link'), link))`
      return [{ tag: 'script', children: script, injectTo: 'head-prepend' }]
    },
  },
})
