import { thumbUrl } from './utils/files'
import { getUser } from './utils/session'
import { isNull } from './utils/text'

/** The picture of the signed-in user, in list size: their own, else the company's, else the app's. */
export const ownPicture = (address?: string) =>
  thumbUrl([address, getUser().TeamIcon].find(one => !isNull(one)) ?? '/static/logo.png')
