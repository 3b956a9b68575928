/*
 * Runs the form of one document: `useEditing` loads, checks and saves the record, while the code
 * here keeps its line arrays. Lines come from a pick, the line editor or a cited document, and
 * each way ends in `changed`, which works out the totals again. What the kind `follows` is
 * compared with remembered values once the state is 'ready', so loading does not pass for a user's
 * change. Reads still under way are handed to `underWay`.
 */
import { computed, ref, watch } from 'vue'
import { isUnset, onPicked, same, showLoading, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import { fieldsOf } from '@/components/form'
import { useUnderWay } from '@/components/useSaving'
import { usePage } from '@/shell'
import { beginBill } from '../beginBill'
import type { Ctx } from '../types'
import { useEditing } from '../useEditing'
import { baseOf, linesOf, sectionsOf } from './kind'
import type { AwaitLines, Cite, DocumentKind, FieldOf, LineSet } from './types'

/** Entering and changing one document: a header that is edited like any record, and its lines. */
export function useDocumentForm(kind: DocumentKind, c: Ctx) {
  const page = usePage()
  const underWay = useUnderWay()
  const base = baseOf(kind)
  const keepLines = (document: Rec) => {
    for (const { key } of kind.lines) document[key] = linesOf(document, key)
  }

  /** What the lines belong to, such as a counterpart. */
  let owners: unknown[] = []
  // Sets the baseline for the `follows` watchers. Without it a stored document's counterpart would
  // look newly chosen as soon as the state turns 'ready'.
  function remember(document: Rec) {
    owners = (kind.follows ?? []).map(({ what }) => what(document))
  }

  const editing = useEditing({
    baseApi: base,
    layout: base,
    withFiles: true,
    // The order matters: line arrays exist before `start` and the totals need them, and `remember`
    // comes last so that presets count as the baseline, not as a change.
    async begin(document) {
      keepLines(document)
      beginBill(document, 'yyyy-MM-dd')
      await kind.start?.(document, c)
      changed()
      remember(document)
    },
    loaded(document) {
      keepLines(document)
      kind.loaded?.(document)
      remember(document)
    },
    lists(layout) {
      const { bottom, upper, center } = sectionsOf(kind, layout)
      // lines are asked for first: most rows come only with them
      return missingLines() ? [] : [bottom, upper, center]
    },
    // Totals are worked out first so that `kind.check` judges current sums; a missing-lines text
    // goes before the kind's own.
    check(document) {
      kind.sum?.(document)
      return missingLines() || kind.check?.(document)
    },
  })
  const { record: document, layout } = editing
  // One filled set is enough, and only the first set's text is used. A kind without line sets
  // gives undefined, so nothing is missing.
  const missingLines = () => kind.lines.every(({ key }) => !document[key].length) && kind.lines[0]?.missing

  const sections = computed(() => sectionsOf(kind, layout.value))
  const fieldOf: FieldOf = name =>
    fieldsOf(layout.value?.UpperList).find(item => item.InputName === name)?.FieldName ?? name
  const isSentBack = computed(() => c.approval && Number(document.WorkCurStatus) === 2)
  const saveText = computed(() => (isSentBack.value ? '提交' : '保存'))
  const showsRest = computed(
    () => kind.whole || !kind.lines.length || kind.lines.some(({ key }) => linesOf(document, key).length),
  )

  watch(
    editing.state,
    state => {
      if (state === 'ready') kind.ready?.(document)
    },
    { flush: 'sync' },
  )

  function changed(edited?: Rec) {
    kind.sum?.(document)
    kind.linesChanged?.(document, edited)
  }
  // another one may have been chosen while the document was on its way, too
  kind.follows?.forEach(({ what, then }, at) =>
    watch(
      [() => what(document), editing.state],
      ([owner, state]) => {
        // A choice made during loading is caught here, because the state is watched along with the
        // owner: on 'ready' the two values differ and `then` runs.
        if (state !== 'ready' || owner === owners[at]) return
        owners[at] = owner
        then(document)
        changed()
      },
      { flush: 'sync' },
    ),
  )

  const awaited = ref<string[]>([])
  const awaitLines: AwaitLines = (text, work) => {
    awaited.value.push(text)
    underWay(work).finally(() => awaited.value.shift())
  }
  /** What stands above lines that are being read. */
  const reading = computed(() => (editing.state.value === 'loading' ? '正在读取明细...' : awaited.value.at(-1)))

  /** A line joins only lines that were there before the pick. */
  function add(set: LineSet, picked: Rec[] | undefined) {
    // The copy is of the array only, so `join` changes the document's own lines. Picking the same
    // goods twice into an empty document gives two lines.
    const before = [...document[set.key]]
    for (const record of picked ?? []) {
      const line = set.toLine(record, document)
      if (!before.some(known => set.join?.(known, line, document))) document[set.key].push(line)
    }
    changed()
  }

  /** What the line editor hands back, a new line with the index -1; without arguments it has only closed. */
  function edited(set: LineSet, line?: Rec | null, index?: number) {
    // (line, -1) appends, (line, 2) lays the values over the third line, and (null, 2) removes it.
    if (index === undefined) return
    if (line && index < 0) document[set.key].push(line)
    else if (line) Object.assign(document[set.key][index], line)
    else document[set.key].splice(index, 1)
    // For a new line `at(-1)` finds the one just pushed, so `linesChanged` gets the line as the
    // document holds it.
    changed(line ? document[set.key].at(index) : undefined)
  }

  function clear(set: LineSet) {
    document[set.key] = []
    changed()
  }

  /** Whether the document has the cited line already: its open quantity can be taken once. */
  const isCited = (set: LineSet, { TargetEntityId, TargetEntityType }: Rec) =>
    !isUnset(TargetEntityId) &&
    linesOf(document, set.key).some(
      known => same(known.TargetEntityId, TargetEntityId) && same(known.TargetEntityType, TargetEntityType),
    )

  function cite(set: LineSet, { pick, read }: Cite) {
    async function take(picked: Rec) {
      // Written as a negation so that a missing Id, which becomes NaN, stops here just as an empty
      // one does, which becomes 0.
      if (!(Number(picked.Id) > 0)) return
      const hide = showLoading('引用中...')
      const taken = await read(picked, document).finally(hide)
      if (page.isClosed || !taken) return
      const lines = taken.lines.filter(line => !isCited(set, line))
      if (!lines.length) {
        showToast('没有可引用的明细！')
        return
      }
      // Assigned only once there are new lines, so a repeated citation leaves the header alone.
      // The watchers are synchronous: a changed counterpart's `then` runs here, before the cited
      // lines are added.
      Object.assign(document, taken.head)
      document[set.key].push(...lines)
      changed()
      if (taken.lateHead) await underWay(taken.lateHead.then(late => Object.assign(document, late)))
    }
    pick(`Cite${base}Cb`, onPicked(take), document)
  }

  return {
    ...editing,
    document,
    sections,
    fieldOf,
    saveText,
    showsRest,
    awaitLines,
    reading,
    add,
    edited,
    clear,
    cite,
    changed,
    save: () => editing.save({ IsAudit: false }),
    audit: () => editing.save({ IsAudit: true }, `${kind.auditing ?? '审核'}成功！`),
  }
}
