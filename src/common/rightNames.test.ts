/*
 * Searches the source texts for quoted right codes and checks that `allRights` offers each one, so
 * that no page asks for a right that a role cannot be given.
 */
import { expect, test } from 'vitest'
import { rightCodes } from './rightCodes'
import { allRights } from './rightNames'

const sources = import.meta.glob<string>(['/src/**/*.{ts,vue}', '!/src/**/*.test.ts', '!/src/common/rightCodes.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

test('a role can be given every right that the app asks for', () => {
  const offered = new Set(Object.values(allRights()).flatMap(Object.keys))
  const asked = Object.entries(sources).flatMap(([file, text]) =>
    [...text.matchAll(/'((?:fw|az|kh|ck|cg|xs|sh|fh|jc|cw|oa|xt|sj)(?:_[a-z0-9]+)+)'/g)].map(([, code]) => ({
      code,
      file,
    })),
  )
  // The scan skips rightCodes.ts, so its codes are added from the object, with the kind in place
  // of the file.
  for (const [file, codes] of Object.entries(rightCodes))
    asked.push(...Object.values(codes).map(code => ({ code, file })))
  expect(asked.length).toBeGreaterThan(0)
  expect(asked.filter(({ code }) => !offered.has(code))).toEqual([])
})
