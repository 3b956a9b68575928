/** Names of the back end that we had to guess: correct them here when it turns out to use others. */
export const assumed = {
  /** code table of the work shifts */
  workShift: 'workshift',
  /** how the right codes of the system's administration begin */
  systemRights: 'xt_',
  /** takes OldPassword, Password and ConfirmPassword as digests */
  changePassword: 'member/modifypwd',
  /** changes the signed-in member's own fields, the picture as FacePic */
  changeMyInfo: 'member/updatemyinfo',
  /** takes the Gid of a goods item and, as AttachmentIds, all its pictures, the default one first */
  changeGoodsPictures: 'goods/updatepics',
  /** lists the incoming batches, under "stock" */
  stockInBatches: 'batchlist',
}
