/*
 * Defines goods, their units, the depots and the stock rows that join them, along with sample
 * data. One catalogue feeds the goods records, and the unit records read it again by position, so
 * the order of its rows ties the two together. Quantities are kept in depotstock: stockOf adds
 * them up for lists, deletions and checks, and bookStock changes them in base units, line by line.
 * Saving a goods item also creates or updates its base unit.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { truthy, within } from '../core/listing'
import { checkUnit, isLarge } from '../documents'
import { picture } from '../files'
import { classTree } from '../classes'
import { type Context, type Database, type Rec, entity, listOf, operations, refuse } from '../store'
import { blank, many, pick, round, same, sum, take } from '../values'

/** Goods with classes, units, prices and pictures; depots and what lies in them. */

export const goodsClass = classTree('goodsclass', '货品分类', '分类名', [
  '整机: 办公设备 工业设备',
  '备件: 办公备件 空调备件 工业备件',
  '耗材',
  '安装材料',
])

/** Name, type or size, class, unit, attribute, brand, purchase price, issue price, pieces in a box. */
const catalogue = `
黑色硒鼓|YC-2300 适用|耗材|个|耗材|远川|126|198|10
彩色墨粉盒|BL-C7 四色|耗材|套|耗材|博朗达|380|560|
定影组件|YC-2300|办公备件|件|备件|远川|420|680|
搓纸轮|通用型 A4|办公备件|个|备件|远川|12|35|20
感光鼓芯|HY-880|办公备件|个|备件|海岳|95|160|
扫描排线|BL-C7|办公备件|根|备件|博朗达|28|75|
激光打印机|YC-2300DN|办公设备|台|整机|远川|1480|1980|
数码复合机|HY-880i|办公设备|台|整机|海岳|12600|15800|
A4 复印纸|80g 500张|耗材|包|耗材|华越|16.5|24|5
压缩机|3HP R410A|空调备件|台|备件|天衡|1350|2100|
制冷剂|R410A 10kg|耗材|瓶|材料|天衡|420|650|
室外机风扇电机|60W|空调备件|个|备件|天衡|145|260|
空调主控板|TH-35 系列|空调备件|件|备件|天衡|268|460|
冷凝水泵|12L/h|空调备件|个|备件|明锐|88|165|
铜管|6×10 双联|安装材料|米|材料|华越|32|48|50
保温棉|Φ10|安装材料|米|材料|华越|2.4|5|100
空调支架|加厚不锈钢|安装材料|副|材料|华越|45|90|
空压机机油|20L|耗材|桶|耗材|科晟|360|520|
油气分离器|KS-22A|工业备件|个|备件|科晟|310|580|
空气滤芯|KS-22A|工业备件|个|备件|科晟|65|130|12
温控阀|75℃|工业备件|个|备件|科晟|190|330|
螺杆空压机|KS-22A 22kW|工业设备|台|整机|科晟|21800|28600|
UPS 蓄电池|12V 65Ah|工业备件|个|备件|明锐|410|620|
UPS 主机|MR-10K 在线式|工业设备|台|整机|明锐|6900|8800|
网络摄像机|400万 红外|办公设备|台|整机|精工達|210|360|
硬盘录像机|16路|办公设备|台|整机|精工達|680|980|
监控硬盘|4TB|办公备件|块|备件|精工達|520|690|
电源适配器|12V 2A|办公备件|个|备件|精工達|14|38|30
超五类网线|305米/箱|安装材料|箱|材料|华越|390|520|
水晶头|RJ45|安装材料|个|材料|华越|0.45|1.5|100
门机变频器|HY-DM2|工业备件|件|备件|海岳|860|1450|
电梯按钮|盲文 圆形|工业备件|个|备件|海岳|26|68|
钢丝绳|Φ8 电梯专用|安装材料|米|材料|海岳|11|19|
滤芯套装|五级净水|耗材|套|耗材|明锐|135|260|6
净水增压泵|24V|工业备件|个|备件|明锐|72|150|
商用净饮机|MR-60L|办公设备|台|整机|明锐|2650|3600|
润滑脂|400g|耗材|支|耗材|华越|18|35|24
绝缘胶带|黑色 18mm|安装材料|卷|材料|华越|1.6|4|10
膨胀螺栓|M10×80|安装材料|个|材料|华越|0.6|1.8|200
接线端子|UK2.5B|安装材料|个|元件|华越|0.9|2.5|100
保险管|5×20 10A|办公备件|个|元件|华越|0.3|2|100
继电器|24V 10A|工业备件|个|元件|科晟|13|36|
传真机热敏纸|210×30|耗材|卷|耗材|旧标|6|12|
`
  .trim()
  .split('\n')
  .map(line => line.split('|'))

