import type { Option } from '../types'

/** The work list that an order of some status stands in, and the right to browse it. */
export interface StatusPlace {
  p: string
  u: string
}

const place = (p: string, u: string): StatusPlace => ({ p, u })

const serviceHandle = place('fw_gdcl_ll', '/pages/services/handle')
const serviceQuery = place('fw_fwdcx_ll', '/pages/services/query')

export const servicePUMap: Record<string, StatusPlace | undefined> = {
  0: place('fw_xpjc_ll', '/pages/services/test'),
  1: place('fw_fwbj_ll', '/pages/services/offer'),
  2: place('fw_ddpg_ll', '/pages/services/dispatch'),
  3: serviceHandle,
  31: serviceHandle,
  5: place('fw_xpzj_ll', '/pages/services/quality'),
  6: place('fw_khjs_ll', '/pages/services/settlement'),
  7: place('fw_qjfh_ll', '/pages/services/pickup'),
  8: place('fw_ywhf_ll', '/pages/services/visit'),
  9: place('fw_shgb_ll', '/pages/services/shut'),
  10: serviceQuery,
  11: serviceQuery,
}

const installHandle = place('az_gdcl_ll', '/pages/installs/handle')
const installQuery = place('az_fwdcx_ll', '/pages/installs/query')

export const installPUMap: Record<string, StatusPlace | undefined> = {
  3: installHandle,
  31: installHandle,
  6: place('az_khjs_ll', '/pages/installs/settlement'),
  8: place('az_ywhf_ll', '/pages/installs/visit'),
  9: place('az_shgb_ll', '/pages/installs/shut'),
  10: installQuery,
  11: installQuery,
}

export const billStatus: Option[] = [
  { text: '全部', value: '' },
  { text: '待审核', value: '0' },
  { text: '已审核', value: '1' },
]

/** Whether the system itself made a stock document. */
export const inOutStockBillType: Option[] = [
  { text: '全部', value: '' },
  { text: '系统制单', value: 'true' },
  { text: '非系统制单', value: 'false' },
]
