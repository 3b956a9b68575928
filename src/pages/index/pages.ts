/*
 * Shows the user agreement and the privacy policy through one lazily loaded component, which gets
 * the wording and address as props.
 */
import { clauseUrl, privacyUrl } from '@/common/utils'
import { page } from '@/shell'

const document = () => import('./DocumentPage.vue')

export const clause = page(document, {
  name: '《用户使用协议》',
  about: '协议约定了您使用 Ombrelay 时双方的权利和义务，注册或登录前请仔细阅读。',
  address: clauseUrl,
})
export const privacy = page(document, {
  name: '《隐私政策》',
  about: '政策说明了 Ombrelay 收集哪些信息、用来做什么，以及您可以怎样查看、更正和删除它们。',
  address: privacyUrl,
})