/**
 * Derives the whole price set from two figures. A cost of 126 and a selling price of 198 give,
 * before rounding, 128.52 for ZInPrice, 124.74 for CostPrice, 138.6 for PriceInner and 188.1,
 * 178.2 and 168.3 for the wholesale steps.
 */
const prices = (cost: number, detail: number) => ({
  PriceCost: cost,
  PriceDetail: detail,
  ZInPrice: round(cost * 1.02),
  ZOutPrice: detail,
  CostPrice: round(cost * 0.99),
  PriceInner: round(cost * 1.1),
  PriceWholesale1: round(detail * 0.95),
  PriceWholesale2: round(detail * 0.9),
  PriceWholesale3: round(detail * 0.85),
})

/**
 * Goods named here get the expiry flag in the samples, and a warranty of 24 months instead of 3.
 */
const expires = (name: string) => name === '制冷剂' || name === '滤芯套装'

/**
 * The check of goods turns a code listed here into its name; with another code, the name already
 * on the record stays.
 */
const costModes: Rec = { 1: '先进先出', 2: '移动加权平均法', 3: '固定成本价', 5: '个别计费法' }

export const goods = entity({
  path: 'goods',
  label: '货品',
  required: { Name: '货品名称', UnitId: '计量单位' },
  search: ['Name', 'GoodsNo', 'Spec', 'BarCode'],
  refs: { GoodsClass: 'goodsclass', Unit: 'unit', ProductBrand: 'productbrand' },
  rights: rightCodes.goods,
  fields: ['IsFromWeb', 'IsSysDefault', 'MinStock', 'MaxStock', 'StockLocId'],
  filters: { Name: (g, name) => g.Name === name },
  // Catalogue fields are text, hence Number() on the prices. Barcodes step by 7919, so i = 1 gives
  // 6925010007919. Every fourth item goes without a picture, and the last row is the one out of
  // use.
  records: () =>
    catalogue.map(([Name, Spec, GoodsClassName, UnitName, Attr, ProductBrandName, cost, detail], i) => ({
      GoodsNo: `HP${String(i + 1).padStart(4, '0')}`,
      Name,
      Spec,
      BarCode: `69${String(25_010_000_000 + i * 7919)}`,
      GoodsClassName,
      UnitName,
      UnitIdNotAllowEdit: true,
      Attr,
      ProductBrandName,
      CostMode: 2,
      CostModeName: costModes[2],
      CostModeNotAllowEdit: false,
      WarrantyPeriod: Attr === '整机' ? 1 : expires(Name) ? 24 : 3,
      WarrantyPeriodUnit: Attr === '整机' ? '年' : '月',
      StockLocName: pick(['A-01-01', 'A-01-02', 'A-02-01', 'B-01-01', 'B-02-03'], i),
      DefaultPic: i % 4 === 3 ? '' : picture(Name),
      EnableStockInBatchWithExpired: expires(Name),
      ...prices(Number(cost), Number(detail)),
      IsStopUse: i === catalogue.length - 1,
    })),
  // Worked out from the depot rows on showing, so the sample records need no quantity of their
  // own. A period without a unit counts in years: 2 reads 2年.
  show: (r, c) => ({
    StockQty: stockOf(c, r.Id),
    WarrantyPeriodUnitName: r.WarrantyPeriod ? r.WarrantyPeriod + (r.WarrantyPeriodUnit || '年') : '',
  }),
  check(record, c, old) {
    // Leaving out old lets an item keep its own name when it is modified.
    const duplicate = c.db.all('goods').some(g => g !== old && g.Name === record.Name)
    // A duplicate name is refused when the team's setting asks for it, unless the record has
    // IsFromWeb set to exactly false.
    if (duplicate && record.IsFromWeb !== false && c.db.team.SystemSet.EnableGoodsNameDuplicateCheck)
      refuse(`已经存在名称为“${record.Name}”的货品！`, -20000122)
    // The lock is read from the stored record, so an incoming one cannot lift it and change the
    // unit in the same save.
    if (old?.UnitIdNotAllowEdit && !same(old.UnitId, record.UnitId)) refuse('货品已有业务，不能修改计量单位！')
    // Fills in a number where none was given, from the count of goods: with 9 found, the new one
    // is HP0010.
    record.GoodsNo ||= `HP${String(c.db.all('goods').length + 1).padStart(4, '0')}`
    record.CostModeName = costModes[record.CostMode] ?? record.CostModeName
  },
  saved(record, c) {
    const units = c.db.all('goodsunit')
    const base = units.find(u => same(u.GoodsId, record.Id) && u.IsBase)
    const { UnitId, UnitName, PriceCost = 0, PriceDetail = 0 } = record
    // An existing base unit takes over the unit and three prices from the goods item. Otherwise
    // one is added with relation 1 and a full price set, where missing prices count as 0.
    if (base) Object.assign(base, take(record, 'UnitId UnitName PriceCost PriceDetail PriceInner'))
    else
      c.db.add('goodsunit', {
        GoodsId: record.Id,
        GoodsGid: record.Gid,
        GoodsName: record.Name,
        UnitId,
        UnitName,
        IsBase: 1,
        UnitRelation: '1',
        ...prices(Number(PriceCost), Number(PriceDetail)),
      })
  },
  removed(record, c) {
    // One depot with stock is enough to refuse, as the quantity is taken over all depots.
    if (stockOf(c, record.Id) > 0) refuse('货品还有库存，不能删除！')
  },
})

