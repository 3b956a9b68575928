import { readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')

/** The settings that the client is built with: the back end expects the same client key and secret. */
export const env: Record<string, string | undefined> = {}
for (const name of ['.env', '.env.local']) {
  try {
    for (const line of readFileSync(join(root, name), 'utf8').split('\n')) {
      const [, key, value] = /^\s*(\w+)\s*=\s*["']?(.*?)["']?\s*$/.exec(line) ?? []
      if (key) env[key] = value
    }
  } catch {
    // Without the file any client is accepted.
  }
}
