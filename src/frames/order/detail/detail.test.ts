/*
 * Checks what a detail page offers and shows, using the real service and install kinds. `signIn`
 * writes rights, steps and modules into the store, and the page's own functions are then asked
 * about plain order records. Results are compared as joined texts, so the order of buttons and
 * fields is tested as well as their presence.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Rec } from '@/common/types'
import { formItem } from '@/components/form'
import { store } from '@/platform/store'
import { labelOf, menuOf } from '../catalogue'
import { install, service } from '../kinds'
import { offersOf } from './offers'
import { detailSections } from './sections'

const steps = ['Test', 'Offer', 'Dispatch', 'Quality', 'Pickup', 'Call', 'Shut'].map(name => 'ServiceEnable' + name)
/**
 * 'manager' stands for a user with the manager flag instead of a list of rights. `on` switches all
 * seven steps together.
 */
const signIn = (Permissions: string[] | 'manager', on = true, EnableModules = ['Receive']) => {
  const SystemSet = Object.fromEntries(steps.map(name => [name, on]))
  store.set('user', JSON.stringify({ IsTeamManager: Permissions === 'manager' }))
  store.set('userdata', JSON.stringify({ Permissions, SystemSet, EnableModules }))
}
beforeEach(() => store.clear())

/** "buttons | operations" */
function offered(order: Rec, kind = service) {
  // Buttons are compared by label and operations by name, so a reassigning 派工 would read 转派 on the
  // left side only.
  const { buttons, more } = offersOf(order, kind)
  return `${buttons.map(name => labelOf(name, order)).join(' ')} | ${more.join(' ')}`
}
const Technician = '王建国'

// The columns are the order, the offers with every step on and the offers with every step off.
// Status '1' is a text on purpose: numbers and texts must find the same offers.
test.each<[Rec, string, string]>([
  [{}, ' | ', ' | '],
  [{ CurStatus: 0 }, '检测 转入下步 | 修改 改约 转派 取消 退单 分享', '检测 转入下步 | 分享'],
  [{ CurStatus: '1' }, '报价 转入下步 | 修改 转派 退单 取消 分享', '报价 转入下步 | 分享'],
  [{ CurStatus: 2 }, '派工 | 修改 取消 改约 分享', '派工 | 分享'],
  [{ CurStatus: 31, Technician }, '确认 | ', '确认 | '],
  [{ CurStatus: 3 }, '派工 | 修改 更新进度 取消 退单 改约 分享', '派工 | 修改 更新进度 取消 退单 改约 分享'],
  [{ CurStatus: 5 }, '驳回 质检通过 | ', ' | '],
  [{ CurStatus: 6 }, '结算 | 修改 驳回 分享', '结算 | 修改 驳回 分享'],
  [{ CurStatus: 7 }, '驳回 取机发货 | ', '驳回 取机发货 | '],
  [{ CurStatus: 8 }, '驳回 回访完毕 | ', ' | '],
  [{ CurStatus: 9 }, '驳回 审核关闭 | ', ' | '],
  [{ CurStatus: 11 }, '驳回 | ', '驳回 | '],
])('a manager can do this with a service order %o', (order, withAllSteps, without) => {
  signIn('manager')
  expect(offered(order)).toBe(withAllSteps)
  // Signing in again overwrites the stored settings, so the same order is asked twice within one
  // test.
  signIn('manager', false)
  expect(offered(order)).toBe(without)
})

test('a technician handles an order only once it is somebody’s', () => {
  signIn(['fw_gdcl_cl', 'fw_gdcl_wg'])
  // Both rights are held throughout, so in the next check 处理 and 完工 vanish only because no
  // technician is set.
  expect(offered({ CurStatus: 3, Technician })).toBe('处理 完工 | 更新进度 签到')
  expect(offered({ CurStatus: 3 })).toBe(' | 更新进度')
  signIn(['az_gdcl_cl', 'az_gdcl_wg'])
  // An installation is offered for handling without a technician, unlike a service order.
  expect(offered({ CurStatus: 3 }, install)).toBe('处理 完工 | ')
  expect(offered({ CurStatus: 31 }, install)).toBe(' | ')
})

test('send notes are on the menu only of companies that write them', () => {
  const menu = () => menuOf(service.detail.menu({}), {}, service)
  signIn(['fh_r6', 'fw_pgd_ll'])
  expect(menu()).toEqual(['派工单', '结算收款', '发货单'])
  // The rights are the same as before; only the missing 'Receive' module removes 发货单. 结算收款 stays
  // because it needs no right.
  signIn(['fh_r6', 'fw_pgd_ll'], true, [])
  expect(menu()).toEqual(['派工单', '结算收款'])
})

test('the form is told in groups, without what the user may not see', () => {
  const layout = {
    TopList: [formItem('BillDate', '受理'), formItem('SubscribePrice', '预报价'), formItem('LaborFee', '服务费')],
    UpperList: [formItem('CustomerId', '客户', 'select'), formItem('Tel', '电话')],
    CenterList: [
      ...[formItem('ProductSn1', '序列号'), formItem('Fault', '故障'), formItem('UsePersonTel', '使用人电话')],
      ...[formItem('WarrantyId', '保修', 'select'), formItem('BuyFrom', '商家')],
    ],
    BottomList: [formItem('SubscribeTime', '预约', 'datetime')],
  }
  const told = (kind = service, noTel = false, noMoney = false) => {
    const { summary, machine, more } = detailSections(kind.detail, layout, { noTel, noMoney })
    return [summary, machine, more].map(items => items.map(({ TitleName }) => TitleName).join(' '))
  }
  // 序列号 is absent because the page draws it itself. 故障 is left out for a service order but kept
  // for an installation, as each kind names fields of its own.
  expect(told()).toEqual(['保修 预约', '使用人电话 保修 商家', '受理 预报价 服务费'])
  expect(told(install)[1]).toBe('故障 使用人电话 保修 商家')
  // Hiding money removes 服务费 but leaves 预报价, and hiding telephones removes 使用人电话.
  expect(told(service, true, true)).toEqual(['保修 预约', '保修 商家', '受理 预报价'])
})
