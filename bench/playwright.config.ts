import base from '../playwright.config'

/** Measures; nothing here asserts a time. */
export default {
  ...base,
  testDir: '.',
  projects: [{ name: 'phone', testMatch: '*.bench.ts' }],
  workers: 1,
  timeout: 300_000,
  reporter: [['line']],
  // recording a trace costs more than what is measured
  use: { ...base.use, trace: 'off' },
}
