import { openDocument } from '@/platform/documents'
import { shrinkPictures, takePictures, type Picture } from '@/platform/pictures'
import { store } from '@/platform/store'
import { target } from '@/shell/target'
import { rightCodes } from '../rightCodes'
import { openPage, watchPlace } from '@/shell/stack'
import type { ApiResponse, Attachment, Rec } from '../types'
import { confirm, showActionSheet, showLoading, showSuccess } from './feedback'
import { checkPermission, permissionHelper, type PermissionHelper } from './permissions'
import { demand } from './request'
import { P } from './rights'
import { getToken } from './session'
import { isWebPage, sendFiles, type FileOwner, type Upload } from './uploads'

export type { FileOwner }

export interface UploadOptions extends Upload {
  /** no message about the success */
  t?: unknown
}

function tellUploaded() {
  if (!isWebPage()) showSuccess('上传成功', 1000)
}

/** Sends one file and shows how it ended; `done` hears a success only. */
export async function uploadFile(options: UploadOptions, done?: (res: ApiResponse<Attachment[]>) => void) {
  const upload = (await sendFiles([options]))[0]!
  if (upload.end === 'failed') confirm(upload.why)
  if (upload.end !== 'stored') return
  if (!options.t) tellUploaded()
  done?.(upload.res)
}

export interface ImageOptions {
  /** 0 camera, 1 album, 2 the user chooses */
  sourceTypeIndex?: 0 | 1 | 2
  /** most pictures at once */
  count?: number
  targetType?: string
  fileParams?: FileOwner
  /** runs once before the uploads start; not at all when nothing was picked */
  startCb?(): void
  permision?: PermissionHelper
}

/**
 * Lets the user take or pick pictures and uploads them; `onFile` hears each stored file.
 * Resolves the stored files as soon as all uploads have ended, however they ended.
 */
export async function chooseImage(options: ImageOptions, onFile?: (file: Attachment) => void): Promise<Attachment[]> {
  const { permision = permissionHelper, targetType, fileParams } = options
  if (!(await mayUseCamera(permision))) return []
  const picked = await pick(options, permision)
  if (!picked.length) return []
  options.startCb?.()
  const pictures = await shrinkPictures(picked).finally(showLoading('上传中...'))

  const uploads = pictures.map(({ path, name }) => ({ filePath: path, fileName: name, targetType, fileParams }))
  const files = await sendUntilStored(uploads)
  for (const { path } of pictures) URL.revokeObjectURL(path)
  if (files.length === pictures.length) tellUploaded()
  for (const file of files) onFile?.(file)
  return files
}

/** A picture just taken exists nowhere else: whatever kept it from being stored, it can be sent again. */
async function sendUntilStored(uploads: Upload[]) {
  const token = getToken()
  const stored = new Map<Upload, Attachment>()
  let open = uploads
  while (open.length) {
    const ends = await sendFiles(open)
    for (const [index, upload] of ends.entries())
      if (upload.end === 'stored') stored.set(open[index]!, asAttachment(upload.res.Data[0]!))
    open = open.filter(upload => !stored.has(upload))
    if (!open.length || token !== getToken()) break
    const reasons = new Set(ends.flatMap(upload => (upload.end === 'failed' ? upload.why : [])))
    const message = [...reasons, `还有 ${open.length} 张图片没有上传。`].join('\n')
    if (!(await confirm(message, undefined, undefined, '重新上传', '放弃'))) break
  }
  return uploads.flatMap(upload => stored.get(upload) ?? [])
}

const asAttachment = ({ Id, FileName, DownloadUrl, Extension, FileSize, AttachTypeId }: Attachment): Attachment => ({
  Id,
  FileName,
  DownloadUrl,
  Extension,
  FileSize,
  AttachTypeId,
})

const consentKey = 'hasRightByCamera'

