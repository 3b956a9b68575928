/*
 * Walks the app through four pages, keeps a screenshot of each in memory, then lays them side by
 * side on a wide page and saves that as docs/screens.jpg. They stand there in the order of the
 * keep calls.
 */
import { expect, test } from '../../tests/app'

const style = `
  body { margin: 0 }
  main { display: flex; gap: 28px; width: max-content; padding: 36px; background: #e6edf6 }
  img { width: 390px; border: 6px solid #1d2733; border-radius: 30px }`

test('four screens side by side', async ({ app, page, browser }) => {
  const screens: Buffer[] = []
  async function keep(shows: string) {
    await expect(app.top()).toContainText(shows)
    // The text can be there while requests still run or a tap shield is still up; the screenshot
    // waits for both to end.
    await page.waitForLoadState('networkidle')
    await expect(page.locator('.tap-shield')).toHaveCount(0)
    screens.push(await page.screenshot())
  }

  await app.open()
  await keep('待我处理')
  await app.open('pages/services/handle')
  await keep('FW')
  await app.tapRow('pages/services/handle', 'FW')
  await keep('制单人')
  await app.open('pages/stocks/stockin/stockin')
  await app.top().getByRole('button', { name: '修改' }).first().click()
  await keep('合计')

  // Wide enough for one row: 4 × 402 for the bordered pictures, 3 × 28 between them and 2 × 36
  // around make 1764 pixels.
  const sheet = await browser.newPage({
    viewport: { width: 1800, height: 1000 },
    deviceScaleFactor: 1,
    isMobile: false,
  })
  const images = screens.map(screen => `<img src="data:image/png;base64,${screen.toString('base64')}">`)
  await sheet.setContent(`<style>${style}</style><main>${images.join('')}</main>`)
  await sheet.locator('main').screenshot({ path: 'docs/screens.jpg', quality: 88 })
})
