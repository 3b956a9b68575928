/** Right codes by record and action. Those that we had to guess stand here, so that they are corrected in one place. */
export const rightCodes = {
  staff: { create: 'jc_yg_xj', modify: 'jc_yg_xg', del: 'jc_yg_sc' },
}
