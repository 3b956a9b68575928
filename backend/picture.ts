/*
 * Draws a string of digits as a greyscale PNG without an image library. digitsPicture paints
 * speckles and then the digits into a raw pixel buffer, and chunk frames the compressed result.
 */
import { crc32, deflateSync } from 'node:zlib'

/** Five by seven dots for each digit, a row being one number. */
const digits = [
  [14, 17, 19, 21, 25, 17, 14],
  [4, 12, 4, 4, 4, 4, 14],
  [14, 17, 1, 2, 4, 8, 31],
  [31, 2, 4, 2, 1, 17, 14],
  [2, 6, 10, 18, 31, 2, 2],
  [31, 16, 30, 1, 1, 17, 14],
  [6, 8, 16, 30, 17, 17, 14],
  [31, 1, 2, 4, 8, 8, 8],
  [14, 17, 17, 14, 17, 17, 14],
  [14, 17, 17, 15, 1, 2, 12],
]
/**
 * Both sizes must stay below 256, because the header writes each into a single byte.
 */
const width = 240
const height = 68
const dot = 7

/** The picture of a graphic code: a small PNG. */
export function digitsPicture(code: string): Buffer {
  // Each line starts with its filter byte.
  const pixels = Buffer.alloc((width + 1) * height, 0xf2)
  for (let y = 0; y < height; y++) pixels[y * (width + 1)] = 0
  // Dots outside the picture are dropped. Without the test on x, a dot past the right edge would
  // land in the next line and could overwrite its filter byte.
  const paint = (x: number, y: number, shade: number) => {
    if (x >= 0 && x < width && y >= 0 && y < height) pixels[y * (width + 1) + 1 + x] = shade
  }
  for (let i = 0; i < 900; i++) paint((i * 97) % width, (i * 61) % height, 0xa0)
  ;[...code].forEach((digit, at) => {
    // Only the characters 0 to 9 have a row here; another one would throw.
    digits[Number(digit)].forEach((row, y) => {
      for (let x = 0; x < 5; x++) {
        // 16 >> x tests the five bits from left to right: 17 is 10001, so columns 0 and 4 are
        // painted.
        if (!(row & (16 >> x))) continue
        for (let d = 0; d < dot * dot; d++)
          paint(
            18 + at * 54 + x * dot + (d % dot),
            10 + (at % 2) * 6 + y * (dot - 1) + Math.floor(d / dot),
            0x40 + at * 16,
          )
      }
    })
  })
  const head = Buffer.from([0, 0, 0, width, 0, 0, 0, height, 8, 0, 0, 0, 0])
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])
  return Buffer.concat([
    signature,
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type), data])
  // The length counts the data alone, while the checksum also covers the type.
  const frame = Buffer.alloc(8)
  frame.writeUInt32BE(data.length, 0)
  frame.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)])
}
