/** Codes that take something away from who holds them, by what that is. */
export const prohibitions = {
  buyingPrices: 'sj_jz_ckjhj',
  sellingPrices: 'sj_jz_ckckj',
  listPrices: 'sj_jz_ckjg',
  itemPrices: 'sj_jz_ckfwxmjg',
  commission: 'sj_jz_xgfwxmtc',
  telephones: 'sj_jz_cktelno',
  materialPrices: 'fw_pj_noprice',
} as const

export type Prohibition = keyof typeof prohibitions
