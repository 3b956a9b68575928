/*
 * Checks the text a reader gets from `viewText`, with each value stored under the field's
 * `InputName` alone.
 */
import { expect, test } from 'vitest'
import { formItem } from './layout'
import { viewText } from './shown'

const onOff = { options: [{ value: 0, text: '停用' }] }

// The select holding 7 reads empty because its text is looked up under 'CustomerName', which the
// record lacks. A null checkbox is unanswered and stays blank, whereas false reads '否'.
test.each([
  [formItem('BillDate', '', 'date'), '2024-03-05T23:30:00', '2024年03月05日'],
  [formItem('CreateTime', '', 'datetime'), '2024-03-05T23:30:00', '2024-03-05 23:30'],
  [formItem('CreateTime', '', 'datetime'), '下周', '下周'],
  [formItem('IsRepair', '', 'checkbox'), false, '否'],
  [formItem('IsRepair', '', 'checkbox'), true, '是'],
  [formItem('IsRepair', '', 'checkbox'), null, ''],
  [formItem('Price', '', 'decimal'), 0, '0'],
  [formItem('CurStatus', '', 'text', onOff), '0', '停用'],
  [formItem('CurStatus', '', 'text', onOff), '其他', '其他'],
  [formItem('CustomerId', '', 'select'), 7, ''],
  [formItem('Content', ''), [undefined, null, '急', '保内'], '急、保内'],
  [formItem('Content', ''), { a: 1 }, ''],
])('%o holding %j reads "%s"', (item, value, text) => expect(viewText(item, { [item.InputName]: value })).toBe(text))
