import { isNative } from './system'
import { note } from './watch'

/** A picture on this phone: an address that can be shown and fetched, and the file's name. */
export interface Picture {
  path: string
  name: string
}

/** Longest side; more only costs time on a bad network. */
const longest = 1920
const quality = 0.8

/** Nothing chosen gives an empty list; a missing permission throws. */
export async function takePictures(source: 'camera' | 'album', count: number): Promise<Picture[]> {
  note('pictures', source)
  return isNative() ? fromPhone(source, count) : fromFiles(source, count)
}

const cancelled = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0020']

async function fromPhone(source: 'camera' | 'album', count: number): Promise<Picture[]> {
  const { Camera } = await import('@capacitor/camera')
  const shape = { quality: quality * 100, targetWidth: longest, targetHeight: longest, correctOrientation: true }
  try {
    const results =
      source === 'camera'
        ? [await Camera.takePhoto(shape)]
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
    input.onchange = () => resolve(Promise.all([...(input.files ?? [])].slice(0, count).map(shrink)))
    input.click()
  })

/** What the browser cannot draw, and what is small already, stays as it is. */
async function shrink(file: File): Promise<Picture> {
  const picture = (content: Blob) => ({ path: URL.createObjectURL(content), name: file.name })
  const image = await createImageBitmap(file).catch(() => undefined)
  const scale = image ? longest / Math.max(image.width, image.height) : 1
  if (!image || (scale >= 1 && file.size < 500_000) || file.type === 'image/gif') return picture(file)
  const canvas = document.createElement('canvas')
  canvas.width = image.width * Math.min(1, scale)
  canvas.height = image.height * Math.min(1, scale)
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
  image.close()
  const smaller = await new Promise<Blob | null>(done => canvas.toBlob(done, file.type, quality))
  return picture(smaller && smaller.size < file.size ? smaller : file)
}
