import type { CDPSession, Page } from '@playwright/test'

/** Makes the page a phone four times slower than this machine, on a weak mobile network. */
export async function slowPhone(page: Page): Promise<CDPSession> {
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await phone.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: (1.6 * 1024 * 1024) / 8,
    uploadThroughput: (0.75 * 1024 * 1024) / 8,
  })
  return phone
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!

/** What `measure` gives in seven rounds. */
export async function rounds<Result>(measure: () => Promise<Result>) {
  const results: Result[] = []
  while (results.length < 7) results.push(await measure())
  return results
}

/**
 * Taps, and resolves when the first frame in which `shown` stands has been drawn: with the time from the tap,
 * or, given `answer`, from the end of the last request whose address contains it.
 */
export const tapUntil = (page: Page, tap: string, shown: string, answer?: string) =>
  page
    .locator(tap)
    .first()
    .evaluate(
      async (button: HTMLElement, { shown, answer }) => {
        performance.clearResourceTimings()
        const tapped = performance.now()
        button.click()
        do await new Promise(requestAnimationFrame)
        while (!document.querySelector(shown))
        // a message is the first thing to be handled after the frame's style, layout and paint
        const { port1, port2 } = new MessageChannel()
        await new Promise(done => {
          port1.onmessage = done
          port2.postMessage('')
        })
        const requests = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
        const start = answer ? requests.findLast(({ name }) => name.includes(answer))!.responseEnd : tapped
        return performance.now() - start
      },
      { shown, answer },
    )
