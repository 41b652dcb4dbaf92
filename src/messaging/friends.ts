import type { App } from '@/core/app'
import { rowsIn, unlessRefused } from '@/core/reply'
import type { FriendLink } from './calls'
import { accountOf, type Account } from './people/account'

/**
 * The accounts at the other ends of friendships, none for one that is gone. A company stands beside the person that owns
 * it, or within.
 */
function friendsOf(app: App, links: FriendLink[]): (Account | undefined)[] {
  return links.map(({ nickname, usrCraftsman, usrCompany }) => {
    const record = app.me.isCompany ? (usrCompany ?? usrCraftsman?.usrCompany) : usrCraftsman
    if (!record) return undefined
    const account = accountOf(app, record)
    return { ...account, uName: nickname || account.uName }
  })
}

const fieldsOf = ({ me }: App, searchText: string) =>
  ({ userId: me.ownNo, friendTypeId: me.isCompany ? 1 : 0, status: 1, searchText }) as const

interface FriendQuery {
  searchText: string
  industryTypeName?: string
  cityName?: string
  page: number
}

/** A page of the user's friends. */
export async function readFriends(app: App, { searchText, industryTypeName = '', cityName = '', page }: FriendQuery) {
  const place = { lat: 1, lng: 1, distance: '' }
  const fields = { ...fieldsOf(app, searchText), industryTypeName, cityName, page, ...place }
  return friendsOf(app, rowsIn(await app.post('/adbFriends/queryFriends', fields)))
}

/** The first friends of a name. */
export const findFriends = async (app: App, name: string) =>
  friendsOf(app, rowsIn(await app.post('/adbFriends/queryFriends', fieldsOf(app, name))))

/** The conversation with a friend, if there is one. */
export async function findFriendChat({ me, post }: App, friendNo: string) {
  const fields = { idTwo: friendNo, idOne: me.ownNo, entity: 'usrChatObjectItem' } as const
  return unlessRefused(await post('/usrChatObject/searchChatNo', fields))
}
