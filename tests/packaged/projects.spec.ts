/*
 * Runs the npm scripts `android` and `ios` as child processes under a controlled environment, then
 * checks the native projects they leave in the shared folder. The tests depend on their order: the
 * folder is emptied and given a push file, refused settings must leave it untouched, and only then
 * are projects generated into it. What was generated is read back as plain text, as JSON or
 * through `MobileProject`. Each platform is also generated a second time over the first result,
 * and the files of both runs are compared by digest.
 */
import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from '@playwright/test'
import { MobileProject } from '@trapezedev/project'
import { env as sampleSettings } from '../../backend/env'
import { backEnd, folder } from './build'

/**
 * Read relative to the working directory, so the tests must be started from the folder that holds
 * `package.json`; the same holds for `node_modules` further down.
 */
const { version, versionCode, dependencies } = JSON.parse(readFileSync('package.json', 'utf8'))
const packageName = 'cn.example.service'
const pushFile = join(folder, 'push.json')

// the tool that reads the projects would report each of its steps
process.env.VERBOSE = 'false'

/**
 * Later spreads win: the sample settings replace what the shell has set, and `more` replaces
 * everything, which is how a test spoils or switches off a single setting. `spawnSync` blocks
 * until the script has ended, so the files are complete on return. A failing script does not
 * throw; the caller has to look at `status`.
 */
function generate(platform: 'android' | 'ios', more: Record<string, string> = {}) {
  const env = {
    ...process.env,
    // a developer's own settings for phones would not fit the sample back end
    ...sampleSettings,
    PHONE_FOLDER: folder,
    PHONE_ANDROID_PUSH_FILE: pushFile,
    PHONE_IOS_PUSH: 'on',
    VITE_PACKAGE_NAME: packageName,
    VITE_HOST_URL: `${backEnd}/api/`,
    VITE_HOST_FILE_URL: `${backEnd}/api/files/`,
    VITE_PAGE_URL: `${backEnd}/api/web/`,
    ...more,
  }
  const { status, stdout, stderr } = spawnSync('npm', ['run', platform], { env, encoding: 'utf8' })
  return { status, said: stdout + stderr }
}

/**
 * An exit code of 0 is not enough, since the tools may only warn and go on. `said` is passed as
 * the message of the first check, so a failure prints the whole output.
 */
function generateWell(...args: Parameters<typeof generate>) {
  const { status, said } = generate(...args)
  expect(status, said).toBe(0)
  expect(said).not.toMatch(/\[warn\]|\[error\]|Unable to/)
}

const read = (path: string) => readFileSync(join(folder, path), 'utf8')

/**
 * Maps each file's path to a digest of its content. Comparing two such maps reveals changed
 * content as well as added and removed files. The recursive listing also names directories, which
 * cannot be read as files and are filtered out.
 */
function digests(platform: string) {
  const files = readdirSync(join(folder, platform), { recursive: true, encoding: 'utf8' })
    .map(file => join(folder, platform, file))
    .filter(file => statSync(file).isFile())
  return Object.fromEntries(files.map(file => [file, createHash('md5').update(readFileSync(file)).digest('hex')]))
}

/**
 * Needs a project that was already generated with the default settings, because the second run
 * uses those. After a run with other settings, the difference would come from the settings and not
 * from the repetition.
 */
function expectNoChangeBySecondRun(platform: 'android' | 'ios') {
  const first = digests(platform)
  generateWell(platform)
  expect(digests(platform)).toEqual(first)
}

/** Installed packages that bring native code for a platform. */
const pluginsOf = (platform: string) =>
  Object.keys(dependencies).filter(
    name => JSON.parse(readFileSync(`node_modules/${name}/package.json`, 'utf8')).capacitor?.[platform],
  )

/**
 * Both platforms get their own copy of the Capacitor configuration. It is compared with
 * `toMatchObject`, so further keys in the copies are allowed.
 */
const shared = { appId: packageName, appendUserAgent: 'OmbrelayApp', plugins: { SystemBars: { style: 'DARK' } } }

// All tests work in one folder, so they must run one after another in a single worker. After a
// failure the remaining ones are skipped instead of running on a half-finished project.
test.describe.configure({ mode: 'serial' })

test.beforeAll(() => {
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { recursive: true })
  const client = [{ client_info: { android_client_info: { package_name: packageName } } }]
  // The push file names the same package as the default settings. That is why a well-formed but
  // different package name, `cn.other.app`, is refused below with a message about the push file.
  writeFileSync(pushFile, JSON.stringify({ client }))
})

// The third entry is the setting that the message must name; without one it is the setting that
// was changed. In the last row `VITE_PACKAGE_NAME` is changed but `PHONE_ANDROID_PUSH_FILE` is
// expected.
for (const [name, value, named = name] of [
  ['VITE_HOST_URL', '/api/'],
  ['VITE_HOST_URL', 'http://api.example.com/'],
  ['VITE_HOST_FILE_URL', ''],
  ['VITE_PAGE_URL', 'https://example.com/web'],
  ['VITE_PACKAGE_NAME', 'cn.my-company.app'],
  ['VITE_PACKAGE_NAME', 'cn.other.app', 'PHONE_ANDROID_PUSH_FILE'],
]) {
  test(`${name}=${value} is refused before anything is generated`, () => {
    const { status, said } = generate('android', { [name]: value })
    expect(status).toBe(1)
    expect(said).toContain(named)
    // Holds only as long as no project has been generated, so these tests must stay ahead of the
    // others.
    expect(readdirSync(folder)).toEqual(['push.json'])
  })
}

