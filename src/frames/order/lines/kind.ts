import type { Guarded } from '../../types'
import type { OrderKind } from '../types'
import type { LineKind } from './types'

export const apiOf = (kind: OrderKind, of: LineKind) => kind.api + of.path

export const guarded = (kind: OrderKind, of: LineKind): Guarded & { rights: Record<string, string> } => {
  const code = (end: string) => `${kind.right}${of.right}_${end}`
  return { rights: { create: code('tj'), modify: code('xg'), del: code('sc') }, barred: of.barred }
}
