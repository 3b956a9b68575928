import { isWebAddress, outside } from './outside'
import { isNative } from './system'
import { unlessAborted } from './unlessAborted'

const patience = 60_000

/** Downloads a file and shows it in the system's viewer; a browser does both by itself. Throws when either fails. */
export async function openDocument(address: string) {
  if (!isNative()) return outside.open(address)
  if (!isWebAddress(address)) return
  const [{ Directory, Filesystem }, { FileTransfer }, { FileViewer }] = await Promise.all([
    import('@capacitor/filesystem'),
    import('@capacitor/file-transfer'),
    import('@capacitor/file-viewer'),
  ])
  const { uri: path } = await Filesystem.getUri({ directory: Directory.Cache, path: localName(address) })
  await unlessAborted(FileTransfer.downloadFile({ url: address, path }), AbortSignal.timeout(patience))
  await FileViewer.openDocumentFromLocalPath({ path })
}

/** The viewer goes by the extension; nothing else of an address from outside becomes part of a path. */
function localName(address: string) {
  const extension = /\.\w+$/.exec(new URL(address).pathname)?.[0] ?? ''
  return `download_${Date.now()}${extension}`
}
