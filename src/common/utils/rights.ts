import { getUser, getUserData } from './session'

/** Whether the user holds a right; a team manager holds them all. */
export const P = (code: string) => !!getUser().IsTeamManager || !!getUserData().Permissions?.includes(code)
