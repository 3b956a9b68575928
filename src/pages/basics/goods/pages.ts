import { rightCodes } from '@/common/rightCodes'
import { loadGoodsClass, qtyFmt } from '@/common/utils'
import type { Rec } from '@/common/types'
import { goodsPick } from '@/components/line/goods'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { ListPage, Params } from '@/frames/types'
import { goodsCart } from './picks'

/** Goods of one name, asked for by who was about to add another one. */
const named = ({ f, d }: Params) => f === '1' && { Name: d }

const catalogue = (params: Params): ListPage => {
  const { StockId, StockName }: Rec = JSON.parse(params.p || '{}')
  return {
    moduleName: '货品',
    baseApi: 'goods',
    placeholder: '输入名称、编号、规格、条形码',
    rights: rightCodes.goods,
    filters: [{ title: '全部分类', key: 'GoodsClassId', tree: loadGoodsClass }, showStopped],
    requestParams: () => ({ ...named(params), ...(StockId && { StockId }) }),
    card: r => ({
      pic: r.DefaultPic,
      lines: [
        nameLine(r),
        [`编号：${r.GoodsNo ?? ''}`, r.Spec && `规格：${r.Spec}`],
        [{ t: `${StockName || ''}库存：${qtyFmt(r.StockQty)} ${r.UnitName ?? ''}`, color: 'blue' }],
      ],
    }),
    actions: params.cb ? [] : recordActions,
    picker: {
      emptyChoice: false,
      mode: ({ issingle }) => (issingle === 'true' ? 'one' : 'many'),
      answer: r => [goodsPick(r)],
      cart: goodsCart,
    },
  }
}
export const goods = listPage(catalogue)
