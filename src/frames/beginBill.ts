import { formatDate } from '@/common/globals'
import { getMemberId, getMemberName, loadDepartment } from '@/common/utils'
import type { Rec } from '@/common/types'
import { fillEmpty } from './defaults'

/** A new document or order is of now, by the signed-in member and for that member's department. */
export function beginBill(bill: Rec, pattern: string) {
  fillEmpty(
    bill,
    { BillDate: formatDate(new Date(), pattern) },
    { OperatorId: getMemberId(), OperatorName: getMemberName() },
  )
  loadDepartment('', ({ id, name }) => fillEmpty(bill, { DepartmentId: id, DepartmentName: name }))
}
