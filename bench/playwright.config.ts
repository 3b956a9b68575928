import base from '../playwright.config'

/** Measures; nothing here asserts a time. */
export default {
  ...base,
  testDir: '.',
  testMatch: '*.bench.ts',
  workers: 1,
  retries: 0,
  timeout: 300_000,
  reporter: [['line']],
  // recording a trace costs more than what is measured
  use: { ...base.use, trace: 'off' },
}
