import { shallowRef } from 'vue'
import { fmtData, nowTime } from '@/common/globals'
import { getL, getModel, getRequest, isNull } from '@/common/utils'
import type { Rec } from '@/common/types'
import { useAttachments } from '@/components/files/attachments'
import type { FormItem } from '@/components/form'
import { guardUnsaved } from '@/components/guardUnsaved'
import { useLoading } from '@/components/useLoading'
import { usePage } from '@/shell'
import { useDraft } from '../useDraft'
import { sheetFields } from './sheetFields'
import type { OrderKind } from './types'

interface Handled {
  /** what the question before Back calls the entries */
  entries: string
  /** says that the text about the work is missing */
  withoutSteps: string
  /** name of the server's layout with further fields of the sheet */
  layout?: string
}

/** The current dispatch sheet of an order, on which its handling is noted. */
export function useHandling(kind: OrderKind, { entries, withoutSteps, layout: layoutName }: Handled) {
  const order = usePage().record<Rec>() ?? {}
  const FinishTime = nowTime()
  const completed = (sheet: Rec): Rec => ({
    ...sheet,
    TakeSteps: sheet.TakeSteps ?? '',
    ServiceProgressName: sheet.ServiceProgressName ?? '',
    FinishTime,
  })
  const { record: sheet, take, isChanged } = useDraft(completed({}))
  const stepFiles = useAttachments(sheet, 'TakeStepsAttachmentsList')
  const fields = shallowRef<FormItem[]>([])
  guardUnsaved(entries, isChanged)

  /** An order without a sheet gives an empty one, which cannot be saved; a failure gives nothing. */
  async function readSheet() {
    const { end, res } = await getRequest<Rec | null>(`${kind.api}bill/getbill`, { gid: order.Gid })
    return end === 'success' ? (res.Data ?? {}) : undefined
  }

  const { state, load } = useLoading(async () => {
    if (!order.Gid) return true
    const [layout, stored] = await Promise.all([layoutName ? getL(layoutName) : {}, readSheet()])
    if (!layout || !stored) return false
    fields.value = sheetFields(layout)
    fmtData(layout, stored)
    take(completed({ ...getModel({ UpperList: fields.value }), ...stored }))
    return true
  })

  function takeProgress({ Id }: Rec) {
    sheet.ServiceProgressId = Id || ''
  }

  function missing() {
    if (isNull(sheet.Gid)) return '无效操作！'
    if (isNull(sheet.TakeSteps)) return withoutSteps
    if (isNull(sheet.FinishTime)) return '请选择完成时间！'
  }

  const body = (): Rec => ({ ...sheet, TakeStepsAttachments: stepFiles.ids(), TroubleReasonAttachments: [] })

  return { order, sheet, fields, stepFiles, state, load, readSheet, takeProgress, missing, body }
}
