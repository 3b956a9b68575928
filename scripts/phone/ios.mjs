import { join } from 'node:path'
import { MobileProject } from '@trapezedev/project'
import { appendOnce } from './files.mjs'

/** The web view is the system's, and this is the oldest that runs the built code. */
const oldestIos = '16.4'

const position = '用于考勤打卡、位置签到和确定客户位置'

const info = {
  CFBundleDevelopmentRegion: 'zh_CN',
  UIUserInterfaceStyle: 'Light',
  UIStatusBarStyle: 'UIStatusBarStyleLightContent',
  NSCameraUsageDescription: '用于拍摄工单和货品的照片，以及扫描条码',
  NSPhotoLibraryUsageDescription: '用于从相册选择要上传的图片',
  NSPhotoLibraryAddUsageDescription: '用于把图片保存到相册',
  NSLocationWhenInUseUsageDescription: position,
  NSLocationAlwaysAndWhenInUseUsageDescription: position,
  NSMicrophoneUsageDescription: '用于语音输入',
  NSSpeechRecognitionUsageDescription: '用于把您说的话转成文字',
}

/** The push plugin learns the phone's address only when the app passes it on, as its documentation asks. */
const passingOn = `extension AppDelegate {
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
}`

export async function writeProject(path, { packageName, version, versionCode, hasPush }) {
  const project = new MobileProject('.', { ios: { path: join(path, 'App') } })
  await project.load()
  const { ios } = project
  const target = ios.getAppTargetName()
  for (const build of ios.getBuildConfigurationNames(target)) {
    ios.setBundleId(target, build, packageName)
    ios.setBuildProperty(target, build, 'MARKETING_VERSION', version)
    ios.setBuildProperty(target, build, 'CURRENT_PROJECT_VERSION', String(versionCode))
    ios.setBuildProperty(target, build, 'IPHONEOS_DEPLOYMENT_TARGET', oldestIos)
  }
  await ios.updateInfoPlist(target, null, info, { replace: true })
  // Xcode makes it "production" when it signs for the shop
  await ios.addEntitlements(target, null, { 'aps-environment': 'development' })
  if (!hasPush) delete (await ios.getEntitlements(target))['aps-environment']
  await project.commit()
  if (hasPush) appendOnce(join(path, 'App/App/AppDelegate.swift'), passingOn)
}
