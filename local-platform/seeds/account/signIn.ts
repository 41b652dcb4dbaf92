import { md5 } from '@/helpers/md5'
import { demoPassword, roles } from '../../demo'
import type { Seed } from '../../platform'
import { accounts } from './accounts'
import { smsSwitches } from './smsSwitches'

export const signIn = {
  needs: [accounts, smsSwitches],
  seed(db) {
    db.passwords = Object.fromEntries(Object.values(roles).map(({ person }) => [person, md5(demoPassword)]))
  },
} satisfies Seed