export const goodsUnit = entity({
  path: 'goodsunit',
  label: '货品单位',
  required: { GoodsId: '货品', UnitId: '单位' },
  search: ['UnitName', 'GoodsName'],
  refs: { Goods: { table: 'goods', gid: 'GoodsGid' }, Unit: 'unit' },
  rights: rightCodes.goodsUnit,
  records: db =>
    db.all('goods').flatMap((g, i) => {
      // Position i must mean the same item in the goods table and the catalogue. Column 8 holds
      // the pieces in a box; a row without them ends up with its base unit alone.
      const pieces = Number(catalogue[i][8])
      const of = { GoodsId: g.Id, GoodsGid: g.Gid, GoodsName: g.Name }
      const base = { ...of, UnitName: g.UnitName, IsBase: 1, UnitRelation: '1', ...prices(g.PriceCost, g.PriceDetail) }
      if (!pieces) return [base]
      const box = { ...of, UnitName: '箱', IsBase: 0, UnitRelation: String(pieces) }
      // A box costs as much as its pieces but sells at 5% less: 10 pieces at 126 and 198 give 1260
      // and 1881, and prices derives the other figures from these.
      return [base, { ...box, ...prices(round(g.PriceCost * pieces), round(g.PriceDetail * pieces * 0.95)) }]
    }),
})

/**
 * The canshow and canuse filters accept every depot; they are there so that a request may carry
 * them without narrowing the list.
 */
