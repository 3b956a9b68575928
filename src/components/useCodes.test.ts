/*
 * Checks the queue in which `useCodes` looks codes up, entered by typing, by camera and by
 * hardware scanner. The `find` given to it notes the code and stays pending until the test calls
 * `end`, so a test decides when and how a look-up finishes. Both scanner functions are mocks,
 * whose last call yields the callback that `useCodes` handed them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { scanBarCode } from '@/common/utils'
import { useScans } from '@/shell'
import { useCodes } from './useCodes'

vi.mock('@/shell/useScans', () => ({ useScans: vi.fn() }))
vi.mock('@/common/utils/device', () => ({ scanBarCode: vi.fn() }))

let bar: ReturnType<typeof useCodes>
let sought: string[]
/** Ends the look-up that is under way. */
let end: (isFound: boolean) => void
/**
 * A timer fires after the pending promise callbacks, so the queue has moved on by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

beforeEach(() => {
  sought = []
  const find = (code: string) => {
    sought.push(code)
    return new Promise<boolean>(resolve => (end = resolve))
  }
  const setup = () => {
    bar = useCodes(find)
    return () => null
  }
  // Mounting gives `useCodes` the component scope that its `inject` and `onScopeDispose` calls
  // need.
  createApp({ setup }).mount(document.createElement('div'))
})

const roads = {
  typed(code: string) {
    bar.text.value = code
    bar.enterTyped()
  },
  camera(code: string) {
    bar.scan()
    vi.mocked(scanBarCode).mock.lastCall![1](code)
  },
  hardware: (code: string) => vi.mocked(useScans).mock.lastCall![0](code),
}

test.each(Object.entries(roads))('%s: blank codes do nothing, others wait their turn', async (_, enter) => {
  for (const code of ['', ' \n', '&nbsp;', ' A ', 'B']) enter(code)
  await settled()
  expect(sought).toEqual(['A'])
  expect(bar.progress.value).toBe('正在查找 2 个...')
  end(true)
  await settled()
  expect(sought).toEqual(['A', 'B'])
  end(true)
  await settled()
  expect([bar.text.value, bar.progress.value]).toEqual(['', ''])
})

// When A fails, the text is B, which still waits, so A is put back; B's hit then leaves the text
// alone because it no longer reads B.
test.each(Object.entries(roads))('%s: a code without a hit stays, also when the next one hits', async (_, enter) => {
  enter('A')
  enter('B')
  for (const isFound of [false, true]) {
    await settled()
    end(isFound)
  }
  await settled()
  expect(bar.text.value).toBe('A')
})

// Typing drops a code that is still waiting, while the scanners queue it again as a second piece.
test.each([
  ['typed', ['A']],
  ['camera', ['A', 'A']],
  ['hardware', ['A', 'A']],
] as const)('%s: the same code twice is sought as %j', async (road, codes) => {
  roads[road]('A')
  roads[road]('A')
  await settled()
  end(true)
  await settled()
  expect(sought).toEqual(codes)
})
