import type { Component, Ref } from 'vue'
import type { Sign } from './glyphs'
import type { Target } from './target'

/** A frame with the declaration it draws: the content of a page that needs no file of its own. */
export interface FramedPage {
  frame: () => Promise<{ default: Component }>
  props: Record<string, unknown>
  /** fetches what the page will need, when it will probably be opened next */
  ahead?(): void
}
export type PageLoader = () => Promise<{ default: Component } | FramedPage>

/** `export const index = page(() => import('@/frames/ListFrame.vue'), { page: staff })` */
export const page = (
  frame: FramedPage['frame'],
  props: Record<string, unknown> = {},
  ahead?: FramedPage['ahead'],
): FramedPage => ({ frame, props, ahead })

/** What an opened page answers: JSON text of a record; or nothing and a Gid, -1 or nothing. */
export type Answer = (first?: string | null, second?: string | number | null) => void

export interface TitleButton {
  glyph: Sign
  /** what a screen reader says */
  label: string
  tap(): void
}

export interface SearchHooks {
  input?(text: string): void
  confirm?(text: string): void
  button?(text: string): void
}

/** What an open page may ask of the shell. */
export interface PageHandle {
  readonly path: string
  /** values as the opener wrote them, still percent-encoded */
  readonly query: Readonly<Record<string, string>>
  /** a decoded value; empty when it is missing */
  text(name: string): string
  /** a record that travelled as encoded JSON */
  record<T = Record<string, any>>(name?: string): T | undefined
  title: string
  setButtons(buttons: TitleButton[]): void
  readonly isTop: Ref<boolean>
  readonly isClosed: boolean
  /** tells the opener, once; ignored when the opener has gone, and never throws */
  answer: Answer
  /** closes this very page, wherever it lies in the stack */
  close(): void
  /** opens another page in the place of this very one, wherever it lies; false when it has closed already */
  replace(target: Target): boolean
  /** runs before Back closes the page; true keeps it open */
  onBack(hook: () => boolean | void): void
  /** until `release` the page takes no input, and Back runs `instead` */
  hold(instead: () => void): void
  release(): void
  readonly isHeld: Ref<boolean>
  /** runs at each later time the page comes to the top again */
  onShow(hook: () => void): void
  onPullDown(hook: () => unknown): void
  onSearch(hooks: SearchHooks): void
  searchText: string
}
