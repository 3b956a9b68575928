import { base64Of } from './base64'
import { jpegOf } from './pictures'
import { isNative } from './system'
import { openWebView, type WebView } from './webView'

const patience = 20_000
/** Pages go on drawing for a while after they have loaded. */
const settling = 2_000
const desktop =
  'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/118.0 Safari/537.36'

/** "browser": only a phone can draw a page of another origin. */
export type PictureFailure = 'browser' | 'timeout' | 'load' | 'draw' | 'save'

const failAs = (failure: PictureFailure) => () => Promise.reject(failure)

/**
 * Loads a page unseen, as a desktop would, and draws it into a JPEG; resolves the address of that file.
 * `next` may name another address once, such as a wider form. Rejects with a `PictureFailure`.
 */
export async function pictureOfPage(address: string, next: (address: string) => string | undefined) {
  if (!isNative()) throw 'browser' satisfies PictureFailure
  const { InvisibilityMode } = await import('@capgo/capacitor-inappbrowser')
  const unseen = {
    url: address,
    customUserAgent: desktop,
    hidden: true,
    invisibilityMode: InvisibilityMode.FAKE_VISIBLE,
  }
  let view: Promise<WebView> | undefined
  let limit: number | undefined
  let settled: number | undefined
  let isMoved = false

  const picture = await new Promise<string>((resolve, fail: (failure: PictureFailure) => void) => {
    async function moveOrDraw(current: string) {
      const { go, draw } = await view!
      const other = isMoved ? undefined : next(current)
      if (!other) return draw().then(resolve, () => fail('draw'))
      isMoved = true
      return go(other).catch(() => fail('load'))
    }
    limit = window.setTimeout(() => fail('timeout'), patience)
    view = openWebView(unseen, {
      failed: () => fail('load'),
      loaded(current) {
        clearTimeout(settled)
        settled = window.setTimeout(() => moveOrDraw(current), settling)
      },
    })
    view.catch(() => fail('load'))
  }).finally(() => {
    clearTimeout(limit)
    clearTimeout(settled)
    view?.then(({ close }) => close()).catch(() => {})
  })
  return save(await asJpeg(picture).catch(failAs('draw'))).catch(failAs('save'))
}

async function asJpeg(picture: string) {
  const image = new Image()
  image.src = picture
  await image.decode()
  return jpegOf(image)
}

/** The cache is the one folder of the app that Android shares files from without a permission. */
async function save(picture: Blob) {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const path = `share_img_${Date.now()}.jpg`
  return (await Filesystem.writeFile({ path, data: await base64Of(picture), directory: Directory.Cache })).uri
}
