/*
 * Gives the app its identity, its back-end addresses and the links to its web pages. Values that
 * the store may override are functions, read anew at each call; the plain constants are fixed once
 * the module has loaded.
 */
import { store } from '@/platform/store'
import { version, versionCode } from '../../../package.json'
import { settings } from '../settings'
import { isNull } from './text'

/** A stored value that is not blank takes the built-in one's place. */
const stored = <T>(key: string, builtIn: T) => {
  const value = store.get(key)
  return isNull(value) ? builtIn : value
}

export const hostUrl = () => stored('HostUrl', settings.hostUrl)
export const hostFileUrl = () => settings.hostFileUrl
export const AppId = () => stored('AppId', settings.appId)
export const AppGid = () => settings.appGid
export const AppName = () => stored('AppName', '版')
export const AppModuleGid = settings.appModuleGid
export const AppModuleName = 'Ombrelay'
export const verStr = version
export const verCode = String(versionCode)
export const PackageName = settings.packageName
export const AppleId = settings.appleId
export const AppIntroduce =
  'Ombrelay 是面向设备维修、安装和维保企业的售后服务云系统。从客户报修、派工、上门处理到结算回访，每张工单的进度都清清楚楚；' +
  '客户档案、备件仓库、采购销售和往来账款同步更新。师傅在现场用手机就能签到、拍照、领料和请客户签字，管理者随时掌握服务质量与经营情况。'

/**
 * The paths are appended as they are, so `settings.webUrl` has to end with a slash.
 */
export const clauseUrl = settings.webUrl + 'clause/ombry.html'
export const privacyUrl = settings.webUrl + 'privacy/ombry.html'
export const helpUrl = settings.webUrl + 'help/'
export const perinfolistUrl = settings.webUrl + 'privacy/perinfolist.html'
export const privacySDKlistUrl = settings.webUrl + 'privacy/privacySDKlist.html'
export const perprivacylistUrl = settings.webUrl + 'privacy/perprivacylist.html'
export const AppDownLoad = settings.webUrl + 'm/ombry.html'
export const AppQrcode = settings.webUrl + 'img/ombry_mobile_qrcode.png'
