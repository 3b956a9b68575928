/*
 * Walks through the packaged app in a browser page while the `phone` fixture plays the native
 * side. A test replaces plugin methods on `phone.plugins` or emits native events, acts on the
 * page, and then reads the calls recorded by `phone.asked`, which also lists calls to replaced
 * methods. Replacements must be in place before the step that triggers the call. Calls arrive some
 * time after a click, so they are mostly polled for; where something must not happen, a test first
 * waits for a sign that the app got that far.
 */
import { devices, type Page } from '@playwright/test'
import type { App } from '../app'
import { backEnd, packagedApp } from './build'
import { expect, photo, test, type Phone } from './phone'
import { refuse } from './plugins'

const login = 'pages/index/index'
const workbench = 'pages/tabbar/staging/staging'
const feedback = 'pages/public/feedback/create'
const stockIn = 'pages/stocks/stockin/create'
const sales = 'pages/sells/sell/index'
const mapPage = 'pages/customers/customer/location'

/**
 * The name must match in full: on the share sheet, `分享` would otherwise also match `分享网址` and
 * `分享图片`.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const openTab = (page: Page, name: string) => page.getByRole('navigation').getByRole('button', { name }).click()

/** Addresses that the app leaves to the system, by going there. */
async function handedOver(page: Page) {
  // The returned array is live and grows as the page navigates, so this must be called before the
  // click and the result polled afterwards. The browser reports the request itself, which also
  // covers schemes such as `tel:` that it cannot load. CDP sessions exist only in Chromium.
  const addresses: string[] = []
  const session = await page.context().newCDPSession(page)
  session.on('Page.frameRequestedNavigation', ({ url }) => addresses.push(url))
  await session.send('Page.enable')
  return addresses
}

/** The size of a picture, and the colour of its first dot. */
const lookAt = (page: Page, picture: Buffer) =>
  page.evaluate(async base64 => {
    // The picture crosses into the page as base64, because arguments of `evaluate` must be
    // serialisable, and is turned back into a blob through a data address.
    const image = await createImageBitmap(await (await fetch(`data:;base64,${base64}`)).blob())
    // The picture is drawn unscaled at the origin of a canvas of one dot, so only its top left dot
    // lands there.
    const pen = new OffscreenCanvas(1, 1).getContext('2d')!
    pen.drawImage(image, 0, 0)
    const [red, , blue] = pen.getImageData(0, 0, 1, 1).data
    return { width: image.width, height: image.height, red, blue }
  }, picture.toString('base64'))

test('a sign-in outlives a restart, and so does its end', async ({ app, page, phone }) => {
  await phone.start()
  await page.getByLabel('账号/手机号').fill('admin')
  await page.getByLabel('输入密码').fill('123456')
  await button(page, '登录').click()
  await expect(app.top(workbench)).toBeVisible()

  // Starts again without signing in: reaching the workbench proves that the session was read from
  // storage.
  await phone.start()
  await expect(app.top(workbench)).toBeVisible()
  await openTab(page, '我的')
  await page.getByRole('button', { name: '退出系统' }).click()
  await app.agree()
  await expect(app.top(login)).toBeVisible()
  // The login page may show before the stored token is erased. Without this wait, the next start
  // could still find it.
  await expect.poll(() => phone.preferences.has('token')).toBe(false)

  await phone.start()
  await expect(app.top(login)).toBeVisible()
  // Signing out removes the token but not the consent to the privacy terms, so the user is not
  // asked for that again.
  expect(phone.preferences.get('device.privacyConsent')).toBe('1')
})

test('the back key closes a sheet, then the page, then the app', async ({ app, page, phone }) => {
  await phone.open(feedback)
  await button(page, '添加图片').click()
  await expect(page.getByText('从相册选择', { exact: true })).toBeVisible()
  await phone.pressBack()
  await expect(page.getByText('从相册选择', { exact: true })).toBeHidden()
  await expect(app.top(feedback)).toBeVisible()
  await phone.pressBack()
  await expect(app.top(workbench)).toBeVisible()
  // The first two presses were used up by the sheet and the page; only a press on the workbench
  // may leave the app.
  expect(phone.asked('App', 'exitApp')).toEqual([])
  await phone.pressBack()
  await expect.poll(() => phone.asked('App', 'exitApp')).toHaveLength(1)
})

