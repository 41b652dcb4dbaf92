/*
 * Replaces db.blocked with one row for each blocker and blocked account: eighteen for 1001, four
 * for 2001.
 */
import type { Seed } from '../../platform'

export const blacklist = {
  seed(db) {
    const block = (userId: string, ...others: string[]) => others.map(craftsmanId => ({ userId, craftsmanId }))
    db.blocked = [
      ...block('1001', '1303', '1313', '1314', '1309', '1316', '1302', '1307', '1315', '1319', '1320', '1323', '1325'),
      ...block('1001', '1306', '1310', '1312', '1317', '1321', '1324'),
      ...block('2001', '2314', '2308', '2311', '2305'),
    ]
  },
} satisfies Seed
