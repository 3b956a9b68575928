import { isNative } from './system'
import { note } from './watch'

/** A picture on this phone: an address that can be shown and fetched, and the file's name. */
export interface Picture {
  path: string
  name: string
}

/** Longest side; more only costs time on a bad network. */
const longest = 1920
/** The short side keeps this, however long that leaves the other: a scrolling screenshot must stay readable. */
const narrowest = 1080
const quality = 0.8

/** Nothing chosen gives an empty list; a missing permission throws. */
export async function takePictures(source: 'camera' | 'album', count: number): Promise<Picture[]> {
  note('pictures', source)
  return isNative() ? fromPhone(source, count) : fromFiles(source, count)
}

const cancelled = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0020']

async function fromPhone(source: 'camera' | 'album', count: number): Promise<Picture[]> {
  const { Camera } = await import('@capacitor/camera')
  // wishes only: Android hands over every file as it is
  const shape = { quality: quality * 100, correctOrientation: true }
  // not for the album, which has long screenshots too: `shrinkPictures` knows how far to go
  const size = { targetWidth: longest, targetHeight: longest }
  try {
    const results =
      source === 'camera'
        ? [await Camera.takePhoto({ ...shape, ...size })]
        : (await Camera.chooseFromGallery({ ...shape, allowMultipleSelection: count > 1, limit: count })).results
    return results.flatMap(({ webPath }) => (webPath ? { path: webPath, name: lastPart(webPath) } : []))
  } catch (error) {
    if (cancelled.includes((error as { code?: string }).code ?? '')) return []
    throw error
  }
}

const lastPart = (path: string) => path.slice(path.lastIndexOf('/') + 1)

const fromFiles = (source: 'camera' | 'album', count: number) =>
  new Promise<Picture[]>(resolve => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = 'image/*'
    input.multiple = count > 1 && source === 'album'
    if (source === 'camera') input.capture = 'environment'
    input.oncancel = () => resolve([])
    input.onchange = () => resolve([...(input.files ?? [])].slice(0, count).map(asPicture))
    input.click()
  })

const asPicture = (file: File): Picture => ({ path: URL.createObjectURL(file), name: file.name })

/** Pictures as they are to be sent. One after another: an unpacked photo takes 50 MB and more. */
export async function shrinkPictures(pictures: Picture[]) {
  const shrunk: Picture[] = []
  // what the web view cannot draw stays as it is
  for (const picture of pictures) shrunk.push(await shrink(picture).catch(() => picture))
  return shrunk
}

/** What is small already, or may move, stays as it is; never an iPhone's own format, which few others can show. */
async function shrink(picture: Picture): Promise<Picture> {
  const content = await (await fetch(picture.path)).blob()
  if (content.type === 'image/gif') return picture
  const isHeic = /\.hei[cf]$/i.test(picture.name)
  const image = await createImageBitmap(content)
  try {
    const sides = [image.width, image.height]
    const scale = Math.min(1, Math.max(longest / Math.max(...sides), narrowest / Math.min(...sides)))
    if (!isHeic && scale === 1 && content.size < 500_000) return picture
    const jpeg = await jpegOf(image, scale)
    if (!isHeic && jpeg.size >= content.size) return picture
    URL.revokeObjectURL(picture.path)
    return asPicture(new File([jpeg], picture.name.replace(/(\.\w+)?$/, '.jpg'), { type: jpeg.type }))
  } finally {
    image.close()
  }
}

/** What is transparent becomes white. */
export function jpegOf(image: ImageBitmap | HTMLImageElement, scale = 1) {
  const canvas = new OffscreenCanvas(Math.round(image.width * scale), Math.round(image.height * scale))
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}