test('a web view that is too old says so', async ({ page, phone }) => {
  // Init scripts run before any script of the page, so the app's own test of the web view already
  // meets the replaced function. It must be added before the start.
  await page.addInitScript(() => (CSS.supports = () => false))
  // the page stops its own loading
  phone.start().catch(() => {})
  await expect(page.getByRole('alert')).toContainText('版本过低')
  await expect(page.getByLabel('加载中')).toHaveCount(0)
})

test('a request ends as in a browser: refused, lost, garbled, too late or done', async ({ app, page, phone }) => {
  await phone.open(feedback)
  await page.getByLabel('问题或意见').fill('扫码没有反应')
  const submit = () => button(page, '提交').click()
  async function expectMessage(text: string) {
    await expect(page.getByRole('dialog').filter({ hasText: text })).toBeVisible()
    await app.agree()
    await expect(page.getByRole('dialog')).toBeHidden()
  }
  // The form stays open with its text after each failure, so the same page is submitted again and
  // again, and the last attempt still sends the original content.
  for (const [fault, text] of [
    ['error', '系统繁忙'],
    ['drop', '网络未连接'],
    ['garbage', '请求失败'],
  ] as const) {
    await app.fail('feedback/create', fault)
    await submit()
    await expectMessage(text)
  }

  // Kept so that the last attempt can succeed. The replacement never settles, which leaves the
  // app's own time limit as the only way for the request to end.
  const { request } = phone.plugins.CapacitorHttp
  phone.plugins.CapacitorHttp.request = () => new Promise(() => {})
  // a minute passes in a tenth of a second, once
  await page.evaluate(() => {
    const { timeout } = AbortSignal
    AbortSignal.timeout = ms => {
      // Put back first, or the call on the next line would come here again without end. With
      // 60,000 ms asked for, the real function gets 100 ms.
      AbortSignal.timeout = timeout
      return AbortSignal.timeout(ms / 600)
    }
  })
  await submit()
  await expectMessage('请求超时')

  phone.plugins.CapacitorHttp.request = request
  await submit()
  await expect(app.top(workbench)).toBeVisible()
  // Earlier attempts may have been recorded too, so the last one is taken.
  expect((await app.sent('feedback/create')).at(-1)!.params).toMatchObject({
    Content: '扫码没有反应',
    Imei: 'installation-1',
    DeviceModel: 'DT50',
    OsVersion: '1.2.3',
    NetType: '6',
  })
})

