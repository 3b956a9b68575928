/** What a row of a list shows: lines of text, each with a left and a right end. */
export type Tone = 'blue' | 'red' | 'yellow' | 'green' | 'brown' | 'grey' | 'teal'

export interface StyledPiece {
  t: unknown
  color?: Tone
  /** white text on a plate of this colour */
  badge?: Tone
  bold?: true
  /** stands in a sentence, without blanks around it */
  inText?: true
  /** goes to the next line as a whole */
  whole?: true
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

/** Puts a row's text together from fields of a record; one without a value leaves nothing: text`编号：${r.No}`. */
export const text = (words: TemplateStringsArray, ...values: unknown[]) =>
  words.map((word, at) => word + (values[at] ?? '')).join('')

/** A telephone number; one with fewer than `least` characters is not dialled. */
export const telephone = (number: unknown, least = 1): Piece => {
  const t = String(number ?? '')
  return t.length < least ? { t, color: 'blue' } : { t, dial: true }
}

/** On the rows of orders and customers, a tap on fewer characters opens the row. */
export const shortestNumber = 3

/** A value with its label, and what a tap on it opens. */
export type ValueRow = [label: string, value: unknown, open?: () => void]
