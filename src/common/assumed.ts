/** Names of the back end that we had to guess: correct them here when it turns out to use others. */
export const assumed = {
  /** code table of the work shifts */
  workShift: 'workshift',
}
