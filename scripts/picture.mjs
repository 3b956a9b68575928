import { installPackages, needChromium, run } from './setup.mjs'

// Makes the README's picture from the built app.
installPackages()
const chromium = needChromium()
run('npm', ['run', 'build'])
run('npx', ['playwright', 'test', '-c', 'scripts/picture'], { CHROMIUM: chromium })
