/*
 * Builds the list, form and view of tax rates, with a card that changes its shape for stopped
 * rates.
 */
import { assumed } from '@/common/assumed'
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import type { Card, Piece } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { showStopped, stoppedBadge } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'

/**
 * Address and layout use the same key, so changing that key moves both.
 */
const kind: RecordKind = {
  moduleName: '税率',
  baseApi: assumed.taxRates,
  layout: assumed.taxRates,
  rights: rightCodes.taxRate,
}

const rateCard = (r: Rec): Card => {
  const name: Piece[] = [{ t: r.Name, bold: true }, r.IsDefault && { t: '默认', badge: 'yellow' }]
  // A stopped rate takes two lines, the name alone and then the rate with its badge; otherwise
  // name and rate share one line.
  return { lines: r.IsStopUse ? [[name], [[r.TaxRate, stoppedBadge(r)]]] : [[name, r.TaxRate]] }
}

export const taxratelist = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称、首拼码',
  searchKey: 'Name',
  filters: [showStopped],
  card: rateCard,
  actions: recordActions,
  picker: {},
})
export const create = recordForm(kind)
export const view = recordView(kind)
