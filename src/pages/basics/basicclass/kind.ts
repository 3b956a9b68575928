/*
 * Builds the record kind of one class tree from the page parameters, which decide its API, titles
 * and rights. The form's parent field opens `chooseFather`, which reads the tree afresh, cuts out
 * the class being edited and answers with the chosen node as JSON.
 */
import { assumed } from '@/common/assumed'
import { classRights } from '@/common/rightCodes'
import { demand, same } from '@/common/utils'
import type { IdTextItem } from '@/common/types'
import { chooseNode } from '@/components/tree/chooseNode'
import { formItem } from '@/components/form'
import { recordOf } from '@/frames/context'
import type { RecordKind } from '@/frames/record/types'
import type { Params } from '@/frames/types'
import { watchPlace } from '@/shell'

type Node = IdTextItem & { children?: Node[] }

/**
 * Dropping a node drops its whole branch, so a class cannot be put below its own descendants
 * either: in 1 > 2 > 3, leaving out 2 takes 3 along. Parents are copied, so the tree passed in
 * stays unchanged.
 */
const without = (nodes: Node[], id: unknown): Node[] =>
  nodes
    .filter(node => !same(node.id, id))
    .map(node => (node.children ? { ...node, children: without(node.children, id) } : node))

/** A class can lie below any other, but not below itself. */
async function chooseFather(api: string, ownId: unknown, done: (answer: string) => void) {
  // Taken before the request, so that the chooser does not open if the user has left in the
  // meantime.
  const isStillThere = watchPlace()
  const { end, res } = await demand<Node[] | null>(`${api}/list`)
  if (end !== 'success' || !isStillThere()) return
  const list = [{ id: '', text: '空选择' }, ...without(res.Data ?? [], ownId)]
  chooseNode('选择上级', list, node => done(JSON.stringify(node)))
}

/** A class of the tree `api`; the trees are called "部门目录", "货品分类" and the like, their names `tn`. */
export const classKind = (params: Params): RecordKind => {
  const { api = '', mn = '', tn = '' } = params
  const ownId = recordOf(params).Id
  return {
    moduleName: mn.replace(/目录$/, ''),
    baseApi: api,
    rights: classRights(api),
    forwardedParams: ['api', 'mn', 'tn'],
    layout: {
      UpperList: [
        formItem(assumed.classAbove, '上级', 'select', {
          pick: (_event, done) => chooseFather(api, ownId, done),
        }),
        formItem('Name', tn, 'text', { IsMust: true }),
        formItem('Array', '排序', 'int', { InputTips: '数字小的排在前面' }),
        formItem('IsStopUse', '停用', 'checkbox'),
      ],
    },
  }
}
