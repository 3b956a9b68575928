import { notKnown } from '../backend/store'
import { pageMap } from '../src/shell/pageMap'
import { expect, test } from './app'

test.use({ contextOptions: { reducedMotion: 'no-preference' } })

const workbench = 'pages/tabbar/staging/staging'
const areaOf = (path: string) => path.split('/')[1]
const allPaths = [...pageMap.keys()]

/** Who is signed in is sent on from the login page. */
const standsFor = (path: string) => (path === 'pages/index/index' ? workbench : path)

for (const area of new Set(allPaths.map(areaOf)))
  test(`every page of ${area} opens without a script error, and asks for what the back end has`, async ({
    app,
    page,
  }) => {
    const paths = allPaths.filter(path => areaOf(path) === area)
    test.setTimeout(30_000 + paths.length * 5000)
    const underWay = new Set<unknown>()
    page.on('request', request => underWay.add(request))
    page.on('requestfinished', request => underWay.delete(request))
    page.on('requestfailed', request => underWay.delete(request))
    let opened = ''
    const errors: string[] = []
    page.on('pageerror', error => errors.push(`${opened}: ${error.message}`))
    const follow = (link: string) => page.evaluate(link => (location.hash = `#/${link}`), link)

    await app.open()
    for (const path of paths) {
      opened = path
      await follow(path)
      await expect.soft(app.top(standsFor(path)).locator('.page-body > *').first(), path).toBeAttached()
      // an answer may bring the next request, or a part of the page with code of its own
      do await app.settled()
      while (underWay.size)
      await follow(workbench)
      await expect(app.top(workbench)).toBeVisible()
    }
    expect(errors).toEqual([])
    // a few pages serve many kinds, and have no base until their opener names one
    const named = (await app.sent('')).filter(({ path, params }) => !path.startsWith('/') && params.name !== '')
    expect(named.filter(({ code }) => code === notKnown).map(({ refused }) => refused)).toEqual([])
  })