test.describe('pictures and files', () => {
  async function addFrom(page: Page, source: '拍照' | '从相册选择') {
    await button(page, '添加图片').click()
    await page.getByText(source, { exact: true }).click()
  }

  // Uploads are the requests to `.ashx` addresses; other calls to the server are left out. The
  // plugin is given the multipart body as base64. A `Response` with the original headers parses
  // it, since the boundary between the parts stands in the content type.
  const formsSent = (phone: Phone) =>
    Promise.all(
      phone
        .asked('CapacitorHttp', 'request')
        .filter(({ url }) => url.endsWith('.ashx'))
        .map(({ data, headers }) => new Response(Buffer.from(data, 'base64'), { headers }).formData()),
    )

  /** A picture on which nothing is drawn: black as a JPEG, else transparent. */
  async function blank(page: Page, type: string, width: number, height: number) {
    // `size` holds just the width and height, which `Object.assign` sets on the canvas. The
    // quality of 1 matters for JPEG only; PNG ignores it.
    const address = await page.evaluate(
      ({ type, ...size }) => Object.assign(document.createElement('canvas'), size).toDataURL(type, 1),
      { type, width, height },
    )
    return Buffer.from(address.split(',')[1], 'base64')
  }

  /** Cameras store an upright photo on its side, with a note to turn it. */
  function upright(jpeg: Buffer) {
    const note = 'ffe100224578696600004d4d002a00000008000101120003000000010006000000000000'
    // A JPEG must keep its two opening bytes in front, so the note is inserted right behind them
    // and the rest follows unchanged.
    return Buffer.concat([jpeg.subarray(0, 2), Buffer.from(note, 'hex'), jpeg.subarray(2)])
  }

  test('a photo and chosen pictures reach the file server whole', async ({ app, page, phone }) => {
    await phone.open(feedback)
    await addFrom(page, '拍照')
    await expect(button(page, '查看照片.png')).toBeVisible()
    const [form] = await formsSent(phone)
    const fields = [
      'chunk',
      'chunks',
      'realfilename',
      'accesstoken',
      'AttachTypeId',
      'TargetEntityGid',
      'TargetEntityType',
    ]
    // Order is checked as well: the file comes first, under its own name, and the plain fields
    // follow.
    expect([...form.keys()]).toEqual(['照片.png', ...fields])
    const stored = await fetch((await button(page, '查看照片.png').locator('img').getAttribute('src'))!)
    // Byte for byte the same: a small photo must be uploaded as it is, without being encoded
    // again.
    expect(Buffer.from(await stored.arrayBuffer()).equals(photo)).toBe(true)

    await addFrom(page, '从相册选择')
    // One from the camera and two from the album.
    await expect(app.top(feedback).getByRole('button', { name: /^查看/ })).toHaveCount(3)
  })

  test('large pictures and those of an iPhone’s album leave as JPEG, upright and no larger than needed', async ({
    app,
    page,
    phone,
  }) => {
    await phone.open(feedback)
    const taken = phone.picture('photo.jpg', upright(await blank(page, 'image/jpeg', 4000, 3000)))
    const results = [
      phone.picture('plan.png', await blank(page, 'image/png', 3840, 2400)),
      phone.picture('chat.png', await blank(page, 'image/png', 1440, 9600)),
      // only the web view of iOS draws a real one
      phone.picture('IMG_1.HEIC', await blank(page, 'image/png', 40, 30)),
    ]
    // Both sources are replaced before either is used; the album hands over all three pictures in
    // a single choice.
    Object.assign(phone.plugins.Camera, { takePhoto: async () => taken, chooseFromGallery: async () => ({ results }) })
    const shown = app.top(feedback).getByRole('button', { name: /^查看/ })
    await addFrom(page, '拍照')
    await expect(shown).toHaveCount(1)
    await addFrom(page, '从相册选择')
    await expect(shown).toHaveCount(4)

    const sent: Record<string, object> = {}
    for (const form of await formsSent(phone)) {
      // The file's part is named after the file itself, so the name is read from `realfilename`
      // first and then used to fetch the part. Keying by name makes the order of the uploads
      // irrelevant.
      const name = form.get('realfilename') as string
      const bytes = Buffer.from(await (form.get(name) as File).arrayBuffer())
      sent[name] = { start: bytes.toString('hex', 0, 2), ...(await lookAt(page, bytes)) }
    }
    // The photo is stored as 4000 × 3000, stands upright as 3000 × 4000 and shrinks by 0.48 to
    // 1440 × 1920. The plan is halved, the long chat is scaled by 0.75, and the small picture
    // keeps its size. JPEG knows no transparency, so `red: 255` makes sure that the empty plan
    // became light instead of black.
    expect(sent).toMatchObject({
      'photo.jpg': { start: 'ffd8', width: 1440, height: 1920 },
      'plan.jpg': { start: 'ffd8', width: 1920, height: 1200, red: 255 },
      'chat.jpg': { start: 'ffd8', width: 1080, height: 7200 },
      'IMG_1.jpg': { start: 'ffd8', width: 40, height: 30 },
    })
  })

  test('a photo that is still being shrunk is not left behind', async ({ app, page, phone }) => {
    await phone.open(feedback)
    await page.getByLabel('问题或意见').fill('见照片')
    // Holds back the reading of the photo from the phone until `release` is called, so the form is
    // submitted while the picture is surely unfinished.
    const release = await app.hold('_capacitor_file_')
    await addFrom(page, '拍照')
    await expect(page.getByText('上传中...')).toBeVisible()
    // `dispatchEvent` delivers the click without checking whether something covers the button,
    // such as the progress message.
    await button(page, '提交').dispatchEvent('click')
    // Gives a premature submission time to go out before the photo is released. One id in
    // `ImageIds` then shows that the form waited for the upload.
    await app.settled()
    release()
    expect((await app.lastSent('feedback/create')).ImageIds).toHaveLength(1)
  })

  test('a cancelled photo says nothing; a refused camera leads to the settings', async ({ app, page, phone }) => {
    await phone.open(feedback)
    phone.plugins.Camera.takePhoto = refuse('the process was canceled', 'OS-PLUG-CAMR-0006')
    await addFrom(page, '拍照')
    // Waits until the refusal has been delivered; a check for the dialog straight after the click
    // would pass before anything had happened.
    await expect.poll(() => phone.asked('Camera', 'takePhoto')).toHaveLength(1)
    await expect(page.getByRole('dialog')).toBeHidden()

    phone.plugins.Camera.takePhoto = refuse("Couldn't access camera", 'OS-PLUG-CAMR-0003')
    phone.plugins.Camera.requestPermissions = async () => ({ camera: 'denied', photos: 'denied' })
    await addFrom(page, '拍照')
    await expect(page.getByText('授权失败')).toBeVisible()
    // Compares the calls of the whole test, so it also shows that the cancelled photo asked for no
    // permission. The album's permission is not requested along with the camera's.
    expect(phone.asked('Camera', 'requestPermissions')).toEqual([{ permissions: ['camera'] }])
    await app.agree('设置')
    await expect
      .poll(() => phone.asked('NativeSettings', 'open'))
      .toMatchObject([{ optionAndroid: 'application_details' }])
  })

  test('a refused album leads to the settings on Android 9; later ones need no permission', async ({
    app,
    page,
    phone,
  }) => {
    // API level 28 is Android 9, where the album can only be read with the storage permission.
    Object.assign(phone, { sdk: 28, allowsStorage: false })
    await phone.open(feedback)
    await addFrom(page, '从相册选择')
    await app.agreeTo('授权失败', '取消')

    phone.sdk = 33
    phone.plugins.Camera.chooseFromGallery = refuse('Unable to get image')
    await addFrom(page, '从相册选择')
    // Here the failure comes from the picker. The app asks about permissions again, and only after
    // that has settled does a missing dialog mean that it did not blame a permission.
    await expect.poll(() => phone.asked('Camera', 'requestPermissions')).toHaveLength(2)
    await app.settled()
    await expect(page.getByRole('dialog')).toBeHidden()
  })

  test('a file is downloaded for the viewer, on Android 10 too; a failed download leaves the page usable', async ({
    page,
    phone,
  }) => {
    // API level 29 is Android 10.
    phone.sdk = 29
    await phone.open(feedback)
    // the shortest way to a stored file that is no picture
    phone.plugins.Camera.takePhoto = async () => phone.picture('报告.pdf')
    await addFrom(page, '拍照')
    // Kept to be put back, so the second click on the same file succeeds and shows that the
    // failure left nothing blocked.
    const { downloadFile } = phone.plugins.FileTransfer
    phone.plugins.FileTransfer.downloadFile = refuse('Failed to connect', 'OS-PLUG-FLTR-0008')
    await button(page, '查看报告.pdf').click()
    await expect.poll(() => phone.asked('FileTransfer', 'downloadFile')).toHaveLength(1)

    phone.plugins.FileTransfer.downloadFile = downloadFile
    await button(page, '查看报告.pdf').click()
    const viewed = () => phone.asked('FileViewer', 'openDocumentFromLocalPath')
    // The button was pressed twice but the viewer opened once: the failed download must not reach
    // it.
    await expect.poll(viewed).toEqual([{ path: expect.stringMatching(/\.pdf$/) }])
    // The upload, the storage and the download together must return the bytes that the phone
    // handed out.
    expect(phone.files.get(viewed()[0].path)!.equals(photo)).toBe(true)
  })
})

