import { computed, inject, provide, reactive, ref, type InjectionKey } from 'vue'
import { demand, isUnset, onPicked } from '@/common/utils'
import { useScans } from '@/shell'
import { nowTime } from '@/common/globals'
import { scanBarCode } from '@/common/utils/device'
import { loadDepartment } from '@/common/utils/lookups'
import { permissionHelper } from '@/common/utils/permissions'
import { postRequest } from '@/common/utils/request'
import { isNull, same } from '@/common/utils/text'
import type { ApiResponse, FieldName, IdTextItem, LayoutList, LooseRec, Option, Rec } from '@/common/types'
import { dropScan } from '../useCodes'
import { useUnderWay } from '../useSaving'
import { applyDevice, applyPick, isOrderMachine } from './answers'
import { fieldsOf, type FormItem } from './layout'
import { classTreeOf, openPicker, pickerOf } from './pickers'
import { rowOf, type ChoiceRow } from './rules'

export interface FormProps {
  /** record kind of the page, in lower case */
  targetType?: string
  /** one list of a layout, as the server sent it or written with `formItem` */
  layouts?: LayoutList | null
  /** the page's own record; the form writes into it */
  Model?: Rec | null
  /** whose machines a scan looks among, 0 or empty for everybody's; absent: the record's own customer */
  customerId?: number | string
}

export interface FormEvents {
  /** a picker's answer has been written */
  ModelToValue: [record: Rec, layouts: LayoutList]
  /** the open balances of the chosen counterpart, or nothing when it was cleared */
  CustomerChange: [balances?: Rec]
  autoCalc: []
  calcClearZero: []
  /** the page opens its own link-man editor and answers through `sltLinkManCb` */
  sltLinkMan: []
  /** the goods picker's answer as it came */
  getGoodsInfo: [json: string]
  BadDebtTypeChange: [choice: Option]
  sltDisassemblingGoods: []
  sltDisassemblingPrice: []
  checkBoxClick: [fieldName: string, checked: boolean]
  costModeChange: [CostMode: number | string, CostModeName: string]
}
type Emit = <E extends keyof FormEvents>(event: E, ...payload: FormEvents[E]) => void

const formKey: InjectionKey<Form> = Symbol('form')
export type Form = ReturnType<typeof createForm>

/** The form that a row stands in. */
export const useForm = () => inject(formKey)!

export function provideForm(props: FormProps, emit: Emit) {
  const form = createForm(props, emit)
  provide(formKey, form)
  return form
}

/** Records whose department is being read, and for which operator; the two may stand in different forms. */
const departmentOf = new WeakMap<Rec, Rec>()

/** Records of a machine from the files, as they were before a number was scanned. */
const onFile = new WeakMap<Rec, Rec>()

/** The file goes when the number of another machine is scanned, and is back with the number of its own. */
function keepFile(record: Rec, isOf: (file: Rec) => boolean) {
  const file = onFile.get(record)
  if (!file) return
  const { DeviceId, DeviceNo } = file
  if (!isOf(file)) Object.assign(record, { DeviceId: '', DeviceNo: '' })
  else if (!same(record.DeviceId, DeviceId)) Object.assign(record, { DeviceId, DeviceNo })
}

/** What a scanned machine brings, and the user may choose otherwise meanwhile. */
const choicesOf = ({ CustomerId, ProductBrandId, ProductClassId, ProductModelId }: Rec) =>
  [CustomerId, ProductBrandId, ProductClassId, ProductModelId].join()