async function mayUseCamera(helper: PermissionHelper) {
  if (store.get(consentKey) === 'true' || helper.isIOS) return true
  const why = '需要获取您的存储权限和相机权限，以确保图片拍摄、图片上传、视频录制、扫码开单功能正常使用'
  return confirm(why, undefined, undefined, '去授权', '取消', '权限使用说明')
}

const sources = { 拍照: 'camera', 从相册选择: 'album' } as const

async function pick({ sourceTypeIndex = 2, count }: ImageOptions, helper: PermissionHelper): Promise<Picture[]> {
  const chosen = sourceTypeIndex === 2 ? await showActionSheet(Object.keys(sources)) : undefined
  if (sourceTypeIndex === 2 && !chosen) return []
  const source = chosen ? sources[chosen as keyof typeof sources] : sourceTypeIndex === 0 ? 'camera' : 'album'
  try {
    const pictures = await takePictures(source, count || 40)
    if (pictures.length) store.set(consentKey, 'true')
    return pictures
  } catch (error) {
    if (sourceTypeIndex !== 2) return []
    const result = await checkImgPermission(error, helper, source === 'camera' ? 0 : 1)
    if (result !== -1) store.set(consentKey, 'true')
    return []
  }
}

/** Asks for what a failed pick lacked; 1 when it is granted now. */
export const checkImgPermission = (_failure: unknown, helper: PermissionHelper, sourceIndex: number) =>
  checkPermission(
    helper,
    'camera',
    sourceIndex === 0 ? 'android.permission.CAMERA' : 'android.permission.READ_EXTERNAL_STORAGE',
    { text: '需要从您的相机或相册获取图片，请在设置界面打开相关权限' },
  )

/** Asks whether to empty a list that holds as many pictures as it can. */
export const isFullImg = () =>
  confirm('已经有9张图片了,是否清空现有图片？', undefined, undefined, undefined, undefined, '')

/** The file server keeps each picture in three sizes. */
export const previewUrl = (address?: string | null) => (address ?? '').replace('/bgimg/', '/x_bgimg/')
export const thumbUrl = (address?: string | null) => (address ?? '').replace('/bgimg/', '/xx_bgimg/')

/** Shows stored pictures full-screen, beginning with the one at `start`. */
export async function previewImages(files: Pick<Attachment, 'DownloadUrl'>[], start = 0) {
  const isStillThere = watchPlace()
  const { openImagePreview } = await import('./imagePreview')
  if (!isStillThere()) return
  openImagePreview(
    files.map(file => previewUrl(file.DownloadUrl)),
    start,
  )
}

/** Shows the pictures of a line's goods, or offers to add some; `onAdded` then hears the Gid of the goods. */
export async function previewGoodsImage(line: Rec, onAdded: (goodsGid: string) => void) {
  const gid = line.GoodsGid
  if (!gid) return
  if (line.DefaultPic) {
    const isStillThere = watchPlace()
    const { end, res } = await demand<Attachment[]>('goods/getpics', { Gid: gid, PageSize: 999999 })
    if (end === 'success' && res.Data?.length && isStillThere()) previewImages(res.Data)
    return
  }
  if (!P(rightCodes.goods.modify) || !(await confirm('该货品还没有图片，是否去上传？'))) return
  openPage(target('/pages/basics/goods/goodspic', { gid, cb: 'ModifyCbGoodsImage' }), added => added && onAdded(added))
}

/** Opens a stored file in the phone's viewer; a failure shows nothing. */
export async function downloadFile(address: string) {
  const hide = showLoading()
  await openDocument(address).catch(() => {})
  hide()
}

interface Measured {
  result: boolean
  size?: DOMRect
}

/** Measures a shown element, or the one that `selector` finds inside `scope`. */
export function getComponentRect(
  element: Element | null | undefined,
  callback: (answer: Measured) => void,
  scope?: ParentNode | null,
  selector?: string,
) {
  const found = selector ? scope?.querySelector(selector) : element
  callback({ result: !!found, size: found?.getBoundingClientRect() })
}
