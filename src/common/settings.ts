/**
 * Collects the `VITE_…` variables of the build into one object, put together once on import.
 * Numeric ids pass through `Number`, so an absent one becomes NaN. The demo accounts are JSON
 * text: absent or empty gives an empty list, malformed text throws on import.
 */
const env: Record<`VITE_${string}`, string> = import.meta.env

/**
 * The cast checks nothing at run time, so the JSON keys must match these names.
 */
export interface DemoAccount {
  Name: string
  LoginName: string
  LoginPwd: string
}

/** Everything that an installation of the app sets; the values and what they mean stand in `.env`. */
export const settings = {
  hostUrl: env.VITE_HOST_URL,
  hostFileUrl: env.VITE_HOST_FILE_URL,
  webUrl: env.VITE_WEB_URL,
  pageUrl: env.VITE_PAGE_URL,
  clientKey: Number(env.VITE_CLIENT_KEY),
  clientSecret: env.VITE_CLIENT_SECRET,
  demoAccounts: JSON.parse(env.VITE_DEMO_ACCOUNTS || '[]') as DemoAccount[],
  support: {
    tel: env.VITE_SUPPORT_TEL,
    group: env.VITE_SUPPORT_GROUP,
    groupAndroidUrl: env.VITE_SUPPORT_GROUP_ANDROID,
    groupIosUrl: env.VITE_SUPPORT_GROUP_IOS,
    address: env.VITE_SUPPORT_ADDRESS,
    picture: env.VITE_SUPPORT_PICTURE,
  },
  appId: Number(env.VITE_APP_ID),
  appGid: env.VITE_APP_GID,
  appModuleGid: env.VITE_APP_MODULE_GID,
  packageName: env.VITE_PACKAGE_NAME,
  appleId: env.VITE_APPLE_ID,
  mapKey: env.VITE_MAP_KEY,
  mapSecurity: env.VITE_MAP_SECURITY,
  amapMiniKey: env.VITE_MAP_SERVICE_KEY,
}
