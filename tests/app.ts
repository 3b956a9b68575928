import { test as base, expect, type Locator, type Page } from '@playwright/test'
import { startBackend } from '../backend/server'

type Server = Awaited<ReturnType<typeof startBackend>>

interface Recorded {
  path: string
  method: string
  params: Record<string, any>
  refused?: string
}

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

  /** Signs a sample user in without the login page and opens a target on top of the workbench. */
  async open(target = '', user = 'admin') {
    const { Token, User } = await this.dev(`session?user=${user}`)
    await this.page.addInitScript(
      ([Token, User, user]) => {
        if (localStorage.getItem('token')) return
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
  top = (path?: string): Locator => this.page.locator(`[data-page${path ? `="${path}"` : ''}]:not([inert])`)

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
    await use(app)
  },
})

export { expect }
