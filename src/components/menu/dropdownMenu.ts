import type { InjectionKey, ShallowRef } from 'vue'

/** The item of a filter bar that is open. */
export const openItemKey: InjectionKey<ShallowRef<symbol | undefined>> = Symbol('open item')
