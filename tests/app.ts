import { test as base, expect, type Locator, type Page } from '@playwright/test'
import { startBackend } from '../backend/server'

type Server = Awaited<ReturnType<typeof startBackend>>

/** Where a walk looks for something: a page, a sheet, a row. */
export type Place = Locator

interface Recorded {
  path: string
  method: string
  params: Record<string, any>
  refused?: string
}

const withPath = (path: string) => (url: URL) => url.pathname.toLowerCase().includes(path.toLowerCase())

/** The app as a phone user has it, with a back end of its own. */
export class App {
  constructor(
    readonly page: Page,
    readonly server: Server,
  ) {}

  dev = async (path: string, body: object = {}) => {
    const answer = await fetch(`${this.server.url}/api/dev/${path}`, { method: 'POST', body: JSON.stringify(body) })
    return (await answer.json()).Data
  }

  /** The sample company has every step; after this, finished work is settled and the customer called, with none between. */
  withoutWorkshop = () =>
    this.dev('set', {
      settings: {
        ServiceEnableTest: false,
        ServiceEnableOffer: false,
        ServiceEnableQuality: false,
        ServiceEnablePickup: false,
      },
    })

  /** Signs a sample user in without the login page and opens a target on top of the workbench. */
  async open(target = '', user = 'admin') {
    const { Token, User } = await this.dev(`session?user=${user}`)
    await this.page.addInitScript(
      ([Token, User, user]) => {
        if (location.protocol === 'about:' || localStorage.getItem('token')) return
        localStorage.setItem('device.privacyConsent', '1')
        localStorage.setItem('username', user!)
        localStorage.setItem('user', User!)
        localStorage.setItem('token', Token!)
        localStorage.setItem('islogin', '1')
      },
      [Token, JSON.stringify(User), user],
    )
    await this.page.goto(`${this.server.url}/${target && '#/' + target.replace(/^\//, '')}`)
    await expect(this.top(target ? target.replace(/^\//, '').split('?')[0] : undefined)).toBeVisible()
  }

  /** The page in front; with a path, only that page. */
  top = (path?: string): Locator => this.page.locator(`[data-page${path ? `="${path}"` : ''}][data-top]`)

  /** The page has drawn what it made of the last answer: only then can a test say that something does not show. */
  settled = () =>
    this.page.evaluate(
      () => new Promise(done => setTimeout(() => requestAnimationFrame(() => requestAnimationFrame(done)))),
    )

  /** What the client has sent, newest last. */
  sent = (path: string): Promise<Recorded[]> => this.dev(`log?path=${path}`)

  /** The next `times` requests whose path contains `path` go wrong. */
  fail = (path: string, kind: 'delay' | 'error' | 'garbage' | 'drop', more: object = {}) =>
    this.dev('faults', { path, kind, ...more })

  /** Requests whose path contains `path` stay under way until the returned function is called. */
  async hold(path: string) {
    let release = () => {}
    const released = new Promise<void>(resolve => (release = resolve))
    await this.page.route(withPath(path), route => released.then(() => route.fallback()))
    return release
  }

  /** Requests whose path contains `path` succeed with just this `Data`, and never reach the back end. */
  reply = (path: string, Data: unknown) =>
    this.page.route(withPath(path), route => route.fulfill({ json: { IsError: false, Data } }))

  /** What the back end answers the manager at this moment: `stored('goods/get', { gid })`. */
  async stored<T = any>(path: string, query: Record<string, string | number> = {}): Promise<T> {
    const { Token } = await this.dev('session?user=admin')
    const search = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)]))
    const answer = await fetch(`${this.server.url}/api/${path}?${search}`, {
      headers: { Authorization: `OAuth ${Token}` },
    })
    return (await answer.json()).Data
  }

  /** Taps a button of the newest dialog or sheet. */
  agree = (button = '确定') =>
    this.page.getByRole('dialog').last().getByRole('button', { name: button, exact: true }).click()

  /** The first row with this text in the list `path`, which is in front. */
  row = (path: string, text: string) => this.top(path).getByRole('article').filter({ hasText: text }).first()

  /** Taps a row near its corner: a telephone number in its middle would dial. */
  tapRow = (path: string, text: string) =>
    this.row(path, text)
      .locator('.list-row')
      .click({ position: { x: 20, y: 12 } })
}

export const test = base.extend<{ app: App }, { server: Server }>({
  server: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const server = await startBackend()
      await use(server)
      await server.close()
    },
    { scope: 'worker' },
  ],
  app: async ({ page, server }, use) => {
    const app = new App(page, server)
    await app.dev('reset')
    const errors: Error[] = []
    page.context().on('weberror', thrown => errors.push(thrown.error()))
    await use(app)
    expect(errors, 'script errors').toEqual([])
  },
})

export { expect }
