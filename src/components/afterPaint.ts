/** Runs once the next frame has been painted: for what can wait until the first screenful shows. */
export const afterPaint = (run: () => unknown) => requestAnimationFrame(() => setTimeout(run))
