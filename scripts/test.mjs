import { installPackages, needChromium, run } from './setup.mjs'

// Everything that must hold before a change lands, from a fresh clone on. Arguments choose among the walks.
installPackages()
const chromium = needChromium()
for (const script of ['format:check', 'types', 'lint', 'unit', 'build']) run('npm', ['run', script])
run('npm', ['run', 'e2e', '--', ...process.argv.slice(2)], { CHROMIUM: chromium })
