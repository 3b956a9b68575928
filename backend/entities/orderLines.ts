/*
 * Defines the service item and material lines of every order kind, along with an operation that
 * creates several at once. Each pair of order kind and line kind becomes one entity whose path
 * joins both names. A save first settles which order the line belongs to, then fills in catalogue
 * values, checks amounts and finally has the order's sums renewed. Batches go through the ordinary
 * create operation, so they share these checks.
 */
import { type Context, type Entity, type Rec, entity, genericOperation, operations, refuse } from '../store'
import { blank, same } from '../values'
import { type Kind, kinds } from '../orders/kinds'
import { type LineKind, catalogued, checkAmounts, lineKinds, openOrder, samplesOf, sumUp } from '../orders/lines'

/** Catalogue values that a line travels with, and what the clients add to a batch. */
const itemFields =
  'OldPrice WarrantyPrice DeductPercentage RoyaltyTypeName ItemRoyaltyTypeName ItemPrice ItemWarrantyPrice ' +
  'ItemBranchChargePrice ItemRoyaltyType ItemTecDeduct Forbid'
const goodsFields =
  'PriceCost PriceDetail PriceInner PriceWholesale1 PriceWholesale2 PriceWholesale3 StockQty StockLocName ' +
  'ProductBrandName TransformName Forbid'

function checkItem(line: Rec, c: Context) {
  if (blank(line.ItemId)) refuse('请选择服务项目！')
  // Name is taken out so that a name typed on the line survives; the other catalogue values
  // overwrite what the client sent.
  const { Name, ...item } = catalogued(c.db.get('serviceitemlist', line.ItemId))
  Object.assign(line, item, { Name: line.Name || Name, IsComplete: !!line.IsComplete })
}

function checkMaterial(line: Rec, c: Context) {
  const goods = c.db.get('goods', line.GoodsId)
  // Both ids must match, so a unit that belongs to other goods counts as missing.
  const unit = c.db.all('goodsunit').find(u => same(u.Id, line.GoodsUnitId) && same(u.GoodsId, goods.Id))
  if (!unit) refuse(`“${goods.Name}”没有这个单位！`)
  // Outsourced material needs no warehouse. Otherwise StockId must be a number above 0, which also
  // turns away blanks and text.
  if (!line.IsOutSourcing && !(Number(line.StockId) > 0)) refuse(`请选择“${goods.Name}”的仓库！`)
  if (!['0', '1'].includes(String(line.Transform))) refuse('请选择增换！')
  const { Gid: GoodsGid, GoodsNo, Name, Spec } = goods
  // Number, name and spec come from the goods record, whatever the client sent. OutQty starts at 0
  // because the quantity check and removal compare with it.
  Object.assign(line, { GoodsGid, GoodsNo, Name, Spec, UnitName: unit.UnitName, OutQty: line.OutQty ?? 0 })
}

const own: Record<LineKind['path'], Pick<Entity, 'search' | 'refs' | 'fields' | 'check'>> = {
  item: { search: ['Name', 'ItemNo', 'Remark'], fields: itemFields.split(' '), check: checkItem },
  material: {
    search: ['Name', 'GoodsNo', 'Spec', 'Sn', 'Remark'],
    fields: goodsFields.split(' '),
    refs: { Stock: 'stocklist' },
    check: checkMaterial,
  },
}

const lines = (kind: Kind, of: LineKind) =>
  entity({
    path: kind.api + of.path,
    label: of.label,
    rights: Object.fromEntries(
      [['create', 'tj'] as const, ['modify', 'xg'] as const, ['del', 'sc'] as const].map(([name, end]) => [
        name,
        `${kind.right}${of.right}_${end}`,
      ]),
    ),
    ...own[of.path],
    records: db => samplesOf(db, kind, of),
    check(line, c, old) {
      // A saved line stays with its order. This comes first because the next call judges the order
      // by the line's BillGid.
      if (old) line.BillGid = old.BillGid
      openOrder(c, kind, line)
      own[of.path].check!(line, c, old)
      checkAmounts(line)
      // Comes after the own check, which gives material its OutQty. With 3 handed out, a quantity
      // of 2 is refused and 3 passes. Lines without an OutQty pass, as comparing undefined is
      // false.
      if (line.OutQty > line.Qty) refuse(`“${line.Name}”已出库 ${line.OutQty}，数量不能更少！`)
    },
    saved: (line, c) => sumUp(c, kind, of, line),
    removed(line, c) {
      openOrder(c, kind, line)
      if (line.OutQty > 0) refuse(`“${line.Name}”已出库，不能删除！`)
      sumUp(c, kind, of, line, line)
    },
  })

/** Several new lines of one order, all or none. */
function createAll(c: Context, path: string): unknown[] {
  const { BillGid, Details } = c.params
  if (!Array.isArray(Details) || !Details.length) refuse('请先添加明细！')
  // Relies on the store knowing an entity under this very path, hence the assertion.
  const create = genericOperation(c.db, `${path}/create`)!
  // BillGid stands after the spread, so the batch's order wins over one named inside a line.
  return Details.map((line: Rec) => create({ ...c, params: { ...line, BillGid } }))
}

/**
 * Shared by both exports, so each line entity has a batch operation under the same path.
 */
const both = kinds.flatMap(kind => lineKinds.map(of => [kind, of] as const))

export const orderLines = both.map(([kind, of]) => lines(kind, of))
export const batches = operations(
  Object.fromEntries(
    both.map(([kind, of]) => {
      const path = kind.api + of.path
      return [`${path}/batchcreate`, (c: Context) => createAll(c, path)]
    }),
  ),
)