test.describe('codes', () => {
  test('the camera reads one; giving up changes nothing', async ({ app, page, phone }) => {
    await phone.open(stockIn)
    const scanner = phone.plugins.CapacitorBarcodeScanner
    const { scanBarcode } = scanner
    // Giving up arrives as a rejection. It is played first, so the real scan afterwards also
    // proves that the page still works.
    scanner.scanBarcode = refuse('the process was cancelled', 'OS-PLUG-BARC-0006')
    await button(page, '扫码').click()
    await expect.poll(() => phone.asked('CapacitorBarcodeScanner', 'scanBarcode')).toHaveLength(1)
    scanner.scanBarcode = scanBarcode
    await button(page, '扫码').click()
    await expect(app.top(stockIn).getByText('HP0001')).toBeVisible()
    // A single query for the whole test: the cancelled scan looked up nothing.
    expect(await app.sent('goods/list')).toHaveLength(1)
  })

  // Readers differ in where they put the code. As bytes, it stands in `barocode` and the `value`
  // beside it must be ignored; with an empty `barocode`, `value` is used. Both must find the same
  // item.
  for (const [kind, extras] of Object.entries({
    bytes: { barocode: [...Buffer.from('6925010000000')], value: 'other' },
    text: { barocode: [], value: '6925010000000' },
  })) {
    test(`a handheld reader broadcasts one as ${kind}`, async ({ app, phone }) => {
      await phone.open(stockIn)
      // Waits for the empty form, so the broadcast does not arrive while the page is still
      // opening.
      await expect(app.top(stockIn).getByText('点击选择货品')).toBeVisible()
      await phone.broadcast(extras)
      await expect(app.top(stockIn).getByText('HP0001')).toBeVisible()
    })
  }
})

