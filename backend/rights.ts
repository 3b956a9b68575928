import { allRights } from '../src/common/rightNames'

/** What the roles of the sample company may do. `xx_*` stands for every right that starts so. */
const roles: Record<string, string[]> = {
  系统管理员: ['*'],
  技术员: [
    ...['fw_gdcl_*', 'fw_fwdcx_ll', 'fw_jqmx_*', 'fw_bjhc_*', 'fw_bjmx_ll', 'fw_fwxm_*', 'fw_pgd_*', 'fw_fj_*'],
    ...['fw_khqz_gl', 'fw_gd_qd', 'fw_czrz_ll', 'fw_fwjc_ll', 'ck_r27', 'ck_r28'],
    ...['az_gdcl_*', 'az_fwdcx_ll', 'az_jqmx_*', 'az_bjhc_*', 'az_fwxm_*', 'az_fj_*', 'az_khqz_gl', 'az_gd_qd'],
    // sees no prices
    ...['sj_jz_ckjhj', 'sj_jz_ckckj', 'sj_jz_ckjg', 'fw_pj_noprice', 'sj_jz_ckfwxmjg'],
  ],
  客服文员: [
    ...['fw_*', 'az_*', 'kh_*', 'jc_*', 'xs_*', 'sh_*', 'fh_*', 'cw_*', 'cg_sq_*'],
    // sees no telephone numbers
    'sj_jz_cktelno',
  ],
  仓库管理员: [
    ...['ck_*', 'sh_*', 'fh_*', 'sf_*', 'jc_ckxg_*', 'jc_ck_*', 'sj_jz_ckckj'],
    // cites purchases, sales and their returns
    ...['cg_r3', 'cg_rt2', 'xs_ck_ll', 'xs_th_ll'],
  ],
}

/** Codes that take something away: no pattern grants them. */
const bars = /^sj_jz_|^fw_pj_noprice$/

/** Roles with the single rights that their patterns stand for. */
export function sampleRoles(): { Name: string; Permissions: string[] }[] {
  const known = Object.values(allRights())
    .flatMap(rights => Object.keys(rights))
    .filter(code => !bars.test(code))
  const expand = (pattern: string) =>
    pattern.endsWith('*') ? known.filter(code => code.startsWith(pattern.slice(0, -1))) : [pattern]
  return Object.entries(roles).map(([Name, patterns]) => ({ Name, Permissions: patterns.flatMap(expand) }))
}
