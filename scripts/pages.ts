import { existsSync, readFileSync, readdirSync } from 'node:fs'
import { join, relative, sep } from 'node:path'
import type { Plugin } from 'vite'
import { pageMap } from '../src/shell/pageMap.ts'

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
        for (const [, name] of readFileSync(file, 'utf8').matchAll(/^export const ([a-z]\w*)\b/gm))
          found.set(`${at}/${name}`, `() => import(${JSON.stringify(file)}).then(m => m[${JSON.stringify(name)}])`)
    }
  }
  if (existsSync(root)) visit(root)
  return found
}

const table = (pages: Map<string, string>, wanted: (path: string) => boolean) =>
  `{\n${[...pages].flatMap(([path, loader]) => (wanted(path) ? `${JSON.stringify(path)}: ${loader}` : [])).join(',\n')}\n}`

/** Where the page map and the files disagree. */
function differences(found: Map<string, string>) {
  return [
    ...[...pageMap.keys()].filter(path => !found.has(path)).map(path => `${path} is in the page map, but has no file`),
    ...[...found.keys()].filter(path => !pageMap.has(path)).map(path => `${path} is missing from the page map`),
  ]
}

/** Gives the shell a loader for each page; a component of a page starts with a capital letter. */
export function pages(): Plugin {
  let root = ''
  return {
    name: 'ombrelay-pages',
    configResolved(config) {
      root = join(config.root, 'src/pages')
    },
    buildStart() {
      if (this.environment.mode !== 'build') return
      const faults = differences(findPages(root))
      if (faults.length) this.error(faults.join('\n'))
    },
    resolveId: source => (source === id || source === rest ? '\0' + source : undefined),
    load(source) {
      if (source === '\0' + rest)
        return `export default ${table(findPages(root), path => path !== atHand && !first.includes(path))}`
      if (source !== '\0' + id) return
      return `
        const first = ${table(findPages(root), path => first.includes(path))}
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
