/*
 * Plays the server for the share sheet and decides when each link arrives, so that answers can
 * overtake one another. The stub for fetch returns the template list at once and parks other
 * requests in one list, in the order they were made. That list runs on across both mounts: the
 * first sheet makes requests 0 and 1, the second makes request 2.
 */
import { expect, test, vi } from 'vitest'
import { createApp, h, ref } from 'vue'
import { outside } from '@/platform/outside'
import type { Opening } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'
import ShareLink from './ShareLink.vue'

// a toast would come when the page of this test is gone
vi.mock('@/common/utils/feedback')

const asked: { body: Record<string, unknown>; answer(Data: string): void }[] = []
vi.stubGlobal('fetch', (address: string, { body }: RequestInit) => {
  const answer = (Data: unknown) => ({ status: 200, json: async () => ({ IsError: false, Data }) })
  if (/GetTmpList/i.test(address)) return Promise.resolve(answer([{ Id: 5, TmpName: '标准模板' }]))
  return new Promise(resolve => asked.push({ body: JSON.parse(body as string), answer: Data => resolve(answer(Data)) }))
})

/**
 * Both mounts are given this same object, so they count as two sheets of one page.
 */
const page = { popups: [], isTop: ref(true), isHeld: ref(false) } as unknown as Opening
const target = {
  TargetEntityType: 'sell',
  TargetEntityGid: 'g',
  TargetEntityId: 1,
  TargetBillId: 'XS1',
  targetType: '销售单',
}

async function share() {
  const sheet = ref()
  const app = createApp(() => h(ShareLink, { ...target, ref: sheet }))
  app.provide(pageKey, page)
  app.mount(document.body.appendChild(document.createElement('div')))
  // Counted before opening, so that the wait below ends with the request of this sheet and not
  // with an earlier one.
  const links = asked.length
  sheet.value.open()
  await vi.waitUntil(() => asked.length > links, 10_000)
  return app
}
const shows = (text: string) => vi.waitUntil(() => document.body.textContent!.includes(text), 10_000)

test('the link belongs to the latest choice, and the access code to all that the page shares', async () => {
  const copy = vi.spyOn(outside, 'copy').mockResolvedValue(undefined)
  const app = await share()
  document.querySelector<HTMLElement>('[role="switch"]')!.click()
  await vi.waitUntil(() => asked.length === 2, 10_000)
  const code = asked[1]!.body.accessCode
  // The first request went out before the switch was turned on and has no code. Afterwards it is
  // four digits from 1000 to 9999, without a leading zero.
  expect([asked[0]!.body.accessCode, String(code)]).toEqual([null, expect.stringMatching(/^[1-9]\d{3}$/)])
  asked[1]!.answer('https://s/new')
  await shows('https://s/new')
  asked[0]!.answer('https://s/old')
  // Gives the late answer time to be handled. Without this pause the copy could happen before the
  // old link had a chance to replace the new one.
  await new Promise(resolve => setTimeout(resolve))
  ;[...document.querySelectorAll('button')].find(button => button.textContent === '一键复制')!.click()
  expect(copy).toHaveBeenCalledWith(`访问链接：https://s/new 访问码：${code}`)

  app.unmount()
  await share()
  // A freshly mounted sheet sends the code of the previous one, and the Id 5 of the template from
  // the stub.
  expect(asked[2]!.body).toMatchObject({ accessCode: code, ShareTmpId: 5, targetBillId: 'XS1' })
})
