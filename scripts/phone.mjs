import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { installPackages, root, run } from './setup.mjs'

// Builds the app and generates the project of one platform, "android" or "ios", or brings it up to date.
const platform = process.argv[2]
process.chdir(root)
// the tool that edits the projects would report each of its steps
process.env.VERBOSE = 'false'
installPackages()
const { blue, readSettings } = await import('./phone/settings.mjs')
const { writeProject } = await import(`./phone/${platform}.mjs`)

const { settings, faults } = readSettings(platform)
if (faults.length) {
  console.error(['These settings cannot work on a phone; set them in .env.phone.local:', ...faults].join('\n  '))
  process.exit(1)
}

/** The platform's command line needs Node 22; under an older one it runs with the registry's. */
function capacitor(...args) {
  const command = ['node_modules/@capacitor/cli/bin/capacitor', ...args]
  if (parseInt(process.versions.node) >= 22) run('node', command)
  else run('npx', ['--yes', 'node@22.24.0', ...command])
}

const folder = process.env.PHONE_FOLDER ?? '.'
const project = join(folder, platform)
const isNew = !existsSync(project)

const output = ['--outDir', join(folder, 'dist-phone'), '--emptyOutDir']
run('npx', ['vite', 'build', '--mode', 'phone', '--logLevel', 'warn', ...output], {
  VITE_PUSH: settings.hasPush ? 'on' : '',
})
if (isNew) capacitor('add', platform)
run('npx', [
  ...['capacitor-assets', 'generate', `--${platform}`, '--assetPath', 'phone'],
  ...['--androidProject', join(folder, 'android'), '--iosProject', join(folder, 'ios/App')],
  ...['icon', 'splash'].flatMap(use => [`--${use}BackgroundColor`, blue, `--${use}BackgroundColorDark`, blue]),
])
await writeProject(project, settings)
capacitor('sync', platform)

console.log(`
  Ombrelay ${settings.version}, ${settings.hasPush ? 'with' : 'without'} push messages.
  Open ${platform === 'ios' ? `${join(project, 'App/App.xcodeproj')} in Xcode` : `${project} in Android Studio`}.
`)
