/** What a row of a list shows: lines of text, each with a left and a right end. */
export type Tone = 'blue' | 'red' | 'yellow' | 'green' | 'brown' | 'grey' | 'teal'

export interface StyledPiece {
  t: unknown
  color?: Tone
  /** white text on a plate of this colour */
  badge?: Tone
  bold?: true
  /** a telephone number that a tap dials */
  dial?: true
}

/** Nothing is shown for null, an empty text or false. */
export type Piece = string | number | null | undefined | false | StyledPiece
export type Line = [left: Piece | Piece[], right?: Piece | Piece[]] | false | null | undefined

export interface Card {
  /** address of the picture; an empty one keeps its place, without the field there is none */
  pic?: string | null
  lines: Line[]
}

/** A telephone number; what is too short for one is not dialled. */
export const telephone = (number: unknown): Piece => {
  const t = String(number ?? '')
  return t.length < 3 ? { t, color: 'blue' } : { t, dial: true }
}

/** A value with its label, and what a tap on it opens. */
export type ValueRow = [label: string, value: unknown, open?: () => void]
