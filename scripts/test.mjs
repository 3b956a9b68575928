import { installPackages, needChromium, run } from './setup.mjs'

// Everything that must hold before a change lands, from a fresh clone on.
installPackages()
const chromium = needChromium()
run('npx', ['vue-tsc', '--noEmit'])
run('npx', ['eslint', '.', '--max-warnings', '0'])
run('npx', ['vitest', 'run'])
run('npx', ['vite', 'build', '--logLevel', 'warn'])
run('npx', ['playwright', 'test'], { CHROMIUM: chromium })
