import { assumed } from '@/common/assumed'
import { sltStaff, utcToLocal } from '@/common/globals'
import { listPage } from '@/frames/list'

/** Who has changed what, newest first. */
export const log = listPage({
  moduleName: '系统日志',
  baseApi: assumed.systemLog,
  placeholder: '输入操作内容、操作人',
  filters: [
    { key: 'OperatorId', title: '操作人', pick: (event, done) => sltStaff(event, done, '操作人') },
    {
      title: '筛选',
      panel: [
        { is: 'date', key: 'CreateTimeStart', label: '操作日期开始' },
        { is: 'date', key: 'CreateTimeEnd', label: '操作日期结束' },
      ],
    },
  ],
  card: r => ({
    lines: [[{ t: r.Content, bold: true }], [r.OperatorName, utcToLocal(r.CreateTime)]],
  }),
  tap: false,
})