export const depot = entity({
  path: 'stocklist',
  label: '仓库',
  required: { Name: '仓库名称' },
  search: ['Name', 'Remark'],
  rights: rightCodes.depot,
  fields: ['canshow', 'canuse', 'attr'],
  filters: { canshow: () => true, canuse: () => true, attr: (d, attr) => same(d.StockAttr, attr) },
  // Array ranks the depots: stocklist/getfirststock offers the one with the highest value among
  // those in use.
  records: () => [
    { Name: '中心仓库', StockAttr: 0, Array: 100, Remark: '珞狮路总部一楼' },
    { Name: '江北分仓', StockAttr: 0, Array: 90, Remark: '解放大道' },
    { Name: '维修备件库', StockAttr: 0, Array: 80, Remark: '维修车间内' },
    { Name: '安装材料库', StockAttr: 0, Array: 70, Remark: '' },
    { Name: '王建国随车库', StockAttr: 0, Array: 20, Remark: '鄂A·3K728' },
    { Name: '张伟随车库', StockAttr: 0, Array: 10, Remark: '鄂A·9M115' },
    { Name: '废品库', StockAttr: 1, Array: 5, Remark: '待报废、待翻新' },
    { Name: '旧货仓', StockAttr: 0, Array: 1, Remark: '已搬空', IsStopUse: true },
  ],
  show: r => ({ StockAttrName: ['良品仓', '废品仓'][r.StockAttr] }),
  check(r) {
    // A missing attribute becomes 0, because show uses it as an index into its two names.
    r.StockAttr ||= 0
  },
  removed(record, c) {
    // Rows that have dropped to zero do not block the removal; a single one above zero does.
    if (c.db.all('depotstock').some(s => same(s.StockId, record.Id) && s.Qty > 0)) refuse('仓库还有库存，不能删除！')
  },
})

/**
 * The stock row gets its own CostPrice from the goods item, and stock values are worked out from
 * that one.
 */
const inDepot = (g: Rec) => ({ GoodsId: g.Id, ...take(g, 'GoodsNo Name Spec UnitName StockLocName CostPrice') })

/** Each depot holds what it is for: a van carries no compressor, and nobody stocks sixty of them. */
function sampleQty(g: Rec, depot: string, n: number) {
  // The order of these tests matters. The scrap depot and the vans are settled first, so the rule
  // for large goods further down does not reach them.
  if (depot === '废品库') return g.Attr === '备件' ? 3 + (n % 4) : 0
  if (depot.endsWith('随车库')) return g.PriceCost < 200 ? 2 + (n % 7) : 0
  if (depot === '安装材料库' && g.GoodsClassName !== '安装材料') return 0
  if (isLarge(g)) return 1 + (n % 3)
  // For n = 42, goods costing 126 get 12 + 42 = 54, while those costing 380 get 12 + 42 % 8 = 14.
  return 12 + (n % (g.PriceCost > 300 ? 8 : 60))
}

/** What the sample documents have brought there from other depots: it holds no less. */
const transferred = (db: Database, g: Rec, depot: string) =>
  sum(
    [...db.all('allocate'), ...db.all('scrapretrofit')]
      .filter(r => r.CurStatus === 1 && r.StockInName === depot)
      .flatMap(r => r.Details.filter((line: Rec) => line.GoodsId === g.Id)),
    'Qty',
  )

/** One record for each goods item in each depot that ever held it. */
export const depotStock = entity({
  path: 'depotstock',
  label: '分仓库存',
  search: ['Name', 'GoodsNo', 'Spec'],
  refs: { Stock: 'stocklist', Goods: { table: 'goods', gid: 'GoodsGid' }, StockLoc: 'stockloc' },
  rights: rightCodes.depotStock,
  fields: ['DownWarning', 'UpWarning', 'GoodsClassName', 'TotalValue', 'StockQty'],
  filters: {
    // The attribute belongs to the depot, not to the stock row, so it is looked up there.
    StockAttr: (s, attr, c) => same(c.db.get('stocklist', s.StockId).StockAttr, attr),
    // The class is read from the goods item itself, so the filter follows a later change of class.
    GoodsClassId: (s, id, c) => inClass(c, c.db.get('goods', s.GoodsId), id),
    HideZeroStock: (s, hides) => !truthy(hides) || s.Qty > 0,
  },
  show: (s, c) => ({
    DownWarning: s.DownWarning || 0,
    UpWarning: s.UpWarning || 0,
    StockQty: s.Qty,
    TotalValue: round(s.Qty * s.CostPrice),
    GoodsClassName: c.db.get('goods', s.GoodsId).GoodsClassName,
  }),
  // documents alone change what lies there
  check(s, _, old) {
    // An edited row keeps its stored quantity and a new one starts at 0, whatever was sent.
    // bookStock therefore sets Qty on the row itself.
    s.Qty = old?.Qty ?? 0
  },
  // Takes the larger of the made-up quantity and what sample transfers brought in, so the stock
  // does not contradict those documents. Empty rows are dropped, except in 安装材料库, which keeps a
  // row at zero for goods it does not hold.
  records: db =>
    db.all('goods').flatMap((g, i) =>
      db
        .names('stocklist')
        .map((StockName, n) => ({
          ...inDepot(g),
          StockName,
          Qty: Math.max(sampleQty(g, StockName, i * 13 + n * 29), transferred(db, g, StockName)),
        }))
        .filter(held => held.Qty > 0 || held.StockName === '安装材料库'),
    ),
})

