import { existsSync, readFileSync, readdirSync } from 'node:fs'
import { join, relative, sep } from 'node:path'
import type { Plugin } from 'vite'

const id = 'virtual:pages'

/** Pages that exist: a `.vue` file, or an `export const name` of a folder's `pages.ts`. */
function findPages(root: string) {
  const found: string[] = []
  const visit = (folder: string) => {
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
      const file = join(folder, entry.name)
      if (entry.isDirectory()) visit(file)
      const at = 'pages/' + relative(root, folder).split(sep).join('/')
      if (/^[a-z]\w*\.vue$/.test(entry.name))
        found.push(`${JSON.stringify(`${at}/${entry.name.slice(0, -4)}`)}: () => import(${JSON.stringify(file)})`)
      if (entry.name === 'pages.ts')
        for (const [, name] of readFileSync(file, 'utf8').matchAll(/^export const ([a-z]\w*) = /gm))
          found.push(
            `${JSON.stringify(`${at}/${name}`)}: () => import(${JSON.stringify(file)}).then(m => m[${JSON.stringify(name)}])`,
          )
    }
  }
  if (existsSync(root)) visit(root)
  return found
}

/** Gives the shell a loader for each page that is built; a component of a page starts with a capital letter. */
export function pages(): Plugin {
  let root = ''
  return {
    name: 'ombrelay-pages',
    configResolved: config => void (root = join(config.root, 'src/pages')),
    resolveId: source => (source === id ? '\0' + id : undefined),
    load: source => (source === '\0' + id ? `export default {\n${findPages(root).join(',\n')}\n}` : undefined),
    configureServer(server) {
      const refresh = (file: string) => {
        if (!file.startsWith(root)) return
        const module = server.moduleGraph.getModuleById('\0' + id)
        if (module) server.moduleGraph.invalidateModule(module)
      }
      server.watcher.on('add', refresh).on('unlink', refresh).on('change', file => file.endsWith('pages.ts') && refresh(file))
    },
  }
}
