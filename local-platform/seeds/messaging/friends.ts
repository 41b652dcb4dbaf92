/*
 * Sets the friend links, open applications and blocked accounts, replacing both lists.
 */
import type { Seed } from '../../platform'
import type { FriendLink } from '../../records/messaging/friends'
import { friendsOf1001 } from './acquaintances'

/**
 * The nickname is what the first calls the second; the way back has none.
 */
const pairs: [one: string, other: string, nickname?: string][] = [
  ['1001', '1002'],
  ['1001', '1101', '周师傅'],
  ['1002', '1204', '老唐抛光'],
  ['1002', '1206', '采购赵姐'],
  ['2001', '2101'],
  ['2001', '2102'],
  ['2001', '2103'],
  ...friendsOf1001.map(([no, , , nickname]): [string, string, string] => ['1001', no, nickname]),
]

/** Who wants to be whose friend. */
const applications = [
  ['1003', '1001'],
  ['1301', '1001'],
  ['1311', '1001'],
  ['1302', '1002'],
  ['2301', '2001'],
  ['2309', '2001'],
  ['1001', '1305'],
] as const

const blocked: Record<string, string> = {
  1001: '1303 1313 1314 1309 1316 1302 1307 1315 1319 1320 1323 1325 1306 1310 1312 1317 1321 1324',
  2001: '2314 2308 2311 2305',
}

export const friends = {
  seed(db) {
    // Accounts starting with 2 count as companies, type 1.
    const link = (userId: string, firendId: string, status: 0 | 1, nickname = ''): FriendLink => ({
      userId,
      firendId,
      status,
      nickname,
      friendTypeId: userId.startsWith('2') ? 1 : 0,
    })
    // A friendship is two rows, one each way, while an application is a single row of status 0
    // from the one who asks.
    db.friends = [
      ...pairs.flatMap(([one, other, nickname]) => [link(one, other, 1, nickname), link(other, one, 1)]),
      ...applications.map(([from, to]) => link(from, to, 0)),
    ]
    // Numbers are parted by single spaces; a double one would yield an empty id.
    db.blocked = Object.entries(blocked).flatMap(([userId, others]) =>
      others.split(' ').map(craftsmanId => ({ userId, craftsmanId })),
    )
  },
} satisfies Seed
