/*
 * Answers a position with the address of the closest entry in a short fixed list, after rejecting
 * coordinates that it can't use.
 */
import { operations, refuse } from '../store'

const places: [longitude: number, latitude: number, address: string][] = [
  [121.4737, 31.2304, '上海市黄浦区人民大道200号'],
  [121.5057, 31.2453, '上海市浦东新区世纪大道1号'],
  [121.3265, 31.2006, '上海市闵行区申虹路1500号'],
  [114.3655, 30.5279, '武汉市洪山区珞喻路129号'],
  [120.1551, 30.2741, '杭州市拱墅区环城北路318号'],
]

export const placeOperations = operations({
  /** The nearest known address, for any position on earth. */
  'service/getlocationaddress'(c) {
    const [longitude, latitude] = [Number(c.params.longitude), Number(c.params.latitude)]
    if (!longitude || !latitude || Math.abs(latitude) > 90) refuse('定位信息无效！')
    const distance = ([x, y]: (typeof places)[0]) => Math.hypot(x - longitude, y - latitude)
    // toSorted works on a copy, so the shared list keeps its order. The distances are in degrees
    // and serve only for ranking.
    return places.toSorted((a, b) => distance(a) - distance(b))[0]![2]
  },
})
