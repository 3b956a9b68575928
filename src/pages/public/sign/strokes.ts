export type Point = readonly [x: number, y: number]
export type Stroke = Point[]

const pen = 4

/** Draws a stroke as one smooth line; a tap is a dot. */
export function drawStroke(canvas: CanvasRenderingContext2D, points: Stroke) {
  canvas.lineWidth = pen
  canvas.lineCap = canvas.lineJoin = 'round'
  canvas.strokeStyle = '#1a1a1a'
  canvas.beginPath()
  canvas.moveTo(...points[0]!)
  for (let i = 1; i < points.length - 1; i++) {
    const [x, y] = points[i]!
    const [nextX, nextY] = points[i + 1]!
    canvas.quadraticCurveTo(x, y, (x + nextX) / 2, (y + nextY) / 2)
  }
  canvas.lineTo(...points.at(-1)!)
  canvas.stroke()
}

/** What was written along the long side of an upright phone, as it reads; or the other way round. */
export const turn = (strokes: Stroke[], toUpright = false): Stroke[] =>
  strokes.map(points => points.map(([x, y]) => (toUpright ? [-y, x] : [y, -x])))

/** Moves the strokes to the corner of a picture that just holds them, with a margin. */
export function fit(strokes: Stroke[], margin = 24) {
  const all = strokes.flat()
  const [left, top] = [0, 1].map(axis => Math.min(...all.map(point => point[axis]!)) - margin) as [number, number]
  const [right, bottom] = [0, 1].map(axis => Math.max(...all.map(point => point[axis]!)) + margin) as [number, number]
  return {
    width: Math.ceil(right - left),
    height: Math.ceil(bottom - top),
    strokes: strokes.map(points => points.map(([x, y]): Point => [x - left, y - top])),
  }
}

const sharpness = 2

/** The signature as a picture on white, as a "data:" address. */
export function pictureOf(written: Stroke[]) {
  const { width, height, strokes } = fit(written)
  const canvas = document.createElement('canvas')
  canvas.width = width * sharpness
  canvas.height = height * sharpness
  const paper = canvas.getContext('2d')!
  paper.scale(sharpness, sharpness)
  paper.fillStyle = '#ffffff'
  paper.fillRect(0, 0, width, height)
  for (const stroke of strokes) drawStroke(paper, stroke)
  return canvas.toDataURL('image/png')
}
