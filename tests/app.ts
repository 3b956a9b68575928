import { readFileSync } from 'node:fs'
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
  code?: number
}

/** A text is looked for in the path; a pattern in the query too. */
const withPath = (path: string | RegExp) => (url: URL) =>
  typeof path === 'string' ? url.pathname.toLowerCase().includes(path.toLowerCase()) : path.test(decodeURI(url.href))

const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

export const { version } = JSON.parse(readFileSync('package.json', 'utf8'))

/** A record as a link carries it. */
export const encoded = (record: object) => encodeURIComponent(JSON.stringify(record))
export const withRecord = (path: string, record: object) => `${path}?d=${encoded(record)}`

export const rowsOf = (place: Place) => place.getByRole('article')
export const linesOf = (place: Place) => place.locator('.line-row')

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

  /** The page in front; with a path, only that page. While it is covered it holds nothing: mind `toHaveCount(0)`. */
  top = (path?: string): Locator => this.page.locator(`[data-page${path ? `="${path}"` : ''}][data-top]`)

  /** The page has drawn what it made of the last answer: only then can a test say that something does not show. */
  settled = () =>
    this.page.evaluate(
      () => new Promise(done => setTimeout(() => requestAnimationFrame(() => requestAnimationFrame(done)))),
    )

  /** What the client has sent, newest last. */
  sent = (path: string): Promise<Recorded[]> => this.dev(`log?path=${path}`)

  /** The parameters of the newest such request, once there is one. */
  async lastSent(path: string) {
    await expect.poll(() => this.sent(path)).not.toEqual([])
    return (await this.sent(path)).at(-1)!.params
  }

  /** The next `times` requests whose path contains `path` go wrong. */
  fail = (path: string, kind: 'error' | 'garbage' | 'drop', more: object = {}) =>
    this.dev('faults', { path, kind, ...more })

  /** Requests whose path contains `path` stay under way until the returned function is called. */
  async hold(path: string | RegExp) {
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

  /** The first row of the back end's list: `firstOf('service', { DataType })`. */
  firstOf = async (api: string, query: Record<string, string | number> = {}) =>
    (await this.stored(`${api}/list`, { PageIndex: 1, PageSize: 1, ...query })).Collection[0]

  /** Taps the first button of this name on the page in front. */
  tap = (name: string | RegExp) => this.top().getByRole('button', { name, exact: true }).first().click()

  /** Taps a button of the newest dialog or sheet. */
  agree = (button = '确定') =>
    this.page.getByRole('dialog').last().getByRole('button', { name: button, exact: true }).click()

  /** Waits for the dialog that says this, and taps its button. */
  agreeTo = (text: string, button = '确定') =>
    this.page.getByRole('dialog').filter({ hasText: text }).getByRole('button', { name: button, exact: true }).click()

  /** The first row with this text in the list `path`, which is in front. */
  row = (path: string, text: string) => rowsOf(this.top(path)).filter({ hasText: text }).first()

  /** Taps a row near its corner: a telephone number in its middle would dial. */
  tapRow = (path: string, text: string) =>
    this.row(path, text)
      .locator('.list-row')
      .click({ position: { x: 20, y: 12 } })

  /** Opens the picker behind a field and takes the row with this text. */
  async choose(form: Place, field: string, picker: string, text: string) {
    await form.getByRole('button', { name: field }).click()
    await this.tapRow(picker, text)
  }

  /** Brings goods from the catalogue into a form. */
  async pickGoods(form: Place, ...names: string[]) {
    const catalogue = 'pages/basics/goods/goods'
    await form.getByRole('button', { name: '点击选择货品' }).click()
    for (const name of names) await this.tapRow(catalogue, name)
    await this.top(catalogue).getByRole('button', { name: '选好了' }).click()
  }

  /** Takes pictures from the album, which an open sheet offers. */
  async choosePictures(...names: string[]) {
    const chooser = this.page.waitForEvent('filechooser')
    await this.page.getByRole('button', { name: '从相册选择' }).click()
    const buffer = Buffer.from(pixel, 'base64')
    await (await chooser).setFiles(names.map(name => ({ name, mimeType: 'image/png', buffer })))
  }

  /** Draws a stroke on the signature page and saves it. */
  async sign() {
    const paper = this.top('pages/public/sign/sign')
    await paper.getByLabel('签字区域').hover({ position: { x: 80, y: 200 } })
    await this.page.mouse.down()
    await this.page.mouse.move(200, 400, { steps: 4 })
    await this.page.mouse.up()
    await paper.getByRole('button', { name: '保存' }).click()
  }

  /** The hardware scanner reads a code. */
  scan = (code: string) => this.page.evaluate(code => (window as any).ombrelayDevice.scan(code), code)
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
