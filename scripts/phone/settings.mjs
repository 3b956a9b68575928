import { existsSync, readFileSync } from 'node:fs'
import { loadEnv } from 'vite'

export const blue = '#326eb9'

const addresses = ['VITE_HOST_URL', 'VITE_HOST_FILE_URL', 'VITE_WEB_URL', 'VITE_PAGE_URL']

/** A package has no server of its own to be relative to, and both systems refuse what is not encrypted. */
const isWholeAddress = (address = '') => /^https:\/\/[^/].*\/$/.test(address) && URL.canParse(address)

/** What both systems take: Android allows no hyphen, iOS no underscore. */
const isPackageName = (name = '') => /^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/i.test(name)

function isPushFileOf(packageName, file) {
  try {
    const { client } = JSON.parse(readFileSync(file, 'utf8'))
    return client.some(app => app.client_info.android_client_info.package_name === packageName)
  } catch {
    return false
  }
}

/** What goes into the project of a platform, and a sentence for each setting that cannot work there. */
export function readSettings(platform) {
  const env = loadEnv('phone', '.', ['VITE_', 'PHONE_'])
  const { version, versionCode, description } = JSON.parse(readFileSync('package.json', 'utf8'))
  const packageName = env.VITE_PACKAGE_NAME
  const pushFile = env.PHONE_ANDROID_PUSH_FILE
  const hasPush = platform === 'ios' ? env.PHONE_IOS_PUSH === 'on' : existsSync(pushFile)

  const faults = addresses
    .filter(name => !isWholeAddress(env[name]))
    .map(name => `${name} must begin with "https://" and end with "/"; it is "${env[name] ?? ''}"`)
  if (!isPackageName(packageName))
    faults.push(`VITE_PACKAGE_NAME must be a reversed domain of letters and digits; it is "${packageName ?? ''}"`)
  if (platform === 'android' && hasPush && !isPushFileOf(packageName, pushFile))
    faults.push(`PHONE_ANDROID_PUSH_FILE: ${pushFile} is not the push service's file for ${packageName}`)

  return { settings: { packageName, version, versionCode, description, hasPush, pushFile }, faults }
}