/**
 * Uses the cost on each depot row, as depots may differ, and rounds once after adding up.
 */
const valueOf = (c: Context, { Id }: Rec) =>
  round(c.db.all('depotstock').reduce((value, s) => value + (same(s.GoodsId, Id) ? s.Qty * s.CostPrice : 0), 0))

/** -1 stands for all classes, -2 for goods without one. */
const inClass = (c: Context, item: Rec, id: unknown) =>
  same(id, -1) ||
  (same(id, -2) ? blank(item.GoodsClassId) : within(c.db.all('goodsclass'), id).some(of => same(of, item.GoodsClassId)))

/** Quantity of a goods item in one depot, or in all. */
export function stockOf(c: Context, goodsId: unknown, depotId?: unknown): number {
  // A blank depotId means all depots; goods without a stock row come out as an empty sum.
  const held = c.db
    .all('depotstock')
    .filter(s => same(s.GoodsId, goodsId) && (blank(depotId) || same(s.StockId, depotId)))
  return sum(held, 'Qty')
}

/** The quantity of a document's line in the base unit of its goods. */
export const baseQty = (c: Context, line: Rec) =>
  Number(line.Qty) * (Number(c.db.find('goodsunit', line.GoodsUnitId)?.UnitRelation) || 1)

/** Books a document's lines into a depot (sign 1) or out of it (-1), in base units; refuses what the depot does not hold. */
export function bookStock(c: Context, depotId: unknown, lines: Rec[], sign: 1 | -1) {
  // Lines are booked one after another, so a later line sees what earlier ones took. With 5 in
  // stock, two lines of 3 fail at the second: 5 - 3 leaves 2. The depotId must be set, since a
  // blank one would make stockOf add up all depots.
  for (const line of lines) {
    // Two boxes of 10 going out give -20.
    const qty = sign * baseQty(c, line)
    const item = c.db.get('goods', line.GoodsId)
    // Taking out exactly what is there is allowed and leaves 0.
    if (stockOf(c, item.Id, depotId) + qty < 0)
      refuse(`“${item.Name}”库存不足，当前库存 ${stockOf(c, item.Id, depotId)}！`)
    // The first arrival of an item in a depot creates its row at zero, and the booking below then
    // fills it.
    const held =
      c.db.all('depotstock').find(s => same(s.GoodsId, item.Id) && same(s.StockId, depotId)) ??
      c.db.add('depotstock', { ...inDepot(item), StockId: depotId, Qty: 0 })
    // Rounding to three decimals keeps floating-point remainders from piling up: 0.1 + 0.2 is
    // stored as 0.3.
    held.Qty = round(held.Qty + qty, 3)
  }
}

