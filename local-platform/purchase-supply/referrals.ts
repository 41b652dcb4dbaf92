import { accounts } from '../account/accounts'
import { demands } from '../chain/demands'
import { cardTalk } from '../messaging/cardTalk'
import { strangers } from '../messaging/strangers'
import { answering, type Area } from '../platform'
import { prizes } from '../points/prizes'
import { bills } from '../wallet/bills'
import { memberships } from '../wallet/memberships'
import { purchaseMembers } from './members'
import { seedShares } from './shareSeeds'

/** Who has brought in whom, and what each of them has earned by it. */
export const referrals = {
  // Orders take their numbers one after another.
  needs: [accounts, strangers, memberships, demands, cardTalk, bills, prizes, purchaseMembers],
  seed: seedShares,
  calls: answering({}),
} satisfies Area