test.describe('speech', () => {
  async function speak(page: Page, phone: Phone, words: string) {
    // Counting the earlier starts lets a test speak several times: each round waits for one start
    // more than before and emits nothing until the app listens.
    const before = phone.asked('SpeechRecognition', 'start').length
    await page.getByRole('button', { name: '语音输入' }).click()
    await expect.poll(() => phone.asked('SpeechRecognition', 'start')).toHaveLength(before + 1)
    // Partial results repeat all that was heard so far, so a later one must replace the earlier
    // one: `漏` and then `漏水` give `漏水`, not `漏漏水`.
    await phone.emit('SpeechRecognition', 'partialResults', { matches: [words.slice(0, 1)] })
    await phone.emit('SpeechRecognition', 'partialResults', { matches: [words] })
  }

  test('what was said is kept after silence and after 说完了, but not after Back', async ({ page, phone }) => {
    await phone.open(feedback)
    const text = page.getByLabel('问题或意见')
    await speak(page, phone, '漏水')
    // The recogniser stops by itself after silence, and the words heard until then are kept.
    await phone.emit('SpeechRecognition', 'listeningState', { state: 'stopped', reason: 'results' })
    await expect(text).toHaveValue('漏水')

    await speak(page, phone, '严重')
    await button(page, '说完了').click()
    // A new round adds to the text already in the field instead of replacing it.
    await expect(text).toHaveValue('漏水严重')

    await speak(page, phone, '算了')
    await phone.pressBack()
    await expect.poll(() => phone.listenersOf('SpeechRecognition')).toEqual([])
    // Two calls for three rounds: `说完了` and Back each stop the recogniser, while the first round
    // had already ended by itself.
    expect(phone.asked('SpeechRecognition', 'stop')).toHaveLength(2)
    await expect(text).toHaveValue('漏水严重')
  })

  test('a phone without a recogniser does not listen for ever, a refused microphone not at all', async ({
    page,
    phone,
  }) => {
    await phone.open(feedback)
    phone.plugins.SpeechRecognition.start = refuse('Speech recognition service is not available.')
    await page.getByRole('button', { name: '语音输入' }).click()
    await expect.poll(() => phone.asked('SpeechRecognition', 'start')).toHaveLength(1)
    await expect(page.getByText('请说话…')).toBeHidden()

    phone.plugins.SpeechRecognition.requestPermissions = async () => ({ speechRecognition: 'denied' })
    await page.getByRole('button', { name: '语音输入' }).click()
    await expect(page.getByText('需要麦克风权限')).toBeVisible()
    // Still the one start from before: without the permission the recogniser is not even tried.
    expect(phone.asked('SpeechRecognition', 'start')).toHaveLength(1)
  })
})

