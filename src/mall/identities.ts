import { ref } from 'vue'
import { useApp } from '@/shell/app'
import { isDone, type Reply } from '@/shell/reply'
import { holdsAny, type MemberIdentity } from './memberPrice'

type Flags = Partial<Record<'usrVip' | 'usrShopUsr' | 'usrCompany', string>>

/**
 * The member identities of a signed-in person. Until they are known, and for all others, base prices apply.
 * @param alsoCompanies reads those of the person also while a company is acting
 */
export function useIdentities(alsoCompanies = false) {
  const app = useApp()
  const identities = ref<MemberIdentity[]>(app.settings.userSateList.map(identity => ({ ...identity })))
  let isKnown = !app.me.isSignedIn || (app.me.isCompany && !alsoCompanies)

  /** Asks once; after a failure, which answers false, the next call asks again. */
  async function readIdentities() {
    if (isKnown) return true
    try {
      const fields = { userNo: app.me.craftsmanId }
      const answer = await app.withMask('', () => app.post<Reply>('/usrCraftsman/selectUserIdentity', fields))
      isKnown = isDone(answer)
      if (!isKnown) return false
      const { usrVip, usrShopUsr, usrCompany } = (answer.map ?? {}) as Flags
      const held = [usrVip, usrShopUsr, usrCompany]
      identities.value = identities.value.map(({ t }, index) => ({ v: held[index] === 'T' ? 'T' : 'F', t }))
    } catch (error) {
      console.error(error)
    }
    return isKnown
  }

  return { identities, readIdentities }
}

/** The keys by which a kept-alive list gets the identities; it never reads them itself. */
export const identityKeys = (screen: string, identities: MemberIdentity[]) => ({
  [`${screen}IsUserS`]: holdsAny(identities) ? 1 : 0,
  [`${screen}UserMess`]: JSON.stringify(identities),
})

export function handedIdentities(get: (key: string) => string, screen: string): MemberIdentity[] {
  try {
    return (get(`${screen}IsUserS`) === '1' && (JSON.parse(get(`${screen}UserMess`)) as MemberIdentity[])) || []
  } catch {
    return []
  }
}
