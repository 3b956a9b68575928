/*
 * Drives usePaging against small fake back ends and checks which rows are held, which pages were
 * asked and in what state paging stops. The table cases share one loop: start the list, change it
 * at most once before the first call of next, then go on until paging no longer waits. The other
 * tests shape the answers themselves where one must fail, repeat or come late.
 */
import { describe, expect, it } from 'vitest'
import type { PagedResult, Rec } from '@/common/types'
import { usePaging } from './usePaging'

const numbered = (count: number): Rec[] => Array.from({ length: count }, (_, i) => ({ Gid: 'g' + (i + 1) }))
const names = (rows: Rec[]) => rows.map(row => row.Gid ?? row.Id ?? row.Name).join(' ')

/** A back end with a list that can change between two pages. */
function server(list: Rec[], size = 3) {
  const asked: number[] = []
  const ask = async (index: number): Promise<PagedResult | undefined> => {
    asked.push(index)
    // The page is cut from the list as it stands at the request. Rows go out as copies, so paging
    // can match them by key but not by identity.
    return {
      Collection: list.slice((index - 1) * size, index * size).map(row => ({ ...row })),
      TotalCount: list.length,
    }
  }
  return { list, asked, ask, paging: usePaging(size, index => ask(index)) }
}

describe('paging', () => {
  const cases: {
    it: string
    count: number
    between?: (s: ReturnType<typeof server>) => void
    rows: string
    asked: number[]
  }[] = [
    { it: 'stops after exactly one full page', count: 3, rows: 'g1 g2 g3', asked: [1] },
    { it: 'asks nothing more of an empty list', count: 0, rows: '', asked: [1] },
    { it: 'goes on to the end', count: 7, rows: 'g1 g2 g3 g4 g5 g6 g7', asked: [1, 2, 3] },
    {
      it: 'misses no row when one has left',
      count: 7,
      // One of three held rows is gone, so floor((1 * 3 - 1) / 3) + 1 asks page 1 again. It now
      // holds g2 g3 g4, and g4 would be lost if page 2 came next.
      between: s => {
        s.list.splice(0, 1)
        s.paging.rows.value.splice(0, 1)
      },
      rows: 'g2 g3 g4 g5 g6 g7',
      asked: [1, 1, 2],
    },
    {
      it: 'shows a row once when newer ones push it on to the next page',
      count: 5,
      // Page 2 now starts with g3, which is already held and left out. The total of 6 exceeds the
      // 5 rows held, so only the empty page 3 ends the list.
      between: s => {
        if (s.list.length === 5) s.list.unshift({ Gid: 'new' })
      },
      rows: 'g1 g2 g3 g4 g5',
      asked: [1, 2, 3],
    },
    {
      it: 'goes on when a whole page is known',
      count: 7,
      // Page 2 now repeats g1 g2 g3, so the same call of next goes straight on to page 3.
      between: s => {
        if (s.list.length === 7) s.list.unshift({ Gid: 'a' }, { Gid: 'b' }, { Gid: 'c' })
      },
      rows: 'g1 g2 g3 g4 g5 g6 g7',
      asked: [1, 2, 3, 4, 5],
    },
  ]
  it.each(cases)('$it', async ({ count, between, rows, asked }) => {
    const s = server(numbered(count))
    await s.paging.start()
    // The bound of 9 makes a list that never ends fail the checks below instead of hanging the
    // run.
    for (let i = 0; i < 9 && s.paging.state.value === 'waiting'; i++) {
      if (!i) between?.(s)
      await s.paging.next()
    }
    expect(names(s.paging.rows.value)).toBe(rows)
    expect(s.asked).toEqual(asked)
    expect(s.paging.state.value).toBe('end')
  })

  it('compares by Id without a Gid and never skips rows without either', async () => {
    // Page 1 gives two rows, as the second Id 1 is a duplicate. Page 2 gives three: an Id of 0
    // counts as no key, so that row is kept like those with a Name alone.
    const s = server([{ Id: 1 }, { Id: 1 }, { Name: 'x' }, { Name: 'x' }, { Id: 2 }, { Id: 0, Name: 'y' }])
    await s.paging.start()
    await s.paging.next()
    expect(s.paging.rows.value).toHaveLength(5)
  })

  it('gives up on a back end that sends one page for ever', async () => {
    const paging = usePaging(3, async () => ({ Collection: numbered(3), TotalCount: 8 }))
    await paging.start()
    // Pages 2 and 3 bring nothing new; after page 3 the 9 rows asked for cover the total of 8,
    // which ends the search.
    await paging.next()
    expect([paging.state.value, paging.rows.value.length]).toEqual(['end', 3])
  })

  it('drops the answers of older queries, in whatever order they come', async () => {
    const answers: ((rows: Rec[] | undefined) => void)[] = []
    const paging = usePaging(
      3,
      () =>
        new Promise<PagedResult | undefined>(resolve =>
          answers.push(rows => resolve(rows && { Collection: rows, TotalCount: rows.length })),
        ),
    )
    const runs = [paging.start(), paging.start(), paging.start()]
    // The newest query is answered first. The later answers must neither replace its row nor,
    // being undefined, turn the state to failed.
    answers[2]!([{ Gid: 'c' }])
    answers[0]!([{ Gid: 'a' }])
    answers[1]!(undefined)
    await Promise.all(runs)
    expect([names(paging.rows.value), paging.state.value]).toEqual(['c', 'end'])
  })

  it('does not bring back a row that was deleted while the answer was on its way', async () => {
    const s = server(numbered(5))
    await s.paging.start()
    const stale = s.ask(1)
    const paging = usePaging(3, () => stale)
    paging.rows.value = numbered(3)
    // The keys held are noted before start first waits, so g2, removed below, is known as a row
    // that left meanwhile.
    const refreshed = paging.start({ keep: true })
    paging.rows.value.splice(1, 1)
    await refreshed
    expect(names(paging.rows.value)).toBe('g1 g3')
  })

  it('keeps its rows when a page fails, and asks that page again', async () => {
    const s = server(numbered(5))
    let works = true
    const paging = usePaging(3, async index => (works ? s.ask(index) : undefined))
    await paging.start()
    works = false
    await paging.next()
    expect([names(paging.rows.value), paging.state.value]).toEqual(['g1 g2 g3', 'failed'])
    // In the failed state next does nothing; only retry asks again.
    await paging.next()
    works = true
    await paging.retry()
    expect(names(paging.rows.value)).toBe('g1 g2 g3 g4 g5')
    works = false
    await paging.start({ keep: true })
    expect(names(paging.rows.value)).toBe('g1 g2 g3 g4 g5')
    works = true
    s.list.unshift({ Gid: 'new' })
    // The failed refresh is still pending, so retry asks page 1 and replaces all five rows instead
    // of adding to them.
    await paging.retry()
    expect(names(paging.rows.value)).toBe('new g1 g2')
  })
})

it('brings every row when those that were read stay in sight and leave the back end’s list', async () => {
  const { list, ask } = server(numbered(8))
  const { rows, state, start, next } = usePaging(3, ask, row => !row.IsRead)
  await start()
  // Two rows are read, so one of three still counts and page 1 is asked again, now g3 g4 g5.
  // Counting all the rows in sight would skip g4 and g5.
  for (const row of rows.value.slice(0, 2)) row.IsRead = true
  list.splice(0, 2)
  while (state.value === 'waiting') await next()
  expect(names(rows.value)).toBe('g1 g2 g3 g4 g5 g6 g7 g8')
})
