import { allRights } from '@/common/rightNames'

/** What a role can be given, as it is chosen from: by area, then by the records that it is about. */
export interface Area {
  name: string
  codes: string[]
  kinds: { name: string; rights: { code: string; text: string }[] }[]
}

/** "入库单：新建" is the right "新建" to the records "入库单"; other rights stand alone. */
const split = (name: string): [kind: string, text: string] => {
  const at = name.indexOf('：')
  return at < 0 ? ['', name] : [name.slice(0, at), name.slice(at + 1)]
}

/** Areas with the rights whose names hold the text; an area that is itself named so is there whole. */
export function areasOf(text = ''): Area[] {
  return Object.entries(allRights()).flatMap(([name, rights]) => {
    const found = Object.entries(rights).filter(([, right]) => name.includes(text) || right.includes(text))
    const kinds = new Map<string, Area['kinds'][number]>()
    for (const [code, right] of found) {
      const [kind, text] = split(right)
      if (!kinds.has(kind)) kinds.set(kind, { name: kind, rights: [] })
      kinds.get(kind)!.rights.push({ code, text })
    }
    return found.length ? [{ name, codes: found.map(([code]) => code), kinds: [...kinds.values()] }] : []
  })
}

/** Gives all of these codes, or takes them away; what else the role holds stays, also codes that are not offered. */
export const granted = (held: string[], codes: string[], on: boolean) => [
  ...held.filter(code => !codes.includes(code)),
  ...(on ? codes : []),
]
