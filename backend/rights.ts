import { readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** What the roles of the sample company may do. `xx_*` stands for every known right that starts so. */
const roles: Record<string, string[]> = {
  系统管理员: ['*'],
  技术员: [
    ...[
      'fw_gdcl_*',
      'fw_fwdcx_ll',
      'fw_jqmx_*',
      'fw_bjhc_*',
      'fw_bjmx_ll',
      'fw_fwxm_*',
      'fw_fj_*',
      'fw_khqz_gl',
      'fw_gd_qd',
    ],
    ...[
      'fw_pgd_*',
      'fw_czrz_ll',
      'fw_fwjc_ll',
      'az_gdcl_*',
      'az_fwdcx_ll',
      'az_jqmx_*',
      'az_bjhc_*',
      'az_fwxm_*',
      'az_fj_*',
      'az_gd_qd',
    ],
    ...['az_khqz_gl', 'kh_khda_xj', 'ck_r27', 'ck_r28'],
    // 不能查看价格
    ...['sj_jz_ckjhj', 'sj_jz_ckckj', 'sj_jz_ckjg', 'fw_pj_noprice', 'sj_jz_ckfwxmjg'],
  ],
  客服文员: [
    ...['fw_*', 'az_*', 'kh_*', 'jc_*', 'xs_*', 'sh_*', 'fh_*', 'cw_*', 'cg_sq_*', 'oa_*'],
    // 不能查看联系电话
    'sj_jz_cktelno',
  ],
  仓库管理员: ['ck_*', 'cg_r3', 'xs_th_ll', 'sh_*', 'fh_*', 'jc_ckxg_*', 'jc_ck_*', 'sj_jz_ckckj'],
}

/** Rights that the pages and the operations ask for, beside those that the client lists in one file. */
const asked = `
az_bh az_bjhc_ll az_bjhc_sc az_bjhc_tj az_bjhc_xg az_czrz_ll az_fj_ll az_fwdcx_ll az_fwjc_ll az_fwxm_ll az_fwxm_sc az_fwxm_tj
az_fwxm_xg az_fx az_fyzc_ll az_gd_qd az_gdcl_cl az_gdcl_ll az_gdcl_wg az_gdcl_zp az_jqmx_ll az_jqmx_sc az_jqmx_tj az_jqmx_xg
az_khjs_js az_khjs_ll az_khqz_gl az_qx az_sc az_shgb_ll az_shgb_shgb az_sl az_tcmx_ll az_xg_jbxx az_xg_jqxx az_xg_khxx
az_ywhf_hfwb az_ywhf_ll cg_dd_fx cg_fjgl_xj cg_fx cg_fyzc_ll cg_ht_fx cg_r1 cg_r10 cg_r12 cg_r13 cg_r14 cg_r15 cg_r19 cg_r20
cg_r3 cg_r4 cg_r5 cg_r6 cg_r7 cg_rt2 cg_rt3 cg_rt4 cg_rt5 cg_rt6 cg_sq_xj cg_th_fx ck_ck_fx ck_r11 ck_r13 ck_r14 ck_r15 ck_r16
ck_r19 ck_r20 ck_r27 ck_r28 ck_r5 ck_r61 ck_r63 ck_r64 ck_r65 ck_r66 ck_rk_fx fh_r1 fh_r2 fh_r3 fh_r4 fh_r5 fh_r6 fh_r_xg
fw_bh fw_bjhc_ll fw_bjhc_sc fw_bjhc_tj fw_bjhc_xg fw_bjmx_ll fw_czrz_ll fw_ddpg_ll fw_ddpg_lq fw_ddpg_pg fw_fj_ll fw_fj_sc
fw_fj_shc fw_fwbj_bj fw_fwbj_ll fw_fwbj_td fw_fwbj_zp fw_fwbj_zrxb fw_fwdcx_ll fw_fwjc_ll fw_fwxm_ll fw_fwxm_sc fw_fwxm_tj
fw_fwxm_xg fw_fx fw_fyzc_ll fw_gd_qd fw_gdcl_cl fw_gdcl_fw fw_gdcl_ll fw_gdcl_qr fw_gdcl_td fw_gdcl_wg fw_gdcl_zp fw_jqmx_ll
fw_jqmx_sc fw_jqmx_tj fw_jqmx_xg fw_khjs_js fw_khjs_ll fw_khqz_gl fw_pgd_ll fw_pgd_sc fw_pgd_xg fw_qjfh_ll fw_qjfh_qjfh fw_qx
fw_sc fw_shgb_ll fw_shgb_shgb fw_sl fw_tcmx_ll fw_xg_jbxx fw_xg_jqxx fw_xg_khxx fw_xpjc_jc fw_xpjc_ll fw_xpjc_td fw_xpjc_zp
fw_xpjc_zrxb fw_xpzj_ll fw_xpzj_zjtg fw_ywhf_hfwb fw_ywhf_ll jc_ckxg_hpml_xg jc_hygs_sc jc_hygs_xg jc_hygs_xj jc_khda_sc
jc_khda_xg jc_khda_xj jc_wlcs_sc jc_wlcs_xg jc_wlcs_xj kh_bypg_pg kh_bypg_qx kh_bypg_sc kh_khda_fp kh_khda_gbgj kh_khda_sc
kh_khda_xg kh_khda_xj kh_khgz_ll kh_khgz_sc kh_khgz_xg kh_khgz_xj sh_r1 sh_r2 sh_r3 sh_r4 sh_r5 sh_r_xg xs_bj_fsh xs_bj_fx
xs_bj_sc xs_bj_sh xs_bj_xg xs_bj_xj xs_ck_fsh xs_ck_fx xs_ck_ll xs_ck_sc xs_ck_sh xs_ck_xg xs_ck_xj xs_dd_fsh xs_dd_fx xs_dd_sc
xs_dd_sh xs_dd_xg xs_dd_xj xs_fjgl_xj xs_fyzc_ll xs_th_fsh xs_th_fx xs_th_ll xs_th_sc xs_th_sh xs_th_xg xs_th_xj
`.split(/\s+/)

/** Codes that bar: no pattern grants them. */
const bars = /^sj_jz_|^fw_pj_noprice$/

function listedByClient(): string[] {
  try {
    const file = join(dirname(fileURLToPath(import.meta.url)), '../src/common/rightCodes.ts')
    return readFileSync(file, 'utf8').match(/\b[a-z]{2}_[a-z0-9_]+\b/g) ?? []
  } catch {
    return []
  }
}

/** Roles with the single rights that their patterns stand for. */
export function roleRights(alsoAsked: string[]): { Name: string; Permissions: string[] }[] {
  const known = [...new Set([...asked, ...listedByClient(), ...alsoAsked])].filter(code => code && !bars.test(code))
  const expand = (pattern: string) =>
    pattern.endsWith('*') ? known.filter(code => code.startsWith(pattern.slice(0, -1))) : [pattern]
  return Object.entries(roles).map(([Name, patterns]) => ({
    Name,
    Permissions: [...new Set(patterns.flatMap(expand))],
  }))
}