test.describe('the map page', () => {
  const noSatellites = refuse('Could not obtain location in time', 'OS-PLUG-GLOC-0010')

  test('it is handed the position, and goes with the page', async ({ app, page, phone }) => {
    await phone.open(mapPage)
    // as the maps of the mainland count it
    await expect(app.top(mapPage)).toContainText(/坐标：116\.38404\d*,39\.91334/)
    // The position is handed to the map page by a script call with plain numbers, the longitude
    // first.
    expect(phone.asked('CapgoInAppBrowser', 'executeScript')[0].code).toMatch(
      /^customerMsgFromApp\({"lng":[\d.]+,"lat":[\d.]+}\)$/,
    )
    const { x, y, width, height } = phone.asked('CapgoInAppBrowser', 'openWebView')[0]
    // The native view lies over the page instead of inside it, so its rectangle must match the
    // space that the page keeps free for the map.
    expect({ x, y, width, height }).toEqual(await page.getByLabel('地图').boundingBox())
    await button(page, '确定').click()
    await expect.poll(() => phone.webView).toBeUndefined()
    // Listeners left behind would still react when the next map is opened.
    await expect.poll(() => phone.listenersOf('CapgoInAppBrowser')).toEqual([])
  })

  test('indoors on Android the web view finds the position', async ({ app, context, phone }) => {
    // without Google's services the plugin asks the satellites, whatever the accuracy
    phone.plugins.Geolocation.getCurrentPosition = noSatellites
    // With the plugin failing, the position can only come from the browser's own geolocation,
    // which needs both this permission and a set position.
    await context.grantPermissions(['geolocation'])
    await context.setGeolocation({ longitude: 121.5272106, latitude: 31.1774276 })
    await phone.open(mapPage)
    // Shows that the conversion also applies to this source: 121.52721 becomes 121.53154 and
    // 31.17743 becomes 31.1753.
    await expect(app.top(mapPage)).toContainText(/坐标：121\.53154\d*,31\.1753/)
  })

  test.describe(() => {
    // `test.use` applies to the whole group, so this group holds just the one test that must look
    // like an iPhone.
    test.use({ userAgent: devices['iPhone 13'].userAgent })

    test('indoors on iOS the plugin does', async ({ app, phone }) => {
      const { getCurrentPosition } = phone.plugins.Geolocation
      // Only a request for high accuracy fails. The test therefore passes only if the app asks
      // again without it.
      phone.plugins.Geolocation.getCurrentPosition = options =>
        options?.enableHighAccuracy ? noSatellites() : getCurrentPosition()
      await phone.open(mapPage)
      await expect(app.top(mapPage)).toContainText(/坐标：116\.38404/)
    })
  })

  test('a map that cannot load says so, and leaves no view over the app', async ({ app, page, phone }) => {
    const { reach } = phone
    // Just the map's web pages are sent to a port where no server is expected; everything else
    // goes through the original function, so the app itself still loads.
    phone.reach = address => (address.startsWith(`${backEnd}/api/web/`) ? 'http://localhost:1' : reach(address))
    await phone.open(mapPage)
    await expect(page.getByText('网页加载失败')).toBeVisible()
    await expect.poll(() => phone.webView).toBeUndefined()
    expect(phone.asked('CapgoInAppBrowser', 'close')).toMatchObject([{ id: 'view-1' }])
    await expect(app.top(mapPage)).toBeVisible()
  })

  test('it makes room for a refusal, and its back key closes the page', async ({ app, page, phone }) => {
    phone.plugins.Geolocation.requestPermissions = async () => ({ location: 'denied', coarseLocation: 'denied' })
    await phone.open(mapPage)
    await expect(page.getByText('授权失败')).toBeVisible()
    // The native view covers whatever the page draws, so it has to be hidden for as long as the
    // dialog needs an answer.
    await expect.poll(() => phone.showsWebView).toBe(false)
    await app.agree('取消')
    await expect.poll(() => phone.showsWebView).toBe(true)
    expect(phone.asked('Geolocation', 'getCurrentPosition')).toEqual([])

    // Called directly on the plugin, this plays the view being closed from its own side. The app
    // must leave the page without asking for another close, which the empty list below confirms.
    await phone.plugins.CapgoInAppBrowser.close()
    await expect(app.top(workbench)).toBeVisible()
    expect(phone.asked('CapgoInAppBrowser', 'close')).toEqual([])
  })
})

