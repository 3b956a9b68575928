/*
 * Checks that what `Change` writes reaches the matching handler of `onChange`, with all three
 * handlers reporting into one variable.
 */
import { expect, test } from 'vitest'
import { Change, onChange } from './answers'

const order = { Gid: 'g1', CurStatus: 3 }

// `{ Id: 0, Count: 1 }` has neither a Gid nor an Id above zero, so `recordIn` drops it.
test.each([
  ['a record', Change.to(order), order],
  ['a list of records', Change.to([order]), order],
  ['true', Change.to(true), 'stale'],
  ['null', Change.to(null), 'stale'],
  ['an empty list', Change.to([]), 'stale'],
  ['a record without a key', Change.to({ Id: 0, Count: 1 }), 'stale'],
  ['a deletion', Change.gone('g1'), 'g1'],
  ['nothing', [null, null], undefined],
] as const)('the opener makes sense of %s', (_, answer, expected) => {
  let heard: unknown
  function hear(what: unknown) {
    heard = what
  }
  onChange({ changed: hear, gone: hear, stale: () => hear('stale') })(answer[0], answer[1])
  expect(heard).toEqual(expected)
})
