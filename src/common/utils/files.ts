import { openDocument } from '@/platform/documents'
import { transport } from '@/platform/http'
import { takePictures, type Picture } from '@/platform/pictures'
import { store } from '@/platform/store'
import { rightCodes } from '../rightCodes'
import { openPage, topPage } from '@/shell/stack'
import type { ApiResponse, Attachment, Rec } from '../types'
import { hostFileUrl, hostUrl } from './constants'
import { confirm, showActionSheet, showLoading, showModal, showToast } from './feedback'
import { checkPermission, permissionHelper, type PermissionHelper } from './permissions'
import { getRequest } from './request'
import { P } from './rights'
import { getToken } from './session'

/** The record that an uploaded file belongs to. */
export interface FileOwner {
  TargetEntityGid?: string
  TargetEntityType?: string
  AttachTypeId?: number | string
}

export interface UploadOptions {
  /** an address that this phone can read: of a picked picture, a blob or a drawing ("data:…") */
  filePath: string
  fileName: string
  /** "local": the API's own host takes the file instead of the file server */
  targetType?: string
  fileParams?: FileOwner
  /** no message about the success */
  t?: unknown
}

const timeout = 60_000
const failed = '上传失败'

/** Sends one file and shows how it ended; `done` hears a success only. */
export async function uploadFile(options: UploadOptions, done?: (res: ApiResponse<Attachment[]>) => void) {
  const hide = showLoading('上传中...')
  const res = await send(options)
    .catch(() => void showModal(failed))
    .finally(hide)
  if (!res) return
  if (!options.t) showToast('上传成功')
  done?.(res)
}

/** Resolves nothing when the file was refused, which has been shown then; throws when it did not get through. */
async function send({ filePath, fileName, targetType, fileParams = {} }: UploadOptions) {
  const { TargetEntityGid, TargetEntityType, AttachTypeId } = fileParams
  // pages that were drawn in a web view name a missing owner in their own way
  const web = topPage()?.entry.web
  const form = new FormData()
  form.append(fileName, await (await fetch(filePath)).blob(), fileName)
  form.append('chunk', '0')
  form.append('chunks', '1')
  form.append('realfilename', fileName)
  form.append('accesstoken', getToken())
  form.append('AttachTypeId', String(AttachTypeId ?? (web ? '' : 0)))
  form.append('TargetEntityGid', TargetEntityGid ?? (web ? '0' : ''))
  form.append('TargetEntityType', TargetEntityType ?? '')
  const address = targetType === 'local' ? hostUrl() + 'FileUploader.ashx' : hostFileUrl() + 'FileUploader4zevq.ashx'
  const answer = await transport(address, { method: 'POST', body: form, signal: AbortSignal.timeout(timeout) })
  const res: ApiResponse<Attachment[]> | undefined = answer.status === 200 ? await answer.json() : undefined
  if (res?.IsError) return void showModal(res.Msg || failed)
  if (!res?.Data?.[0]) throw new Error(failed)
  return res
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
 * Lets the user take or pick pictures and uploads them side by side; `onFile` hears each stored file.
 * Resolves the stored files as soon as all uploads have ended, however they ended.
 */
export async function chooseImage(options: ImageOptions, onFile?: (file: Attachment) => void): Promise<Attachment[]> {
  const { permision = permissionHelper, targetType, fileParams } = options
  if (!(await mayUseCamera(permision))) return []
  const pictures = await pick(options, permision)
  if (!pictures.length) return []
  options.startCb?.()

  const stored = new Map<Picture, Attachment>()
  async function upload(picture: Picture) {
    const res = await send({ filePath: picture.path, fileName: picture.name, targetType, fileParams })
    if (!res) return
    const file = asAttachment(res.Data[0]!)
    stored.set(picture, file)
    onFile?.(file)
  }
  let open = pictures
  while (open.length) {
    const hide = showLoading('上传中...')
    const ends = await Promise.allSettled(open.map(upload)).finally(hide)
    open = open.filter((_, index) => ends[index]!.status === 'rejected')
    // a picture just taken exists nowhere else: it can be sent again
    if (open.length && !(await confirm(failed, undefined, undefined, '重新上传'))) break
  }

  for (const { path } of pictures) URL.revokeObjectURL(path)
  if (stored.size === pictures.length) showToast('上传成功')
  return pictures.flatMap(picture => stored.get(picture) ?? [])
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
  const { openImagePreview } = await import('./imagePreview')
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
    const { end, res } = await getRequest<Attachment[]>('goods/getpics', { Gid: gid, PageSize: 999999 })
    if (end === 'success' && res.Data?.length) previewImages(res.Data)
    return
  }
  if (!P(rightCodes.goods.modify) || !(await confirm('该货品还没有图片，是否去上传？'))) return
  openPage(`/pages/basics/goods/goodspic?gid=${gid}&cb=ModifyCbGoodsImage`, added => added && onAdded(added))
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
