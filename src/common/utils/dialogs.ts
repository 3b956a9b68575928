/** The ready-made dialogs, sheets and toasts; `feedback.ts` fetches them once the first page stands. */
import { allowMultipleToast } from 'vant/es/toast/function-call'
import 'vant/es/style/base.css'
import 'vant/es/overlay/index.css'
import 'vant/es/popup/index.css'
import 'vant/es/loading/index.css'
import 'vant/es/button/index.css'
import 'vant/es/toast/index.css'
import 'vant/es/dialog/index.css'
import './feedback.css'

allowMultipleToast()

export { openActionSheet } from './actionSheet'
export { closeDialog, showConfirmDialog } from 'vant/es/dialog/function-call'
export { showLoadingToast, showToast } from 'vant/es/toast/function-call'
