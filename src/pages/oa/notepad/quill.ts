import ResizeModule, { type QuillResizeModuleOptions, type ResizeModuleHandle } from '@botom/quill-resize-module'
import Quill, { Parchment, type Delta } from 'quill'
import './pictureTools.css'

const { Scope, StyleAttributor } = Parchment
const whitelist = ['left', 'center', 'right', 'justify']
/** Alignment as a style of its paragraph: other readers of a note lack the editor's stylesheet. */
Quill.register('formats/align', new StyleAttributor('align', 'text-align', { scope: Scope.BLOCK, whitelist }), true)
Quill.register('modules/resize', ResizeModule)

const resize: QuillResizeModuleOptions = {
  showSize: true,
  toolbar: { sizePresets: [100, 50, 25], attributesTool: false },
  constraints: { lockAspectRatio: true },
  // a height of its own would squeeze the picture on a narrower screen
  onResize: picture => picture.style.removeProperty('height'),
  locale: {
    floatLeft: '靠左',
    center: '居中',
    floatRight: '靠右',
    restore: '还原',
    altTip: '拖动调整图片大小',
    handlerLabel: '拖动调整图片大小',
    toolbarLabel: '图片工具',
  },
}

/** The picture tools write sizes as styles, where the bare number of a `width` attribute would be lost. */
function keepWidth(_: Node, delta: Delta) {
  for (const { attributes } of delta.ops) {
    if (/^\d+$/.test(String(attributes?.width))) attributes!.width += 'px'
  }
  return delta
}

/** `close` ends what the picture tools listen to outside the editor. */
export function openEditor(box: HTMLElement, placeholder: string) {
  const quill = new Quill(box, { placeholder, modules: { resize, clipboard: { matchers: [['IMG', keepWidth]] } } })
  return { quill, close: () => (quill.getModule('resize') as ResizeModuleHandle).destroy() }
}
