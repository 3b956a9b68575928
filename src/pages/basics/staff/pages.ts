/*
 * Builds the staff pages: the managed list with form and view, and two lists made for picking
 * people. All three lists derive from one base description and override what differs, chiefly
 * which people are requested and which of them may be picked.
 */
import { sltPosition } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { bindDepartment } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { CurStatusList } from '@/components/form/options'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import type { Cart, Filter, ListPage } from '@/frames/types'

const working = 0
/**
 * Statuses not listed here get no badge, because the lookup gives undefined and the card skips it.
 */
const tones: Record<number, 'yellow' | 'grey'> = { 3: 'yellow', 4: 'grey' }

const department: Filter = { title: '全部部门', key: 'DepartmentId', tree: bindDepartment }
const filters: Filter[] = [
  department,
  { title: '状态', key: 'CurStatus', options: [{ value: '', text: '全部' }, ...CurStatusList] },
  { title: '岗位', key: 'PositionId', pick: sltPosition },
]

const cart: Cart = {
  title: '已选员工',
  none: '没有选择员工，点击加号选择！',
  once: true,
  card: ({ Name }) => ({ lines: [[{ t: Name, bold: true }]] }),
}
/**
 * Number makes 0 and '0' count alike; a row without the field gives NaN and may not be picked.
 */
const onlyWorking: Cart = { ...cart, may: ({ CurStatus }) => Number(CurStatus) === working }

const memberCard = (m: Rec): Card => ({
  lines: [
    [{ t: m.Name, bold: true }, tones[m.CurStatus] && { t: m.CurStatusName, badge: tones[m.CurStatus] }],
    [`编号：${m.MemberNo ?? ''}`, { t: m.Mobile, color: 'blue', dial: true }],
  ],
})

const members: ListPage = {
  moduleName: '员工',
  baseApi: 'member',
  placeholder: '输入姓名、首拼码、手机号码',
  filters,
  // The list opens on working staff, with the status as text like the empty option of the filter.
  // The technician flag is sent only when asked for, never as false.
  requestParams: ({ btechnician }) => ({
    CurStatus: String(working),
    ...(btechnician === 'true' && { bTechnician: true }),
  }),
  card: memberCard,
  picker: { cart: onlyWorking },
}

/**
 * Rights and actions are added here alone, so the lists for picking do not inherit them.
 */
export const staff = listPage({ ...members, rights: rightCodes.staff, actions: recordActions })

export const staffselect = listPage({
  ...members,
  baseApi: 'member/all',
  // The preset is spread last and so wins: { CurStatus: '3' } asks for status 3, an empty preset
  // for '0'.
  requestParams: (_, preset) => ({ CurStatus: String(working), ...preset }),
})

/**
 * Uses the plain cart, without the check on `CurStatus`, and keeps just the department filter; its
 * request carries no status unless the opener presets one.
 */
export const selectedtec = listPage({
  ...members,
  moduleName: '技术员',
  baseApi: 'member/tec',
  filters: [department],
  requestParams: (_, preset) => ({ ...preset }),
  card: m => ({ lines: [[{ t: m.Name, bold: true }, m.No], [`进行中服务单：${m.ServicesCount ?? ''}`]] }),
  picker: { cart },
})

const member: RecordKind = {
  moduleName: '员工',
  baseApi: 'member',
  layout: 'member',
  ownTel: true,
  rights: rightCodes.staff,
  marks: '员工标记',
  view: { head: ['Name', 'MemberNo'], blocks: [['TopList', 'UpperList'], ['CenterList']] },
}
export const create = recordForm(member)
export const view = recordView(member)
