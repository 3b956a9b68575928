import { appendFileSync, readFileSync } from 'node:fs'

/** Puts a text at the end of a generated file, unless it is there already. */
export function appendOnce(file, text) {
  if (!readFileSync(file, 'utf8').includes(text)) appendFileSync(file, `\n${text}\n`)
}
