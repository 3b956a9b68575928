/*
 * Supplies everything that makes materials a kind of order line, including the stock and purchase
 * documents that can be made for them. Picked goods become unsaved lines in toLine, which takes
 * payer and depot from the batch. Stored lines are completed by loaded, and card draws both sorts.
 * The documents on offer depend on system settings, an enabled module and the user's rights.
 */
import { rightCodes, type RightCode } from '@/common/rightCodes'
import {
  EnableModule,
  P,
  completeAmounts,
  decimalFmt,
  getSystemSet,
  materialAmounts,
  pickedMaterial,
  rechargedMaterial,
  same,
  transforms,
} from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Piece } from '@/components/card'
import { depotProblem, lineProblem, styleProblem } from '@/components/line/orderLine'
import { openPage, target, type PagePath } from '@/shell'
import type { Pictogram } from '@/shell/glyphs'
import type { Action } from '../../types'
import type { OrderKind } from '../types'
import { amounts, tax } from './texts'
import type { Batch, LineKind } from './types'

/**
 * Only two labels are in use: the first entry for a Transform that equals 0, the second for
 * anything else.
 */
const transformOf = ({ Transform }: Rec) => transforms[same(Transform, 0) ? 0 : 1]!.text

/** Goods just picked, priced for who pays for the batch and taken from its depot. */
function toLine(picked: Rec, { ChargeStyle, StockId, StockName }: Batch): Rec {
  // The spread must come first: the fields after it replace the keys of the goods with those of an
  // unsaved line, and clear what belongs to one line alone, such as serial numbers and remark.
  const line: Rec = {
    ...picked,
    Id: 0,
    Gid: '',
    StockId,
    StockName,
    Sn: '',
    OldSn: '',
    Remark: '',
    IsOutSourcing: false,
    MaintenancePeriod: '',
    PeriodEndDate: '',
  }
  // Pricing comes last, when the line is complete, since its result is what is returned.
  return pickedMaterial(line, ChargeStyle)
}

/** Makes a document for the order, which opens it with its lines. */
const supply = (
  kind: OrderKind,
  text: string,
  glyph: Pictogram,
  right: RightCode,
  page: PagePath,
  isUsed: boolean,
): Action => ({
  text,
  glyph,
  // The right is looked up at each call, while isUsed stays as it was when the action was built.
  when: () => isUsed && P(right),
  // Only the order's key goes to the new document. Its answer is not read; it just makes the host
  // reload.
  run: ({ Gid }, host) => {
    const query = { bt: kind.bt, cb: 'CreateCbservicesmaterial', Service: { Id: Gid } }
    openPage(target(page, query), () => host.reload())
  },
})

/**
 * Settings are read at each call. 出库开单 and 领料出库 exclude each other, as both compare the same
 * style, and neither is offered unless MaterialOutTiming is 1. The purchase request depends on its
 * module alone.
 */
function supplies(kind: OrderKind): Action[] {
  const { MaterialOutTiming, ServiceMateralOutStyle: style } = getSystemSet()
  const leavesHere = same(MaterialOutTiming, 1)
  const [out, drawn] = [leavesHere && style === 'StockOut', leavesHere && style === 'BroughtBack']
  return [
    supply(kind, '出库开单', 'chukukaidan', rightCodes.stockOut.create, '/pages/stocks/stockout/create', out),
    supply(
      kind,
      '领料出库',
      'lingliaokaidan',
      rightCodes.broughtBack.create,
      '/pages/stocks/broughtback/create',
      drawn,
    ),
    supply(
      kind,
      '采购申请',
      'caigoushenqingdan',
      rightCodes.purchaseApply.create,
      '/pages/purchases/apply/create',
      EnableModule('Purchase'),
    ),
  ]
}

/** What was used for an order. */
export const materials: LineKind = {
  path: 'material',
  name: kind => kind.materials,
  right: 'bjhc',
  barred: 'materialPrices',
  placeholder: '输入货品、序列号、备注',
  // A form shows price and total without the discount that a list adds through amounts. The list
  // works the 增换 label out from Transform, whereas the form reads a TransformName already on the
  // line.
  card(l, on, c) {
    const inList = on === 'list'
    const money = inList ? amounts(l) : `，单价：${decimalFmt(l.Price)}，金额：${decimalFmt(l.Total)}`
    const quantity: Piece[] = [{ t: `数量：${l.Qty ?? ''} ${l.UnitName ?? ''}`, color: 'blue' }, !c.noMoney && money]
    const badges: Piece[] = [
      { t: l.ChargeStyle, badge: 'yellow' },
      { t: transformOf(l), badge: 'blue' },
      !!l.IsOutSourcing && { t: '外购', badge: 'red' },
    ]
    return {
      lines: [
        [{ t: l.Name, bold: true }, inList && badges],
        [`编号：${l.GoodsNo ?? ''}`, !inList && `规格：${l.Spec ?? ''}`],
        inList && [`规格：${l.Spec ?? ''}`],
        [`仓库：${l.StockName ?? ''}`, inList && { t: `出库数量：${l.OutQty ?? 0}`, color: 'blue' }],
        !inList && [`结算方式：${l.ChargeStyle ?? ''}`, `增换：${l.TransformName ?? ''}`],
        [quantity],
        tax(l, c),
      ],
    }
  },
  layout: kind => `${kind.api}material`,
  // Works in place. TransformName is derived anew, replacing whatever the line brought along.
  loaded(line) {
    line.TransformName = transformOf(line)
    line.IsOutSourcing = !!line.IsOutSourcing
    completeAmounts(line, materialAmounts)
  },

  bar: () => import('@/components/line/GoodsSelectedBox.vue'),
  barProps: ({ StockId, StockName }, c) => ({ targetType: 'selloffer', ShowPrice: !c.noMoney, StockId, StockName }),
  editor: () => import('@/components/line/MaterialDetailEdit.vue'),
  editorProps: c => ({ ShowPrice: !c.noMoney }),
  toLine,
  recharged: rechargedMaterial,
  // The first problem found wins, in the order depot, payer, amounts, so the user is told one
  // thing at a time.
  problem: line => depotProblem(line) ?? styleProblem(line) ?? lineProblem(line),
  hasDepot: true,
  preset: 'ServicePartsChargeStyle',

  fields: () => import('./StoredMaterial.vue'),
  // The payer is not asked for here, so that a stored line without one can still be changed.
  editProblem: line => depotProblem(line) ?? lineProblem(line),
  closesWithOrder: true,
  supplies,
}
