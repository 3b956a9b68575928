/*
 * Imports the modules of two folders beside it while it is itself being loaded, and sorts their
 * exports into entities, special operations and layouts. An export from entities counts by its
 * shape: path marks an entity, operations a set of operations. Two entities under one path stop
 * the start with an error.
 */
import { readdirSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import type { InputLayout } from './layout'
import { type Entity, type Operations, paths } from './store'

/** What the files in `entities/` and `layouts/` declare. */

const here = dirname(fileURLToPath(import.meta.url))

async function exportsOf(folder: string): Promise<unknown[]> {
  const found: unknown[] = []
  const files = readdirSync(join(here, folder)).filter(f => f.endsWith('.ts') && !f.endsWith('.test.ts'))
  for (const file of files.sort())
    found.push(...Object.values(await import(/* @vite-ignore */ pathToFileURL(join(here, folder, file)).href)).flat())
  return found
}

const definitions = (await exportsOf('entities')).filter(d => !!d && typeof d === 'object') as (Entity | Operations)[]

export const entities = definitions.filter(d => 'path' in d)
const twice = entities.flatMap(paths).find((path, i, all) => all.indexOf(path) !== i)
if (twice) throw new Error(`The entity “${twice}” is declared twice`)

/** Operations of their own, by their path in lower case; they go before those that every entity has. */
export const special = new Map(
  definitions
    .filter(d => 'operations' in d)
    .flatMap(d => Object.entries(d.operations))
    .map(([path, run]) => [path.toLowerCase(), run]),
)

/**
 * The dispatcher looks a layout up in lower case, so a name written otherwise here is not found.
 */
export const layouts = new Map(
  ((await exportsOf('layouts')) as Record<string, InputLayout>[]).flatMap(named => Object.entries(named)),
)
