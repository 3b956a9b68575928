import { assumed } from '@/common/assumed'
import { postRequest } from '@/common/utils'
import type { Rec } from '@/common/types'

/** The company's reason for goods of this kind of source, if it keeps one; nothing when the question failed. */
export async function reasonFor(of: 'InStockReason' | 'OutStockReason', name: string): Promise<Rec | undefined> {
  const { end, res } = await postRequest<Rec>(assumed.reasonOf[of], { name })
  if (end !== 'success') return
  return Number(res.Data?.Id) > 0 ? { [`${of}Id`]: res.Data.Id, [`${of}Name`]: res.Data.Name } : {}
}
