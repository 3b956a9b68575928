import Quill, { Parchment } from 'quill'

const { Scope, StyleAttributor } = Parchment
const whitelist = ['left', 'center', 'right', 'justify']
/** Alignment as a style of its paragraph: other readers of a note lack the editor's stylesheet. */
Quill.register('formats/align', new StyleAttributor('align', 'text-align', { scope: Scope.BLOCK, whitelist }), true)

export const openEditor = (box: HTMLElement, placeholder: string) => new Quill(box, { placeholder })
