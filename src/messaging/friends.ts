import type { App } from '@/core/app'
import type { FriendLink } from './calls'
import { pictureOf } from './faces'

/** The account at the other end of a friendship. */
export interface Friend {
  userId: string
  uName: string
  userImg: string
}

/** The company stands beside the person that owns it, or within. */
export function friendOf(app: App, { nickname, usrCraftsman, usrCompany }: FriendLink): Friend {
  const company = usrCompany ?? usrCraftsman?.usrCompany
  if (app.me.isCompany) {
    const { companyId = '', companyNameCn = '', companyLogo } = company ?? {}
    return { userId: companyId, uName: nickname || companyNameCn, userImg: pictureOf(app, true, companyLogo) }
  }
  const { craftsmanId = '', usrName = '', headImg } = usrCraftsman ?? {}
  return { userId: craftsmanId, uName: nickname || usrName, userImg: pictureOf(app, false, headImg) }
}
