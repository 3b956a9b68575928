/*
 * Builds the forms for customer follow-ups, complaints and service contracts once, when the module
 * loads. The spreads flatten the grouped fields, so the order written here is the order that
 * reaches layout.
 */
import { choice, day, field, layout, linkMan, moment, money, note } from '../layout'

/** Forms of what is kept of customers beside their files. */

const contact = () => [linkMan(), field('Tel', '联系电话')]

/**
 * Only the contract fills CenterList and TopList too; the other two keep their fields in
 * UpperList, with the notes last.
 */
export const customerLayouts = {
  customertrack: layout({
    UpperList: [
      ...[moment('TrackDate', '*跟进时间'), choice('TrackStyleId', '跟进方式'), choice('TrackTypeId', '跟进类别')],
      ...[...contact(), choice('OperatorId', '*跟进人'), moment('NextTrack', '下次跟进')],
      ...[note('Content', '*跟踪内容'), note('Result', '跟踪结果')],
    ],
  }),
  customercomplaint: layout({
    UpperList: [
      ...[choice('CustomerId', '*客户'), ...contact()],
      ...[day('BillDate', '*投诉日期'), choice('OperatorId', '*受理人'), note('Content', '*投诉内容')],
    ],
  }),
  servicecontract: layout({
    UpperList: [
      ...[choice('CustomerId', '*客户'), ...contact(), field('Adr', '地址'), field('ContractNo', '合同编号')],
      ...[choice('ContractTypeId', '*合同类型'), day('StartDate', '*起始日期'), day('EndDate', '*终止日期')],
      money('Amount', '合同金额'),
    ],
    CenterList: [note('ContractClause', '合同条款'), note('Remark', '备注')],
    TopList: [day('ContractDate', '*签订日期'), choice('OperatorId', '*业务员'), choice('DepartmentId', '部门')],
  }),
}
