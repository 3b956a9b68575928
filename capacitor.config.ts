import type { CapacitorConfig } from '@capacitor/cli'
import { loadEnv } from 'vite'

// the tests generate their projects elsewhere, so that they leave a developer's own alone
const folder = process.env.PHONE_FOLDER ?? '.'

export default {
  appId: loadEnv('phone', '.').VITE_PACKAGE_NAME,
  appName: 'Ombrelay',
  webDir: `${folder}/dist-phone`,
  android: { path: `${folder}/android` },
  ios: { path: `${folder}/ios` },
  appendUserAgent: 'OmbrelayApp',
  // what shows between the system's start screen and the app's
  backgroundColor: '#326eb9',
  // the log would hold every request, with its token
  loggingBehavior: 'none',
  plugins: {
    // light text and icons, for a dark bar
    SystemBars: { style: 'DARK', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
    // both systems show a message that arrives while the app runs only when they are told to
    PushNotifications: { presentationOptions: ['banner', 'list', 'sound'] },
  },
} satisfies CapacitorConfig
