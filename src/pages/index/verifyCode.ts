import { onUnmounted, ref } from 'vue'
import { isMobile, postRequest, showModal } from '@/common/utils'
import { usePage, type Target } from '@/shell'

/** What is wrong with a typed mobile number; empty when nothing is. */
export function mobileFault(mobile: string) {
  if (!mobile) return '请输入手机号码！'
  return isMobile(mobile) ? '' : '您输入的不是有效的手机号！'
}

/**
 * Asks for a code by text message, which a code read from a picture guards.
 * `next` says where to go on once the message is on its way.
 */
export function useVerifyCode(extra: { type?: number }, next: (mobile: string, data: unknown) => Target) {
  const page = usePage()
  const Mobile = ref('')
  const validateCode = ref('')
  const validateCodeImage = ref('')
  const loading = ref(false)
  let vid: unknown = null

  async function getCode() {
    if (loading.value) return
    loading.value = true
    const { end, res } = await postRequest('account/GetGraphicCode', {})
    loading.value = false
    if (end !== 'success') return
    vid = res.Vid
    validateCodeImage.value = 'data:image/png;base64,' + res.Code
  }

  /** `fault` is what the page itself has to complain about first. */
  async function getValidCode(fault?: string | false) {
    if (loading.value) return
    const complaint = fault || mobileFault(Mobile.value) || (!validateCode.value && '请输入校验码！')
    if (complaint) return showModal(complaint)
    loading.value = true
    const { end, res } = await postRequest('account/getverifycode', {
      sndTo: Mobile.value,
      validateCode: validateCode.value,
      vid,
      ...extra,
    })
    if (page.isClosed) return
    if (end === 'success') {
      page.replace(next(Mobile.value, res.Data))
      return
    }
    validateCode.value = ''
    loading.value = false
    getCode()
  }

  function returned() {
    if (document.visibilityState === 'visible' && page.isTop.value) getCode()
  }
  document.addEventListener('visibilitychange', returned)
  onUnmounted(() => document.removeEventListener('visibilitychange', returned))
  page.onShow(getCode)
  getCode()

  return { Mobile, validateCode, validateCodeImage, loading, getCode, getValidCode }
}
