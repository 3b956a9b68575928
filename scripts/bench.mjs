import { installPackages, needChromium, run } from './setup.mjs'

// Measures the built app on a slow phone profile and prints a table.
installPackages()
const chromium = needChromium()
run('npx', ['vite', 'build', '--logLevel', 'warn'])
run('npx', ['playwright', 'test', '-c', 'bench'], { CHROMIUM: chromium })
