const env = import.meta.env

export interface DemoAccount {
  Name: string
  LoginName: string
  LoginPwd: string
}

/** Everything that an installation of the app sets; the values and what they mean stand in `.env`. */
export const settings = {
  hostUrl: env.VITE_HOST_URL as string,
  hostFileUrl: env.VITE_HOST_FILE_URL as string,
  webUrl: env.VITE_WEB_URL as string,
  pageUrl: env.VITE_PAGE_URL as string,
  clientKey: Number(env.VITE_CLIENT_KEY),
  clientSecret: env.VITE_CLIENT_SECRET as string,
  demoAccounts: JSON.parse(env.VITE_DEMO_ACCOUNTS || '[]') as DemoAccount[],
  support: {
    tel: env.VITE_SUPPORT_TEL as string,
    group: env.VITE_SUPPORT_GROUP as string,
    groupAndroidUrl: env.VITE_SUPPORT_GROUP_ANDROID as string,
    groupIosUrl: env.VITE_SUPPORT_GROUP_IOS as string,
    address: env.VITE_SUPPORT_ADDRESS as string,
    picture: env.VITE_SUPPORT_PICTURE as string,
  },
  appId: Number(env.VITE_APP_ID),
  appGid: env.VITE_APP_GID as string,
  appModuleGid: env.VITE_APP_MODULE_GID as string,
  packageName: env.VITE_PACKAGE_NAME as string,
  appleId: env.VITE_APPLE_ID as string,
  mapKey: env.VITE_MAP_KEY as string,
  mapSecurity: env.VITE_MAP_SECURITY as string,
  amapMiniKey: env.VITE_MAP_SERVICE_KEY as string,
}
