/*
 * Turns outline lines into the entity of a class tree, whose samples refer to the class above by
 * FatherId.
 */
import { classRights } from '../src/common/rightCodes'
import { entity } from './store'

/** A tree of classes from an outline: "above: below below". */
export function classTree(path: string, label: string, nameTitle: string, outline: string[]) {
  return entity({
    path,
    label,
    tree: true,
    required: { Name: nameTitle },
    refs: { Father: path },
    rights: classRights(path),
    records() {
      // Counted through all lines: "A: B C" and "D" give 1 to 4, with B and C under 1.
      let Id = 0
      return outline.flatMap(line => {
        const [Name, below = ''] = line.split(': ')
        const above = { Id: ++Id, Name, FatherId: '' }
        const children = below.split(' ').filter(Boolean)
        return [above, ...children.map(child => ({ Id: ++Id, Name: child, FatherId: above.Id }))]
      })
    },
  })
}
