// @vitest-environment node
import { ESLint } from 'eslint'
import { expect, test } from 'vitest'

/**
 * Reads the project's own configuration, so the tests also cover which files the rule is switched
 * on for.
 */
const eslint = new ESLint()

// The files need not exist: the path only selects the configuration and places the importing file.
// The last row holds imports that are allowed.
test.each([
  ['src/platform/a.ts', `import '@/shell'`, 1],
  ['src/shell/a.ts', `export * from '../common/types'`, 1],
  ['src/common/a.ts', `import('@/frames/ListFrame.vue')`, 1],
  ['src/frames/A.vue', `<script setup lang="ts">import '../pages/oa/task/pages'</script>`, 1],
  ['src/pages/oa/a.ts', `import '@/app/links'`, 1],
  ['src/pages/oa/task/a.ts', `import '../../sells/plan/pages'`, 1],
  ['src/app/a.ts', `import '../../backend/store'`, 1],
  ['src/pages/oa/task/a.ts', `import '../project/pages'; import('@/frames/ListFrame.vue'); import 'vue'`, 0],
])('%s with %s breaks the order of the folders %i times', async (filePath, code, count) => {
  // Other rules may object to such snippets too, so only this rule's messages count.
  const [result] = await eslint.lintText(code, { filePath })
  expect(result!.messages.filter(({ ruleId }) => ruleId === 'ombrelay/layers')).toHaveLength(count)
})
