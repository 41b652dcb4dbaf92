import { onActivated, ref } from 'vue'
import { useApp } from '@/core/app'
import { onReturn } from '@/core/presence'
import { isDone } from '@/core/reply'
import { readJson } from '@/helpers/readJson'
import type { IdentityKeys } from './keys'
import { holdsAny, type MemberIdentity } from './memberPrice'

/**
 * The member identities of a signed-in person. Until they are known, and for all others, base prices apply.
 * @param alsoCompanies reads those of the person also while a company is acting
 */
export function useIdentities(alsoCompanies = false) {
  const app = useApp()
  const identities = ref<MemberIdentity[]>(app.settings.userSateList.map(identity => ({ ...identity })))
  const mayHold = app.me.isSignedIn && (!app.me.isCompany || alsoCompanies)
  let isKnown = !mayHold

  /**
   * Asks once, unless they are wanted `anew`; after a refusal, which answers false, and a lost answer, which answers
   * nothing, the next call asks again.
   */
  async function readIdentities(anew = false) {
    if (isKnown && !(anew && mayHold)) return true
    try {
      const fields = { userNo: app.me.craftsmanId }
      const answer = await app.post('/usrCraftsman/selectUserIdentity', fields)
      if (!isDone(answer)) return false
      isKnown = true
      const { usrVip, usrShopUsr, usrCompany } = answer.map
      const held = [usrVip, usrShopUsr, usrCompany]
      identities.value = identities.value.map(({ t }, index) => ({ v: held[index] === 'T' ? 'T' : 'F', t }))
      return true
    } catch (error) {
      console.error(error)
      return undefined
    }
  }

  // The user may have become a member: what was known no longer counts, also when the new answer gets lost.
  onReturn(
    () => {
      isKnown = !mayHold
      return readIdentities()
    },
    () => app.caches.memberships,
  )

  /** For a kept screen: takes those that each opener hands on; he may not have known them yet. */
  const takeIdentities = (handed: HandedIdentities) =>
    onActivated(() => {
      const known = handedIdentities(handed)
      if (known.length) identities.value = known
      else void readIdentities()
    })

  return { identities, readIdentities, takeIdentities }
}

/** What a kept-alive list is handed of them. */
export const identityKeys = (identities: MemberIdentity[]): IdentityKeys => ({
  IsUserS: holdsAny(identities) ? 1 : 0,
  UserMess: JSON.stringify(identities),
})

type HandedIdentities = Record<keyof IdentityKeys, string>

const handedIdentities = ({ IsUserS, UserMess }: HandedIdentities) =>
  (IsUserS === '1' && readJson<MemberIdentity[]>(UserMess)) || []
