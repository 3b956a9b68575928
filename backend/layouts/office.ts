import { choice, day, field, layout, money, note } from '../layout'

/** Forms of tasks and of what projects take. */
export const officeLayouts = {
  task: layout({
    UpperList: [
      ...[field('Name', '*任务名称'), choice('ProjectId', '*所属项目'), choice('FatherId', '上级任务')],
      ...[choice('PreposeTaskId', '前置任务'), choice('ExecutorId', '执行人')],
      ...[day('StartDate', '开始日期'), day('EndDate', '结束日期'), field('Speding', '工期（天）', 'int')],
      ...[money('Total', '金额'), note('Content', '任务内容')],
    ],
  }),
  projectbom: layout({
    UpperList: [
      ...[choice('ProjectId', '*所属项目'), choice('TaskId', '关联任务')],
      ...[day('BillDate', '*业务日期'), choice('OperatorId', '*经办人'), choice('DepartmentId', '部门')],
    ],
    TopList: [note('Remark', '备注')],
  }),
}
