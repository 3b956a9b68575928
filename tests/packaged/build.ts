import { join } from 'node:path'

/** Where the tests generate their projects. */
export const folder = 'node_modules/.cache/phone'

/** No browser reaches this host: only the stand-in for the phone knows the way to the back end. */
export const backEnd = 'https://api.ombrelay.test'

export const androidMain = join(folder, 'android/app/src/main')

/** The app as each project holds it. The tests leave Android's with push messages, that of iOS without. */
export const packagedApp = {
  withPush: join(androidMain, 'assets/public'),
  withoutPush: join(folder, 'ios/App/App/public'),
}