test.describe('push messages', () => {
  const message = {
    Title: '待审核',
    Content: '入库单',
    TargetEntityType: 'StockIn',
    TargetEntityGid: 'g',
    TargetEntityId: 0,
  }
  const view = 'pages/stocks/stockin/view'

  test('the phone is reported, and a tap opens the record, on our notification as on the system’s', async ({
    app,
    phone,
  }) => {
    await phone.open()
    // The report is sent some time after the start, so `params` is undefined for the first polls.
    await expect
      .poll(async () => (await app.sent('updateclient'))[0]?.params)
      .toMatchObject({ ClientId: 'token-1', ClientVendor: 'Maker' })

    await phone.push(message)
    await expect.poll(() => phone.asked('LocalNotifications', 'schedule')).toHaveLength(1)
    // The very object that the app scheduled is returned with the tap, so the record can only be
    // found if the app stored what it needs in it.
    const [notification] = phone.asked('LocalNotifications', 'schedule')[0].notifications
    expect(notification).toMatchObject({ title: '待审核', body: '入库单', isExactNotification: false })
    await phone.emit('LocalNotifications', 'localNotificationActionPerformed', { actionId: 'tap', notification })
    await expect(app.top(view)).toBeVisible()

    await phone.pressBack()
    await expect(app.top(workbench)).toBeVisible()
    // A notification shown by the system carries the message under `data`; it must lead to the
    // same page as our own.
    await phone.emit('PushNotifications', 'pushNotificationActionPerformed', {
      actionId: 'tap',
      notification: { id: '2', data: message },
    })
    await expect(app.top(view)).toBeVisible()
  })

  test('a message shows once, with a text of its own as without', async ({ phone }) => {
    await phone.open()
    // Messages are sent only after the registration, when the app is ready to receive them.
    await expect.poll(() => phone.asked('PushNotifications', 'register')).toHaveLength(1)
    await phone.push(message, { title: message.Title, body: message.Content })
    await phone.push({ ...message, Title: '新工单' })
    // The first message has a text that the system shows, so the app must not add its own; the
    // second has none, so the app has to. Exactly two notifications rule out a double.
    await expect.poll(() => phone.notifications).toEqual(['待审核', '新工单'])
  })

  test('a user who refuses them is not registered', async ({ app, phone }) => {
    phone.plugins.PushNotifications.requestPermissions = async () => ({ receive: 'denied' })
    await phone.open()
    await expect.poll(() => phone.asked('PushNotifications', 'requestPermissions')).toHaveLength(1)
    // Leaves time for a registration that should not come; without it the empty list would prove
    // nothing.
    await app.settled()
    expect(phone.asked('PushNotifications', 'register')).toEqual([])
  })

  test('a package without a push service never calls it', async ({ page, phone }) => {
    phone.installed = packagedApp.withoutPush
    // Set up before the app opens, since a response that arrives earlier would be missed, and
    // awaited only afterwards. Once the script for push has loaded, the app has reached the point
    // where it could call the service.
    const asksForPush = page.waitForResponse(/assets\/push-.*\.js/)
    await phone.open()
    await asksForPush
    await page.waitForLoadState('networkidle')
    // Using another tab shows that the app survived the missing service.
    await openTab(page, '我的')
    await expect(page.getByRole('button', { name: '退出系统' })).toBeVisible()
    expect(phone.listenersOf('PushNotifications')).toEqual([])
    expect(phone.asked('PushNotifications', 'register')).toEqual([])
  })
})

