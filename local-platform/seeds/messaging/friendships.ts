/*
 * Appends open applications to db.friends, each a single row from asker to asked.
 */
import type { Seed } from '../../platform'
import { accountOf } from '../../records/account/accounts'
import { chat } from './chat'
import { strangers } from './strangers'

export const friendships = {
  needs: [chat, strangers],
  seed(db) {
    const askers: [from: string, to: string][] = [
      ['1301', '1001'],
      ['1311', '1001'],
      ['1302', '1002'],
      ['2301', '2001'],
      ['2309', '2001'],
    ]
    for (const [userId, firendId] of askers) {
      // Looked up in the account instead of read from the number, so the strangers must exist by
      // now.
      const friendTypeId = accountOf(db, userId).isCompany ? 1 : 0
      db.friends.push({ userId, firendId, friendTypeId, status: 0, nickname: '' })
    }
    db.friends.push({ userId: '1001', firendId: '1305', friendTypeId: 0, status: 0, nickname: '' })
  },
} satisfies Seed
