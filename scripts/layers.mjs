// The lint rule behind "each folder knows only those above it".
import { dirname, join, relative, resolve, sep } from 'node:path'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
const layers = ['platform', 'shell', 'common', 'components', 'frames', 'pages', 'app']

/** "src/pages/sells/plan/kind.ts" as a list of names. */
const namesOf = file => relative(root, file).split(sep)

/** The file that an import names; nothing for a package. */
function locate(source, from) {
  if (source.startsWith('@/')) return join(root, 'src', source.slice(2))
  if (source.startsWith('.')) return resolve(dirname(from), source)
}

/** Why a file of `src/` may not import the other one; nothing when it may. */
function objection([, layer, area, ...below], [top, otherLayer, otherArea]) {
  if (top === 'backend') return 'The app knows nothing of the development back end.'
  if (top !== 'src') return
  if (layers.indexOf(otherLayer) > layers.indexOf(layer)) return `${layer}/ knows nothing of ${otherLayer}/.`
  if (layer === 'pages' && otherLayer === 'pages' && below.length && area !== otherArea)
    return `What pages/${area} shares with pages/${otherArea} belongs in frames/.`
}

/** @type {import('eslint').Rule.RuleModule} */
export default {
  meta: { type: 'problem', schema: [] },
  create(context) {
    function check({ source }) {
      // of `./${name}.vue` the beginning says where it leads
      const written = source?.value ?? source?.quasis?.[0].value.cooked
      const file = written && locate(written, context.filename)
      const message = file && objection(namesOf(context.filename), namesOf(file))
      if (message) context.report({ node: source, message })
    }
    return { 'ImportDeclaration, ImportExpression, ExportNamedDeclaration, ExportAllDeclaration': check }
  },
}