test.describe('sharing', () => {
  /** Opens the share sheet of a document; resolves its link. */
  async function openSheet(app: App, phone: Phone) {
    await phone.open(sales)
    await app.tapRow(sales, '')
    await button(app.page, '分享').click()
    return (await app.page.getByText(/^https:/).textContent())!
  }

  test('a link is copied and shared; closing the share sheet is no failure', async ({ app, page, phone }) => {
    const link = await openSheet(app, phone)
    await button(page, '一键复制').click()
    await expect.poll(() => phone.clipboard).toBe(`访问链接：${link}`)

    phone.plugins.Share.share = refuse('Share canceled')
    await button(page, '分享网址').click()
    await expect.poll(() => phone.asked('Share', 'share')).toEqual([{ text: '分享网址', url: link }])
    // Both refusals are plain rejections that differ in their message: closing the sheet counts as
    // the user's choice, while any other reason is shown as it came.
    phone.plugins.Share.share = refuse('没有可用的应用')
    await button(page, '分享网址').click()
    await expect(page.getByText('没有可用的应用')).toBeVisible()
  })

  test('the picture shows the wide form of a page of another origin', async ({ app, page, phone }) => {
    const link = await openSheet(app, phone)
    const narrow = 'https://web.ombrelay.test/share/accessm.html?k=1'
    // The link leads on to the narrow page by script, as a real share page may do. The two forms
    // differ in colour, so the finished picture tells which one was captured.
    phone.web.set(link, `<script>location.replace('${narrow}')</script>`)
    phone.web.set(narrow, '<body style="background: red">')
    phone.web.set(narrow.replace('accessm', 'access'), '<body style="background: blue">')
    await button(page, '分享图片').click()
    // Loading, capturing and saving take longer than the usual wait, hence the longer limit.
    await expect.poll(() => phone.asked('Share', 'share'), { timeout: 20_000 }).toHaveLength(1)
    // The view stays hidden from the user and gives itself out as a desktop browser.
    expect(phone.asked('CapgoInAppBrowser', 'openWebView')).toMatchObject([
      { hidden: true, customUserAgent: expect.stringContaining('Windows') },
    ])
    await expect.poll(() => phone.webView).toBeUndefined()

    const [file] = phone.asked('Share', 'share')[0].files
    expect(file).toMatch(/share_img_\d+\.jpg$/)
    const { red, blue } = await lookAt(page, phone.files.get(file)!)
    // A blue page gives a difference near 255 and a red one near -255; the margin allows for the
    // losses of JPEG.
    expect(blue - red).toBeGreaterThan(200)
  })

  test('a page that never loads is given up after 20 seconds', async ({ app, page, phone }) => {
    // Must be installed before the sheet opens, so that the timers of the page run on the
    // controlled clock.
    await page.clock.install()
    await openSheet(app, phone)
    // The view opens but reports no event, neither loaded nor failed. `close` is replaced as well,
    // because `phone` itself never opened a view with this id.
    Object.assign(phone.plugins.CapgoInAppBrowser, {
      openWebView: async () => ({ id: 'silent' }),
      close: async () => {},
    })
    await button(page, '分享图片').click()
    // The clock may jump only after the view was requested; before that, the time limit might not
    // be running yet.
    await expect.poll(() => phone.asked('CapgoInAppBrowser', 'openWebView')).toHaveLength(1)
    await page.clock.fastForward(20_000)
    await expect(page.getByText('生成图片超时')).toBeVisible()
    await expect.poll(() => phone.asked('CapgoInAppBrowser', 'close')).toMatchObject([{ id: 'silent' }])
  })

  // Each entry breaks a different stage, in the order in which the picture is made: loading the
  // page, capturing it and writing the file. The key is the message the user must see.
  const faults: Record<string, (phone: Phone) => unknown> = {
    网页加载失败: phone => phone.web.clear(),
    截图失败: phone => (phone.plugins.CapgoInAppBrowser.takeScreenshot = refuse('WebView is not ready')),
    保存图片失败: phone => (phone.plugins.Filesystem.writeFile = refuse('No space left')),
  }
  for (const [text, cause] of Object.entries(faults)) {
    test(`a picture that fails says ${text}, and its web view goes`, async ({ app, page, phone }) => {
      phone.web.set(await openSheet(app, phone), '<p>1</p>')
      // Comes after the page was registered, because the first cause works by emptying `phone.web`
      // again.
      cause(phone)
      await button(page, '分享图片').click()
      await expect(page.getByText(text)).toBeVisible()
      await expect.poll(() => phone.webView).toBeUndefined()
      // A failed picture must not open the share sheet, not even with an empty file.
      expect(phone.asked('Share', 'share')).toEqual([])
    })
  }
})

test('a note takes the clipboard’s text, when there is one', async ({ page, phone }) => {
  await phone.open('pages/oa/notepad/create')
  await button(page, '粘贴').click()
  await expect(page.getByText('剪贴板没有文字')).toBeVisible()
  phone.clipboard = '滤芯两只'
  await button(page, '粘贴').click()
  await expect(page.getByText('滤芯两只')).toBeVisible()
})

test('the update check, web pages and the app shop are reached from 我的', async ({ page, phone }) => {
  await phone.open()
  await openTab(page, '我的')
  await expect
    .poll(() => phone.asked('CapacitorHttp', 'request').some(({ url }) => url.includes('cu/check')))
    .toBe(true)
  await page.getByRole('button', { name: '帮助' }).click()
  await expect.poll(() => phone.asked('Browser', 'open')).toEqual([{ url: expect.stringMatching(/help\/$/) }])
  const addresses = await handedOver(page)
  await page.getByRole('button', { name: /评/ }).click()
  // The shop is addressed by package name, so this must agree with the name the app was built
  // with.
  await expect.poll(() => addresses).toEqual(['market://details?id=cn.example.service'])
})

test('a number goes to the dialler', async ({ app, page, phone }) => {
  await phone.open('pages/basics/staff/staff')
  const addresses = await handedOver(page)
  const number = app
    .top()
    .getByText(/^1\d{10}$/)
    .first()
  // The expected number is read from the page, so the test does not depend on which member of
  // staff is listed first.
  const dialled = (await number.textContent())!.trim()
  await number.click()
  await expect.poll(() => addresses).toEqual([`tel:${dialled}`])
})
