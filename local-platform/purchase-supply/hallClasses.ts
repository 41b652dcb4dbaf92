import { voraClass } from '@/data/industries/voraClass'
import type { HallClass } from '@/purchase-supply/hallCalls'
import { accounts, hasAccount } from '../account/accounts'
import { answering, done, refuse, type Area } from '../platform'

declare module '../platform' {
  interface Db {
    /** Numbers of the classes that an account follows, by its number and the hall's. */
    hallChannels: Record<string, string[]>
  }
}

const most = 9

const tree = voraClass.map(({ value, text, son = [] }) => ({
  industryId: String(value),
  industryName: text,
  classes: son.map((each): HallClass => ({
    industryId: String(each.value),
    parentId: String(value),
    industryName: each.text,
    imgName: 'base.svg',
  })),
}))
const classes = new Map(tree.flatMap(top => top.classes.map(each => [String(each.industryId), each])))

const keyOf = (form: { companyNo: string; craftsmanId: string; purchaseType: string }) =>
  `${form.companyNo || form.craftsmanId} ${form.purchaseType}`

function readChosen(text: string) {
  try {
    const list = JSON.parse(text) as { typeId: string }[]
    return list.map(({ typeId }) => String(typeId))
  } catch {
    return []
  }
}

/** The classes of the halls, and those that each account follows there. */
export const hallClasses = {
  needs: [accounts],
  seed(db) {
    db.hallChannels = {}
  },

  calls: answering({
    '/industryType/queryOrderChainType': () =>
      done({ listData: tree.map(({ classes: industryTypeList, ...top }) => ({ ...top, industryTypeList })) }),
    '/industryTypeFive/queryOrderChainType': ({ form }) =>
      form.chainId === '10016'
        ? done({
            listData: tree.map(({ classes: industryTypeFiveList, ...top }) => ({ ...top, industryTypeFiveList })),
          })
        : refuse('分类不存在'),
    '/zrClassChannel/selectZrClassChannel': ({ form, db }) =>
      done({
        listData: (db.hallChannels[keyOf(form)] ?? []).map(id => ({ industryTypeFive: classes.get(id)! })),
      }),
    '/zrClassChannel/insertZrClassChannelApp'({ form, db, caller }) {
      const owner = form.companyNo || form.craftsmanId
      const chosen = readChosen(form.typeStr)
      const isSound = new Set(chosen).size === chosen.length && chosen.every(id => classes.has(id))
      if (!hasAccount(db, owner) || !caller.owns(owner)) return refuse('操作失败')
      if (!isSound || !chosen.length || chosen.length > most) return refuse('操作失败')
      db.hallChannels[keyOf(form)] = chosen
      return done()
    },
  }),
} satisfies Area
