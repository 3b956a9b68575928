import { copyFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { MobileProject } from '@trapezedev/project'
import { appendOnce } from './files.mjs'
import { blue } from './settings.mjs'

/** The bar-code reader needs Android 8. */
const oldestAndroid = 26

const permissions = [
  'INTERNET',
  'CAMERA',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'RECORD_AUDIO',
  'POST_NOTIFICATIONS',
]

const needs = [
  ...permissions.map(name => `<uses-permission android:name="android.permission.${name}" />`),
  // later systems hand over the chosen pictures without a permission
  '<uses-permission android:name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32" />',
  // up to Android 10 the download plugin demands both, even for the app's own cache
  '<uses-permission android:name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29" />',
  // some handheld terminals have a reader and no camera
  '<uses-feature android:name="android.hardware.camera" android:required="false" />',
  // an app sees the phone's speech recogniser only when it names it
  '<queries><intent><action android:name="android.speech.RecognitionService" /></intent></queries>',
]

/** The window's own colour shows behind the status bar where the web view cannot reach under it. */
const theme = `<style name="AppTheme.NoActionBar" parent="Theme.AppCompat.Light.NoActionBar">
  <item name="android:background">@null</item>
  <item name="android:windowBackground">@color/ombrelay_blue</item>
  <item name="android:statusBarColor">@color/ombrelay_blue</item>
  <item name="android:forceDarkAllowed">false</item>
</style>`

const startTheme = `<style name="AppTheme.NoActionBarLaunch" parent="Theme.SplashScreen">
  <item name="android:background">@drawable/splash</item>
  <item name="windowSplashScreenBackground">@color/ombrelay_blue</item>
</style>`

export async function writeProject(path, settings) {
  const project = new MobileProject('.', { android: { path } })
  await project.load()
  writeManifest(project.android.getAndroidManifest())
  await writeResources(project.android, settings)
  await project.commit()
  writeGradle(path, settings)

  const pushFile = join(path, 'app/google-services.json')
  if (settings.hasPush) copyFileSync(settings.pushFile, pushFile)
  else rmSync(pushFile, { force: true })
}

function writeManifest(manifest) {
  manifest.deleteNodes('/manifest/uses-permission | /manifest/uses-feature | /manifest/queries')
  for (const need of needs) manifest.injectFragment('/manifest', need)
  manifest.setAttrs('/manifest/application', {
    // a backup would hold the token
    'android:allowBackup': 'false',
    'android:description': '@string/ombrelay_description',
    'android:usesCleartextTraffic': 'false',
  })
}

async function writeResources(android, { description }) {
  const styles = android.getResourceXmlFile('values/styles.xml')
  await styles.load()
  styles.replaceFragment('/resources/style[@name="AppTheme.NoActionBar"]', theme)
  styles.replaceFragment('/resources/style[@name="AppTheme.NoActionBarLaunch"]', startTheme)
  await android.addResource(
    'values',
    'ombrelay.xml',
    `<resources>
    <color name="ombrelay_blue">${blue}</color>
    <string name="ombrelay_description">${description}</string>
</resources>
`,
  )
}

/** In files of our own that are read last: the tool edits Gradle's only where Java is on the path. */
function writeGradle(path, { packageName, version, versionCode }) {
  writeFileSync(join(path, 'ombrelay.gradle'), `ext.minSdkVersion = ${oldestAndroid}\n`)
  appendOnce(join(path, 'build.gradle'), "apply from: 'ombrelay.gradle'")
  writeFileSync(
    join(path, 'app/ombrelay.gradle'),
    `android.defaultConfig.applicationId = '${packageName}'
android.defaultConfig.versionName = '${version}'
android.defaultConfig.versionCode = ${versionCode}
`,
  )
  appendOnce(join(path, 'app/build.gradle'), "apply from: 'ombrelay.gradle'")
}