test('the Android project holds our settings, and a second run changes nothing', async () => {
  generateWell('android')
  const project = new MobileProject('.', { android: { path: join(folder, 'android') } })
  await project.load()
  const manifest = project.android!.getAndroidManifest()
  // Keeps the part after the last dot: `android.permission.CAMERA` becomes `CAMERA`.
  const names = (path: string) => manifest.find(path)!.map(node => node.getAttribute('android:name')!.split('.').pop())
  // The full list is compared, so a permission that a new plugin or a changed script adds fails
  // here until it is listed.
  expect(names('/manifest/uses-permission').sort()).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'CAMERA',
    'INTERNET',
    'POST_NOTIFICATIONS',
    'READ_EXTERNAL_STORAGE',
    'RECORD_AUDIO',
    'WRITE_EXTERNAL_STORAGE',
  ])
  expect(names('/manifest/queries/intent/action')).toEqual(['RecognitionService'])
  const [application] = manifest.find('/manifest/application')!
  expect(application.getAttribute('android:usesCleartextTraffic')).toBe('false')
  expect(application.getAttribute('android:allowBackup')).toBe('false')
  // without one, only the system's authorities are trusted
  expect(application.hasAttribute('android:networkSecurityConfig')).toBe(false)

  // Without the `m` flag, `$` matches only at the end of the file: the line must come last, so
  // that the applied script runs after the file's own settings.
  expect(read('android/app/build.gradle')).toMatch(/apply from: 'ombrelay.gradle'\n$/)
  for (const line of [`applicationId = '${packageName}'`, `versionName = '${version}'`, `versionCode = ${versionCode}`])
    expect(read('android/app/ombrelay.gradle')).toContain(line)
  expect(read('android/build.gradle')).toMatch(/apply from: 'ombrelay.gradle'\n$/)

  const main = 'android/app/src/main'
  expect(read(`${main}/res/values/strings.xml`)).toContain('"app_name">Ombrelay<')
  expect(read(`${main}/res/values/styles.xml`)).not.toContain('DayNight')
  expect(read(`${main}/res/values/styles.xml`)).toContain('windowSplashScreenBackground')
  expect(read(`${main}/res/mipmap-anydpi-v26/ic_launcher.xml`)).toContain('@mipmap/ic_launcher_background')
  expect(JSON.parse(read(`${main}/assets/capacitor.config.json`))).toMatchObject(shared)
  const plugins: { pkg: string; classpath: string }[] = JSON.parse(read(`${main}/assets/capacitor.plugins.json`))
  // One package may bring several plugin classes, hence the set. The order counts too: it must
  // follow that of `dependencies`.
  expect([...new Set(plugins.map(plugin => plugin.pkg))]).toEqual(pluginsOf('android'))
  expect(plugins.map(plugin => plugin.classpath)).toContain('cn.ombrelay.scanner.ScannerPlugin')
  expect(read('android/app/google-services.json')).toBe(read('push.json'))

  expectNoChangeBySecondRun('android')
})

/**
 * Loads the project from disk at each call, so a test sees what the latest run wrote and not an
 * earlier state.
 */
async function iosProject() {
  const project = new MobileProject('.', { ios: { path: join(folder, 'ios/App') } })
  await project.load()
  return project.ios!
}

test('the iOS project holds our settings, and a second run changes nothing', async () => {
  generateWell('ios')
  const ios = await iosProject()
  // Xcode keeps these values for each build configuration separately, so one could be right and
  // the other stale.
  for (const build of ['Debug', 'Release']) {
    expect(ios.getBundleId('App', build)).toBe(packageName)
    expect(ios.getVersion('App', build)).toBe(version)
    expect(Number(await ios.getBuild('App', build))).toBe(versionCode)
    expect(String(ios.getBuildProperty('App', build, 'IPHONEOS_DEPLOYMENT_TARGET'))).toBe('16.4')
  }
  const file = (await ios.getPlistFile('App/Info.plist'))!
  await file.load()
  const info = file.getDocument()!
  expect(info).toMatchObject({ CFBundleDisplayName: 'Ombrelay', UIUserInterfaceStyle: 'Light' })
  // iOS ends an app that uses one of these without a description in its `Info.plist`.
  for (const use of ['Camera', 'PhotoLibrary', 'LocationWhenInUse', 'Microphone', 'SpeechRecognition'])
    expect(info[`NS${use}UsageDescription`]).toMatch(/^用于/)
  // without exceptions, only the system's authorities are trusted
  expect(info).not.toHaveProperty('NSAppTransportSecurity')
  // or a tap into a search box would zoom in for good
  expect(read('ios/App/App/public/index.html')).toMatch(/name="viewport"\s+content="[^"]*maximum-scale=1\b/)

  expect(JSON.parse(read('ios/App/App/capacitor.config.json'))).toMatchObject(shared)
  // The closing quote pins the end of the name, so a package whose name merely begins the same way
  // does not count.
  for (const plugin of pluginsOf('ios')) expect(read('ios/App/CapApp-SPM/Package.swift')).toContain(`${plugin}"`)
  expect(existsSync(join(folder, 'ios/App/App/Assets.xcassets/Splash.imageset/Default@3x~universal~anyany.png'))).toBe(
    true,
  )
  expect(await ios.getEntitlements('App')).toHaveProperty('aps-environment')
  expect(read('ios/App/App/AppDelegate.swift')).toContain('capacitorDidRegisterForRemoteNotifications')

  expectNoChangeBySecondRun('ios')
})

test('push messages that are switched off again leave the project', async () => {
  // Runs over the project that the previous test generated with push on, so the entitlement has to
  // be removed and not just left out.
  generateWell('ios', { PHONE_IOS_PUSH: '' })
  expect(await (await iosProject()).getEntitlements('App')).toEqual({})
})
