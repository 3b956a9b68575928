/*
 * Reads the signed-in user, the rights and the settings from texts in the store, and ends the
 * session. Nothing here is told of a new sign-in: each getter goes to the store again, so a
 * changed text shows at the next call.
 */
import { store, stored } from '@/platform/store'
import { systemName } from '@/platform/system'
import { relaunch } from '@/shell/stack'
import type { SystemSet } from '../systemSet'
import { isRecord } from './records'
import { isNull } from './text'

export interface SessionUser {
  IsTeamManager: boolean
  TeamId: number
  TeamName: string
  TeamGid: string
  TeamIcon: string
  MemberId: number
  MemberName: string
  FacePic: string
}

export interface AccountDetail {
  /**
   * Holds grants and prohibitions alike. An absent list bars a user who is no manager from
   * everything, an empty one from nothing.
   */
  Permissions: string[]
  EnableModules: string[]
  EnableApproval: string[]
  Team: { TeamId: number; [more: string]: unknown }
  SystemSet: Partial<SystemSet>
}

/** Stored texts are parsed once: rights are asked for each row of a list. */
function recordReader<T extends object>(key: string) {
  let text = ''
  let record: Partial<T> = {}
  return (): Partial<T> => {
    const kept = store.get(key)
    if (kept !== text) {
      text = kept
      const found = stored<T>(kept)
      // A text that yields no record counts as an empty one, so fields can be read without a
      // check.
      record = isRecord(found) ? found : {}
    }
    // Callers share this object until the text changes; writing to it would alter what the others
    // read, but not the store.
    return record
  }
}

export const loginPage = '/pages/index/index'

export const getToken = () => store.get('token')
export const isLogin = () => !isNull(getToken())
/**
 * Takes the user and the account detail along with the token.
 */
export const clearToken = () => store.clear()
export const getUser = recordReader<SessionUser>('user')
export const getUserData = recordReader<AccountDetail>('userdata')
export const getSystemSet = (): Partial<SystemSet> => getUserData().SystemSet ?? {}
export const getTeamName = () => getUser().TeamName || ''
export const getTeamGid = () => getUser().TeamGid || ''
export const getMemberId = () => getUser().MemberId
export const getMemberName = () => getUser().MemberName
export const getFacePic = () => getUser().FacePic
export const isAndroid = () => systemName() === 'Android'
export const isIOS = () => !isAndroid()

/** Empties the store and leaves nothing open but the login page. */
export function endSession() {
  clearToken()
  relaunch(loginPage)
}

export function checkLogin() {
  if (!isLogin()) endSession()
}