function createForm(props: FormProps, emit: Emit) {
  const model = computed(() => reactive(props.Model ?? {}))
  const kind = () => props.targetType ?? ''
  const valueTime = ref(nowTime())
  const underWay = useUnderWay()
  const tellPicked = () => emit('ModelToValue', model.value, props.layouts ?? [])
  const itemOf = (name: string) => fieldsOf(props.layouts).find(({ InputName }) => InputName === name)

  function sltData(item: FormItem) {
    if (item.pick)
      return item.pick(
        'TabFormSltData',
        onPicked(answer => takeOwnPick(item, answer)),
      )
    const pick = pickerOf(item.InputName, kind(), model.value)
    if (!pick) return
    if (pick[0] === 'sltGoods')
      return openPicker(pick, 'SelectGoodsCb', goods => emit('getGoodsInfo', JSON.stringify(goods)))
    if (pick[0] === 'sltProject') return openPicker(pick, 'ProjectFormSltData', answer => takeProject(item, answer))
    openPicker(pick, 'TabFormSltData', answer => takePick(item, answer))
  }

  /** Class trees answer an `id` and a `text`. */
  const takeOwnPick = (item: FormItem, { id, text, ...answer }: LooseRec) =>
    takePick(item, { Id: id, Name: text, ...answer })

  function takePick(item: FormItem, answer: Rec) {
    const record = model.value
    applyPick(record, item, kind(), answer)
    if (item.InputName === 'OperatorId' && 'DepartmentId' in record) followOperator(record, answer)
    if (item.InputName === 'CustomerId') loadBalances(record)
    item.picked?.(record, answer)
    tellPicked()
  }

  function followOperator(record: Rec, operator: Rec) {
    departmentOf.set(record, operator)
    function take({ id, name }: LooseRec) {
      if (departmentOf.get(record) === operator) Object.assign(record, { DepartmentId: id, DepartmentName: name })
    }
    underWay(loadDepartment(operator.Gid, take, demand))
  }

  /** Settlements work on what the counterpart still owes. */
  async function loadBalances(record: Rec) {
    if (!['receivable', 'payable', 'arrearagehedging'].includes(kind())) return
    const { CusType, CustomerId } = record
    if (!CustomerId) return emit('CustomerChange')
    const { end, res } = await demand<Rec>('arrearage/get', { CusType, CustomerId })
    const isStill = same(record.CustomerId, CustomerId) && same(record.CusType, CusType)
    if (end === 'success' && res.Data && isStill) emit('CustomerChange', res.Data)
  }

  function takeProject(item: FormItem, answer: Rec) {
    const record = model.value
    const none = isUnset(answer.Id)
    record[item.InputName] = none ? '' : answer.Id
    record[item.FieldName] = none ? '' : answer.Name
    if ('TaskId' in record) Object.assign(record, { TaskId: '', TaskName: '' })
    item.picked?.(record, answer)
    tellPicked()
  }

  function sltTreeClass(item: FormItem) {
    openPicker<IdTextItem>(classTreeOf(item.InputName)!, 'TabFormSltTreeClass', ({ id, text }) => {
      if (item.InputName === 'DepartmentId') departmentOf.delete(model.value)
      model.value[item.InputName] = isUnset(id) ? '' : id
      model.value[item.FieldName] = isUnset(id) ? '' : text
    })
  }

  function sltDataDic(item: FormItem) {
    openPicker(['sltDataDic', { DicTypeId: item.DicTypeId }], 'sltDataDicCb', answer => {
      model.value[item.FieldName] = isUnset(answer.Id) ? '' : answer.Name
    })
  }

  function sltLinkMan() {
    const gid = model.value.CustomerGid
    if (!isNull(gid)) openPicker(['sltLinkMan', gid], 'sltLinkManCb', takeLinkMan)
  }

  function takeLinkMan(answer: Rec) {
    const record = model.value
    const { Id, LinkMan, Tel, Adr } = answer
    // a link man who was typed into the page's own editor has no id at all
    const none = Id !== undefined && isUnset(Id)
    Object.assign(record, { LinkManId: none ? '' : Id, LinkMan: none ? '' : LinkMan })
    if (!none && !isNull(Tel)) record.Tel = Tel
    if (!none && !isNull(Adr)) record.Adr = Adr
    itemOf('LinkManId')?.picked?.(record, answer)
  }

  function sltTaskCb({ InputName, FieldName }: FormItem, { id, text }: IdTextItem) {
    Object.assign(model.value, { [InputName]: id, [FieldName]: isUnset(id) ? '' : text })
  }

  function choose(item: FormItem, row: ChoiceRow, choice: Option) {
    const record = model.value
    record[item.InputName] = choice.value
    const textKey = row.coded ? ((item.InputName + 'Name') as FieldName) : item.FieldName
    if (textKey && textKey !== item.InputName) record[textKey] = choice.text
    if (item.InputName === 'CostMode') emit('costModeChange', choice.value, choice.text)
    if (item.InputName === 'BadDebtType') emit('BadDebtTypeChange', choice)
  }

  function IsCheckBoxClick({ FieldName }: FormItem) {
    const checked = !model.value[FieldName]
    model.value[FieldName] = checked
    emit('checkBoxClick', FieldName, checked)
  }

  /** The row shows the text under `FieldName`, as a rule the same key. */
  function setDate({ InputName, FieldName }: FormItem, text: string) {
    model.value[InputName] = text
    model.value[FieldName] = text
  }

  function bindTimeChange(item: FormItem, [year, month, day, hour, minute, second]: string[]) {
    const moment = `${year}-${month}-${day} ${hour}:${minute}`
    valueTime.value = `${moment}:${second}`
    setDate(item, moment)
  }

  function clearTime(item: FormItem) {
    valueTime.value = ''
    setDate(item, '')
  }

  function clearVal({ InputName, FieldName }: FormItem) {
    model.value[InputName] = ''
    model.value[FieldName] = ''
  }

  function takeCode(key: FieldName, code: string) {
    const record = model.value
    if (!isUnset(record.DeviceId) && !onFile.has(record)) onFile.set(record, { ...record })
    // a machine that had no number yet gets one
    keepFile(record, f => isNull(f[key]) || [f[key], f.ProductSn2, f.DeviceNo].some(number => same(number, code)))
    record[key] = code
  }

  /** A device's serial number tells whether it was repaired before, its model and its owner. */
  function takeProductSn(key: FieldName, productSn: string) {
    const record = model.value
    takeCode(key, productSn)
    function takeRepair({ Data }: ApiResponse) {
      if (Data?.IsRepair === true && record[key] === productSn) record.IsRepair = true
    }
    if (!isOrderMachine(kind())) underWay(postRequest('service/getlastrepair', { productSn }, takeRepair))
    underWay(findDevice(record, key, productSn))
  }

  async function findDevice(record: Rec, key: FieldName, ProductSn: string) {
    const asked = { ...record }
    const before = choicesOf(asked)
    const CustomerId = props.customerId ?? record.CustomerId
    const { end, res } = await postRequest('devicelist/list', { CustomerId, ProductSn })
    if (end !== 'success') return false
    const device = res.Data?.Collection?.[0]
    if (!device || record[key] !== ProductSn) return true
    const withOwner = isUnset(CustomerId)
    applyDevice(asked, device, withOwner)
    const now = choicesOf(record)
    if (now === before) applyDevice(record, device, withOwner)
    // a machine that was scanned twice stands there already
    else if (now !== choicesOf(asked)) return dropScan(ProductSn)
    keepFile(record, file => same(file.DeviceId, device.Id))
    itemOf(key)?.scanned?.(record, device)
    return true
  }

  const byCamera = (take: (code: string) => void) => scanBarCode(permissionHelper, take)

  const isTyped = (item?: FormItem) => !!item && rowOf(item, kind()).is === 'input'

  /** Hand-held terminals read codes with a button of their own; what the user may not change stays. */
  useScans(code => {
    for (const key of ['BarCode', 'ProductSn', 'ProductSn1'] as const) if (isTyped(itemOf(key))) takeCode(key, code)
  })

  return {
    model,
    kind,
    valueTime,
    sltData,
    sltTreeClass,
    sltDataDic,
    sltLinkMan,
    sltLinkManCb: onPicked(takeLinkMan),
    sltTaskCb,
    choose,
    IsCheckBoxClick,
    setDate,
    bindTimeChange,
    clearTime,
    clearVal,
    scanProductSn: (key: FieldName) => byCamera(code => takeProductSn(key, code)),
    scanBarCode: (key: FieldName) => byCamera(code => takeCode(key, code)),
    emit,
  }
}
