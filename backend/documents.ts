import { type Context, type Database, type DocumentKind, type Entity, type Rec, entity, refuse } from './store'
import { blank, date, many, pick, round, same, sum, take, time } from './values'

/** What the sample documents of all kinds share. */

interface Kind extends Omit<Entity, 'path' | 'label' | 'document' | 'records'>, Omit<DocumentKind, 'refs'> {
  /** what the lines of its samples hold beside those of all kinds */
  sampleLine?: Rec
  sampleGoods?: SampleGoods
}
interface SampleGoods {
  /** where in the catalogue the first sample begins, so that no two kinds hold the same */
  from?: number
  /** spare parts alone, one to three of each */
  fewParts?: true
}
type Sample = (db: Database, i: number, lines: Rec[]) => Rec

export const operator = { Operator: 'member', Department: 'department', Project: 'project' }

/** A document with goods lines: only what is its own needs saying. Its base path is its code in lower case. */
export const goodsDocument = (label: string, kind: Kind, count: number, price: string, sample: Sample): Entity => {
  const { code, prefix, lines, refs, required, check, sampleLine, sampleGoods, ...more } = kind
  return entity({
    path: code.toLowerCase(),
    label,
    document: { code, prefix, lines, refs: { Goods: { table: 'goods', name: 'Name', gid: 'GoodsGid' } } },
    refs: { ...operator, ...refs },
    required: { ...required, BillDate: '业务日期', OperatorId: '经办人' },
    search: ['BillId', 'CustomerName', 'SupplierName', 'ProjectName', 'Remark', 'Tel'],
    records: db =>
      many(count, i => {
        const Details = goodsLines(db, i, price, sampleGoods).map(line => ({ ...line, ...sampleLine }))
        const amounts = {
          Qty: sum(Details, 'Qty'),
          Total: sum(Details, 'Total'),
          GoodsAmount: sum(Details, 'GoodsAmount'),
        }
        const own = sample(db, i, Details)
        // projects are named for their customers
        const projects = db.names('project').filter(name => name.startsWith(own.CustomerName ?? ''))
        const about = {
          ProjectName: i % 5 ? '' : (pick(projects, i) ?? ''),
          TaskId: '',
          TaskName: '',
          Remark: '',
          Attachments: [],
        }
        return { ...madeAndAudited(i), ...about, ...amounts, Details, ...own }
      }),
    ...more,
    check(r, c, old) {
      // only a stock check may have found nothing
      const empty = r.Details.find((line: Rec) => !(Number(line.Qty) > 0))
      if (empty && code !== 'StockCheck') refuse(`“${empty.Name}”的数量必须大于0！`)
      for (const line of r.Details) checkUnit(c, line)
      check?.(r, c, old)
    },
  })
}

/** Goods are counted in one of their own units. */
export function checkUnit({ db }: Context, { GoodsId, GoodsUnitId, Name }: Rec) {
  if (!same(db.find('goodsunit', GoodsUnitId)?.GoodsId, GoodsId)) refuse(`“${Name}”没有这个单位！`)
}

/** Lines drawn from the catalogue, one to four. */
export function goodsLines(db: Database, i: number, price = 'PriceCost', { from = 0, fewParts }: SampleGoods = {}) {
  const goods = db.all('goods').filter(g => !g.IsStopUse && (!fewParts || g.Attr === '备件'))
  return many(1 + (i % (fewParts ? 2 : 4)), n => {
    const g = pick(goods, from + i * 5 + n * 11)
    const most = isLarge(g) ? 1 : fewParts ? 3 : 9
    return goodsLine(db, g, 1 + ((from + i + n * 3) % most), price)
  })
}

/** Machines that are bought and sold one at a time. */
export const isLarge = (goods: Rec) => goods.PriceCost > 2000

export function goodsLine(db: Database, g: Rec, Qty: number, price = 'PriceCost'): Rec {
  const Total = round(Qty * g[price])
  const GoodsUnitId = db.all('goodsunit').find(u => u.IsBase && u.GoodsId === g.Id)!.Id
  return {
    GoodsId: g.Id,
    GoodsGid: g.Gid,
    GoodsUnitId,
    ...take(
      g,
      'GoodsNo Name Spec UnitName DefaultPic ProductBrandName Attr StockLocName EnableStockInBatchWithExpired',
    ),
    Qty,
    Price: g[price],
    Dis: 0,
    Total,
    TaxRate: 0,
    TaxAmount: 0,
    GoodsAmount: Total,
    Sn: '',
    Remark: '',
    TargetType: '',
    TargetBillId: '',
    TargetEntityId: '',
    TargetEntityGid: '',
    TargetEntityType: '',
    CiteQty: 0,
  }
}

/** Who made and audited it when: the newest three are open. */
export function madeAndAudited(i: number, audited = i > 2) {
  const day = -Math.floor(i * 1.5)
  const made = {
    BillDate: date(day),
    CreateTime: time(day, '10:15'),
    CreateMemberName: '赵德柱',
    CurStatus: audited ? 1 : 0,
  }
  const checked = audited
    ? { ChkOperatorName: '周敏', ChkDate: time(day, '16:40') }
    : { ChkOperatorName: '', ChkDate: '' }
  return { ...made, ...checked, OperatorName: pick(['赵德柱', '谢宇'], i), DepartmentName: '仓储部' }
}

/** A counterpart as documents copy it. */
export function partner(db: Database, table: 'customer' | 'supplier', i: number): Rec {
  const { Id, Name, Gid, CusType, LinkManId, LinkMan, Tel, Adr } = pick(
    db.all(table).filter(r => !r.IsStopUse),
    i,
  )
  const prefix = table === 'customer' ? 'Customer' : 'Supplier'
  return { [`${prefix}Id`]: Id, [`${prefix}Name`]: Name, CustomerGid: Gid, CusType, LinkManId, LinkMan, Tel, Adr }
}

/** What the user's previous document proposes for the next one. */
export function previous(documents: Rec[], maker: string, what: 'Stock' | 'Project') {
  const [last] = documents
    .filter(d => d.CreateMemberName === maker && d[`${what}Id`])
    .sort((a, b) => b.CreateTime.localeCompare(a.CreateTime))
  return last ? { Id: last[`${what}Id`], Name: last[`${what}Name`] } : null
}

/**
 * Counts on the cited document what a line takes of it; `sign` -1 gives it back. "PurchaseDetail" names a line of a
 * purchase.
 */
export function cite(c: Context, line: Rec, sign: 1 | -1, mayExceed = false) {
  if (blank(line.TargetEntityType) || blank(line.TargetEntityGid)) return
  const source = c.db.get(line.TargetEntityType.replace(/Detail$/, ''), line.TargetEntityGid)
  const cited = source.Details.find((d: Rec) => same(d.Id, line.TargetEntityId)) ?? refuse('引用的明细不存在！')
  const CiteQty = round((Number(cited.CiteQty) || 0) + sign * line.Qty, 3)
  if (CiteQty > cited.Qty && !mayExceed) refuse(`“${cited.Name}”的数量大于 ${source.BillId} 的未完成数量！`)
  source.Details = source.Details.map((d: Rec) => (d === cited ? { ...d, CiteQty } : d))
}
