/*
 * Gives each person in roles the shared demo password, replacing any passwords set before.
 */
import { md5 } from '@/helpers/md5'
import { demoPassword, roles } from '../../demo'
import type { Seed } from '../../platform'

export const signIn = {
  seed(db) {
    db.passwords = Object.fromEntries(Object.values(roles).map(({ person }) => [person, md5(demoPassword)]))
  },
} satisfies Seed
