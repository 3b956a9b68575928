/*
 * Runs screens.ts alone, as one project, with the main configuration's other settings.
 */
import base from '../../playwright.config'

export default { ...base, testDir: '.', projects: [{ name: 'picture', testMatch: 'screens.ts' }] }
