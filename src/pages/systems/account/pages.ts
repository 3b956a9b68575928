import { sltRole, sltStaff } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { AppModuleGid, AppModuleName, bindDepartment, digest, isNull } from '@/common/utils'
import type { Rec } from '@/common/types'
import { text } from '@/components/card'
import { formItem, type FormItem } from '@/components/form'
import { CurStatusList } from '@/components/form/options'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'

const about = { moduleName: '员工账号', baseApi: 'useraccount', rights: rightCodes.userAccount }
const tones = { 3: 'yellow', 4: 'grey' } as const

/** Who signs in, under which name and in which role. */
export const account = listPage({
  ...about,
  placeholder: '输入姓名、首拼码、手机号码',
  filters: [
    { key: 'DepartmentId', title: '全部部门', tree: bindDepartment },
    { key: 'CurStatus', title: '状态', options: [{ value: '', text: '全部' }, ...CurStatusList] },
    { key: 'RoleId', title: '角色', pick: sltRole },
  ],
  requestParams: () => ({ CurStatus: '0' }),
  card(a) {
    const badge = tones[Number(a.CurStatus) as keyof typeof tones]
    return {
      lines: [
        [{ t: a.Name, bold: true }, badge && { t: a.CurStatusName, badge }],
        [text`编号：${a.MemberNo}`, text`手机号：${a.Mobile}`],
        [text`账号：${a.LoginName}`, text`角色：${a.RoleName}`],
        [text`使用应用名称：${a.AppModuleName}`],
      ],
    }
  },
  actions: recordActions,
})

const isStored = ({ Id }: Rec) => Number(Id) > 0
const isNew = (account: Rec) => !isStored(account)
const password = (title: string, more: Partial<FormItem>) => formItem('Password', title, 'password', more)
const role = (more: Partial<FormItem>) => formItem('RoleId', '角色', 'select', { pick: sltRole, ...more })

export const create = recordForm((): RecordKind => ({
  ...about,
  moduleName: '账号',
  layout: {
    UpperList: [
      formItem('MemberId', '员工', 'select', {
        FieldName: 'Name',
        IsMust: true,
        when: isNew,
        pick: (event, done) => sltStaff(event, done, '员工'),
      }),
      formItem('Name', '员工', 'text', { IsReadOnly: true, when: isStored }),
      formItem('LoginName', '登录账号', 'text', { IsMust: true }),
      password('登录密码', { IsMust: true, when: isNew }),
      password('重置密码', { InputTips: '不修改请留空', when: isStored }),
      role({ IsMust: true, when: isNew }),
      role({ when: isStored }),
      formItem('AppModuleName', '使用应用名称', 'text', { IsReadOnly: true }),
    ],
  },
  // no other application is known here
  start: account => Object.assign(account, { AppModuleGid, AppModuleName }),
  loaded(account) {
    account.Password = ''
  },
  // a stored account may know its role only by name
  check: account => isNull(account.RoleName) && '请选择角色！',
  // a password never leaves the phone, and none that is not typed replaces the stored one
  sends: ({ Password }) => ({ Password: isNull(Password) ? undefined : digest(Password) }),
}))

export const view = recordView({
  ...about,
  ownTitle: true,
  ownTel: true,
  layout: {
    UpperList: [
      formItem('Name', '姓名'),
      formItem('MemberNo', '员工编号'),
      formItem('Mobile', '手机号', 'text', { dial: true }),
      formItem('CurStatusName', '状态'),
    ],
    CenterList: [
      formItem('LoginName', '登录账号'),
      formItem('RoleName', '角色'),
      formItem('AppModuleName', '使用应用名称'),
    ],
  },
})
