import { fileURLToPath } from 'node:url'
import { type Plugin, runnerImport } from 'vite'
import type { Middleware } from './server'

const folder = fileURLToPath(new URL('.', import.meta.url))

async function load(): Promise<Middleware> {
  const { module } = await runnerImport<typeof import('./server')>(`${folder}server.ts`, { configFile: false })
  return module.createBackend().middleware
}

/** Mounts the development back end under /api/, in the development and in the preview server. */
export default function backend(): Plugin {
  let current: Promise<Middleware> | undefined
  const middleware: Middleware = (req, res, next) => {
    if (!req.url?.startsWith('/api/')) return next()
    current ??= load()
    current.then(
      serve => serve(req, res, next),
      error => {
        console.error('[backend]', error)
        current = undefined
        res.statusCode = 500
        res.end(String(error))
      },
    )
  }
  return {
    name: 'development-backend',
    configureServer(server) {
      server.middlewares.use(middleware)
      server.watcher.add(folder)
      // Loaded afresh after a change, which also brings the sample records back.
      server.watcher.on('all', (_, file) => {
        if (file.startsWith(folder)) current = undefined
      })
    },
    configurePreviewServer(server) {
      server.middlewares.use(middleware)
    },
  }
}