export const goodsOperations = operations({
  'goods/getpics'(c) {
    const item = c.db.get('goods', c.params.Gid ?? c.params.gid)
    // A list saved by goods/updatepics wins even when it is empty, so removed pictures do not come
    // back as samples.
    if (item.Pictures) return item.Pictures
    if (blank(item.DefaultPic)) return []
    // Makes up two pictures with ids derived from the item: Id 7 gives 900070 and 900071. The
    // first is the default picture, the second is drawn from Spec.
    return many(2, n => ({
      Id: 900_000 + item.Id * 10 + n,
      FileName: `${item.Name}${n + 1}.png`,
      Extension: '.png',
      DownloadUrl: n ? picture(item.Spec) : item.DefaultPic,
    }))
  },
  /** Takes the ids of all pictures that the goods item keeps; the first is its default picture. */
  'goods/updatepics'(c) {
    c.need(rightCodes.goods.modify)
    const item = c.db.get('goods', c.params.Gid ?? c.params.gid)
    const had: Rec[] = item.Pictures ?? []
    // Accepts one id or an array and keeps the given order. Pictures the item already has are
    // searched before the uploaded files, and an unknown id refuses the request before the item is
    // changed.
    item.Pictures = [c.params.AttachmentIds ?? refuse('请选择图片！')]
      .flat()
      .map((id: unknown) => [...had, ...c.db.files].find(f => same(f.Id, id)) ?? refuse('图片不存在，请重新上传！'))
    // An empty selection clears the default picture as well.
    item.DefaultPic = item.Pictures[0]?.DownloadUrl ?? ''
    return item
  },
  'goodsunit/getbygoodsgid'(c) {
    const item = c.db.get('goods', c.params.GoodsGid)
    return c.db.all('goodsunit').filter(u => same(u.GoodsId, item.Id))
  },
  'stocklist/getfirststock'(c) {
    // Without StockAttr in the request, depots with attribute 0 are meant. filter returns a new
    // array, so the sort leaves the table's order alone.
    const fit = c.db.all('stocklist').filter(d => !d.IsStopUse && same(d.StockAttr, c.params.StockAttr ?? 0))
    const [first] = fit.sort((a, b) => b.Array - a.Array)
    return first ? { id: first.Id, text: first.Name } : null
  },
  'stock/list': c =>
    listOf(c, 'goods', {
      // Zero stock is hidden on request, judged by the total over all depots.
      where: r => !truthy(c.params.HideZeroStock) || stockOf(c, r.Id) > 0,
      show: r => ({
        GoodsGid: r.Gid,
        ...take(r, 'Name GoodsClassName GoodsNo Spec StockQty UnitName DefaultPic'),
        TotalValue: valueOf(c, r),
      }),
    }),
})

export const goodsAssembling = entity({
  path: 'goodsassembling',
  label: '货品拆装关系',
  required: { GoodsId: '货品' },
  search: ['Name', 'GoodsNo'],
  refs: { Goods: { table: 'goods', gid: 'GoodsGid' } },
  rights: rightCodes.goodsAssembling,
  check(r, c) {
    // Covers both a missing list and an empty one; the units of the parts are checked after that.
    if (!r.Details?.length) refuse('货品拆装关系没有零件！')
    for (const part of r.Details) checkUnit(c, part)
  },
  // The assembled item is itself built as a part with quantity 1, then given its Details. Names
  // must match goods that already have a base unit, as both lookups are used without a fallback.
  records: db => {
    const part = (name: string, Qty: number) => {
      const g = db.find('goods', name)!
      const GoodsUnitId = db.all('goodsunit').find(u => u.IsBase && u.GoodsId === g.Id)!.Id
      return { GoodsId: g.Id, GoodsGid: g.Gid, GoodsUnitId, ...take(g, 'GoodsNo Name Spec UnitName'), Qty }
    }
    const whole = (name: string, Details: Rec[]) => ({ ...part(name, 1), Details })
    return [
      whole('激光打印机', [part('定影组件', 1), part('黑色硒鼓', 1), part('搓纸轮', 2)]),
      whole('数码复合机', [part('感光鼓芯', 1), part('扫描排线', 1)]),
      whole('螺杆空压机', [part('油气分离器', 1), part('空气滤芯', 2), part('温控阀', 1)]),
      whole('UPS 主机', [part('UPS 蓄电池', 16)]),
    ]
  },
})
