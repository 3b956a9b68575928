import { existsSync, readFileSync, readdirSync } from 'node:fs'
import { join, relative, sep } from 'node:path'
import type { Plugin } from 'vite'

const id = 'virtual:pages'
const rest = 'virtual:pages/rest'

/** Part of the app's first chunk: `main.ts` hands it to the shell. */
const atHand = 'pages/index/index'
/** Other pages that a cold start shows. The loaders of all the rest are fetched behind them. */
const first = ['pages/index/beforeabout', 'pages/tabbar/staging/staging']

/** Pages that exist, each with its loader: a `.vue` file, or an `export const name` of a folder's `pages.ts`. */
function findPages(root: string) {
  const found = new Map<string, string>()
  const visit = (folder: string) => {
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
      const file = join(folder, entry.name)
      if (entry.isDirectory()) visit(file)
      const at = 'pages/' + relative(root, folder).split(sep).join('/')
      if (/^[a-z]\w*\.vue$/.test(entry.name))
        found.set(`${at}/${entry.name.slice(0, -4)}`, `() => import(${JSON.stringify(file)})`)
      if (entry.name === 'pages.ts')
        for (const [, name] of readFileSync(file, 'utf8').matchAll(/^export const ([a-z]\w*) = /gm))
          found.set(`${at}/${name}`, `() => import(${JSON.stringify(file)}).then(m => m[${JSON.stringify(name)}])`)
    }
  }
  if (existsSync(root)) visit(root)
  return found
}

const table = (pages: Map<string, string>, wanted: (path: string) => boolean) =>
  `{\n${[...pages].flatMap(([path, loader]) => (wanted(path) ? `${JSON.stringify(path)}: ${loader}` : [])).join(',\n')}\n}`

/** Names by folder, which is much shorter than whole paths. */
function namesOf(pages: Map<string, string>) {
  const names: Record<string, string> = {}
  for (const path of pages.keys()) {
    const end = path.lastIndexOf('/') + 1
    const folder = path.slice(0, end)
    names[folder] = (names[folder] ? names[folder] + ' ' : '') + path.slice(end)
  }
  return JSON.stringify(names)
}

/** Gives the shell a loader for each page that is built; a component of a page starts with a capital letter. */
export function pages(): Plugin {
  let root = ''
  return {
    name: 'ombrelay-pages',
    configResolved: config => void (root = join(config.root, 'src/pages')),
    resolveId: source => (source === id || source === rest ? '\0' + source : undefined),
    load(source) {
      if (source === '\0' + rest)
        return `export default ${table(findPages(root), path => path !== atHand && !first.includes(path))}`
      if (source !== '\0' + id) return
      const found = findPages(root)
      return `
        const first = ${table(found, path => first.includes(path))}
        const names = ${namesOf(found)}
        export const built = new Set(Object.keys(names).flatMap(folder => names[folder].split(' ').map(name => folder + name)))
        export const loadRest = () => import(${JSON.stringify(rest)})
        export const load = path => first[path]?.() ?? loadRest().then(rest => rest.default[path]())`
    },
    configureServer(server) {
      const refresh = (file: string) => {
        if (!file.startsWith(root)) return
        for (const name of [id, rest]) {
          const module = server.moduleGraph.getModuleById('\0' + name)
          if (module) server.moduleGraph.invalidateModule(module)
        }
      }
      server.watcher
        .on('add', refresh)
        .on('unlink', refresh)
        .on('change', file => file.endsWith('pages.ts') && refresh(file))
    },
  }
}
