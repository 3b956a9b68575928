import { deviceStore } from './store'

/** Whether this phone's user has agreed to the privacy policy; outlives every session. */
export const hasPrivacyConsent = () => deviceStore.get('privacyConsent') === '1'
export const givePrivacyConsent = () => deviceStore.set('privacyConsent', '1')
