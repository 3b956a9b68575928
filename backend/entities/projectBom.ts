import { rightCodes } from '../../src/common/rightCodes'
import { goodsDocument } from '../documents'
import { pick } from '../values'

/** The goods that a project takes. */
export const projectBom = goodsDocument(
  '项目Bom单',
  {
    code: 'ProjectBom',
    prefix: 'BOM',
    required: { ProjectId: '所属项目' },
    rights: rightCodes.projectBom,
  },
  23,
  'PriceCost',
  (db, i) => ({ ProjectName: pick(db.names('project'), i), Remark: i % 4 ? '' : '以现场实际用量为准' }),
)
