/*
 * Sample rows for the log of user actions, newest first: four a day, at 17, 15, 13 and 11 o'clock.
 */
import { entity } from '../store'
import { date, many, pick, time } from '../values'

const done: [what: string, who: string][] = [
  ['新建入库单', '赵德柱'],
  ['审核采购单', '周敏'],
  ['修改客户 城东印刷厂', '李晓燕'],
  ['新建服务单', '李晓燕'],
  ['审核收款单', '宋佳'],
  ['删除销售订货', '罗婷'],
  ['修改员工账号 chenzhiqiang', '周敏'],
]

/** What users have changed; each generic operation adds its line. */
export const systemLog = entity({
  path: 'systemlog',
  label: '系统日志',
  search: ['Content', 'OperatorName'],
  refs: { Operator: 'member' },
  records: () =>
    many(45, i => {
      const [what, OperatorName] = pick(done, i)
      // Only texts that end in 单 get a bill number: i = 5 takes date(-1) without dashes, then
      // 0002.
      const number = what.endsWith('单') ? ` ${date(-Math.floor(i / 4)).replaceAll('-', '')}000${1 + (i % 4)}` : ''
      return {
        Content: what + number,
        OperatorName,
        CreateTime: time(-Math.floor(i / 4), `${17 - (i % 4) * 2}:2${i % 6}`),
      }
    }),
})
