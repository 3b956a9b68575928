/** The wheels follow fingers only: these listeners turn them for a mouse, by clicking on the next entry. */
export function mouseTurning(entryHeight: number) {
  let drag: { from: Element; y: number; hasTurned: boolean } | undefined

  function turn(within: Element, onwards: boolean) {
    const current = within.closest('.van-picker-column')?.querySelector('[class*=--selected]')
    const next = onwards ? current?.nextElementSibling : current?.previousElementSibling
    if (next instanceof HTMLElement) next.click()
  }

  return {
    onWheel(event: WheelEvent) {
      event.preventDefault()
      if (event.deltaY) turn(event.target as Element, event.deltaY > 0)
    },
    onPointerdown({ pointerType, target, clientY }: PointerEvent) {
      drag = pointerType === 'mouse' ? { from: target as Element, y: clientY, hasTurned: false } : undefined
    },
    onPointermove({ buttons, clientY }: PointerEvent) {
      if (!drag || !buttons || Math.abs(drag.y - clientY) < entryHeight) return
      turn(drag.from, clientY < drag.y)
      drag = { ...drag, y: clientY, hasTurned: true }
    },
    /** The click that ends a drag would choose the entry under the pointer. */
    onClickCapture(event: MouseEvent) {
      if (drag?.hasTurned && event.isTrusted && event.detail) event.stopPropagation()
    },
  }
}
