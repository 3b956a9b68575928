/*
 * Builds the list, form and view of product models. The record description also lends its name,
 * address and rights to the list, so these need changing in one place only. Brand and class filter
 * the list and carry over into a new record.
 */
import { sltProductBrand, sltProductClass } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { creatorActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped, startsFiltered } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'

const kind: RecordKind = {
  moduleName: '品牌型号',
  baseApi: 'productmodel',
  layout: 'productmodel',
  rights: rightCodes.productModel,
  actions: creatorActions,
}

export const productmodel = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入型号名称、首拼码',
  searchKey: 'Name',
  filters: [
    { title: '品牌', key: 'ProductBrandId', pick: sltProductBrand },
    { title: '类别', key: 'ProductClassId', pick: sltProductClass },
    showStopped,
  ],
  // An unset id is left out of the request altogether: with brand 3 and no class, {
  // ProductBrandId: 3 } is sent.
  requestParams: (_, { ProductBrandId, ProductClassId }) => ({
    ...(ProductBrandId && { ProductBrandId }),
    ...(ProductClassId && { ProductClassId }),
  }),
  CreateParams: startsFiltered('ProductBrand', 'ProductClass'),
  // The fallback to '' keeps the words null or undefined off the card when a model has no brand or
  // class.
  card: m => ({
    lines: [nameLine(m), [`品牌：${m.ProductBrandName ?? ''}`, `类别：${m.ProductClassName ?? ''}`]],
  }),
  actions: creatorActions,
  picker: {},
})
export const create = recordForm(kind)
export const view = recordView(kind)
