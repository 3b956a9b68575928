const patience = 20_000
/** Pages go on drawing for a while after they have loaded. */
const settling = 2_000

export type PictureFailure = 'timeout' | 'load' | 'draw' | 'save'

/** Loads a page unseen and draws it into a JPEG. `next` may name another address once, such as a wider form. */
export function pictureOfPage(address: string, next: (address: string) => string | undefined): Promise<File> {
  const frame = document.createElement('iframe')
  Object.assign(frame.style, { position: 'fixed', inset: '0', width: '100%', height: '100%', border: '0' })
  Object.assign(frame.style, { opacity: '0', background: '#fff', pointerEvents: 'none' })
  frame.inert = true
  let isMoved = false

  return new Promise<File>((resolve, reject: (failure: PictureFailure) => void) => {
    setTimeout(() => reject('timeout'), patience)
    frame.onerror = () => reject('load')
    frame.onload = () =>
      setTimeout(() => {
        const page = frame.contentDocument
        if (!page || page.URL === 'about:blank') return reject('load')
        const other = isMoved ? undefined : next(page.URL)
        isMoved = true
        if (other) frame.src = other
        else draw(page, frame).then(resolve, reject)
      }, settling)
    frame.src = address
    document.body.append(frame)
  }).finally(() => frame.remove())
}

/** Through an SVG image: the one way in which a browser draws a document itself. */
async function draw(page: Document, { clientWidth, clientHeight }: HTMLElement): Promise<File> {
  const content = new XMLSerializer().serializeToString(page.documentElement)
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${clientWidth}" height="${clientHeight}"><foreignObject width="100%" height="100%">${content}</foreignObject></svg>`
  const image = new Image()
  image.src = 'data:image/svg+xml;charset=utf-8,' + encodeURIComponent(svg)
  await image.decode().catch(() => Promise.reject<void>('draw'))
  const canvas = Object.assign(document.createElement('canvas'), { width: clientWidth, height: clientHeight })
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, clientWidth, clientHeight)
  pen.drawImage(image, 0, 0)
  const picture = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', 0.8))
  if (!picture) throw 'save'
  return new File([picture], `share_img_${Date.now()}.jpg`, { type: picture.type })
}
