/*
 * Checks the line breaks, the decoded entities and the empty text for null that `textOf` yields.
 */
import { expect, test } from 'vitest'
import { textOf } from './richText'

test.each([
  ['<p>买<b>电池</b></p><p>两节</p>', '买电池\n两节'],
  ['<p>一<br>二</p><p><br></p><p>三</p>', '一\n二\n\n三'],
  ['1 &lt; 2 &amp; 3', '1 < 2 & 3'],
  [null, ''],
])('%s says %j', (html, text) => expect(textOf(html)).toBe(text))
