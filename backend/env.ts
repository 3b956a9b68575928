import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseEnv } from 'node:util'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
const read = (file: string) => (existsSync(file) ? parseEnv(readFileSync(file, 'utf8')) : {})

/** The settings that the client is built with: the back end expects the same client key and secret, or any without. */
export const env: Record<string, string | undefined> = {
  ...read(join(root, '.env')),
  ...read(join(root, '.env.local')),
}
