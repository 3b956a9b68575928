import { installPackages, needChromium, run } from './setup.mjs'

// Everything that must hold before a change lands, from a fresh clone on. Arguments choose among the walks.
installPackages()
const chromium = needChromium()
run('npx', ['vue-tsc', '--noEmit'])
run('npx', ['eslint', '.', '--max-warnings', '0'])
run('npx', ['vitest', 'run'])
run('npx', ['vite', 'build', '--logLevel', 'warn'])
run('npx', ['playwright', 'test', ...process.argv.slice(2)], { CHROMIUM: chromium })
