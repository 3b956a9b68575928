import { installPackages, run } from './setup.mjs'

// Builds the app and serves it with its sample company.
installPackages()
run('npx', ['vite', 'build', '--logLevel', 'warn'])
console.log(`
  演示登录 / demonstration login: admin，密码 123456 (more accounts: README.md)
`)
run('npx', ['vite', 'preview', '--host', ...process.argv.slice(2)])
