/*
 * Serves the tree of hall classes and keeps the list of classes that an account follows. The tree
 * is built once on loading, from voraClass and the drawings, and both tree calls send it under
 * different names for the inner list. A choice is checked against hallClassesById before it is
 * stored in db.hallChannels, and reading it back relies on that check.
 */
import { voraClass } from '@/data/industries/voraClass'
import type { HallClass } from '@/purchase-supply/hallCalls'
import { accountNo, answering, done, refuse, type Area } from '../platform'
import { hasAccount } from '../records/account/accounts'

declare module '../platform' {
  interface Db {
    /** Numbers of the classes that an account follows, by its number and the hall's. */
    hallChannels: Record<string, string[]>
  }
}

/**
 * The largest number of classes that one account may follow under one purchaseType.
 */
const most = 9

/** What stands for a class, group by group in their order. */
const drawings: Record<string, string> = {
  模具: 'inject blow vacuum extrude hotpress cast forge stamped deep rubber glass ceramic block',
  设计:
    'inject-plan blow-plan vacuum-plan extrude-plan hotpress-plan cast-plan forge-plan stamped-plan deep-plan ' +
    'rubber-plan glass-plan powder-plan ceramic-plan product-plan proto circuit-plan tooling',
  材料: 'plate copper aluminium graphite carbide electrode wire stone pellets',
  配件: 'base pins pillar nozzle spring ring slider fitting cylinder sleeve screw collet bearing',
  服务: 'vise spray scene-scan work-draw flow training photo-truck service',
  加工: 'work-mill photo-copper photo-wirecut turning mill photo-grinder drill photo-furnace photo-mirror photo-chips',
  设备: 'works-1 works-3 photo-wirecut photo-grinder work-press scene-casting punch spotting work-measure controller',
}

/**
 * A class gets its drawing by its position in the group: the second class of 模具 gets blow.svg. The
 * words above must therefore keep the order and number of the classes in voraClass. A group
 * without an entry there would make loading fail at split.
 */
const tree = voraClass.map(({ value, text, son = [] }) => ({
  industryId: String(value),
  industryName: text,
  classes: son.map((each, at): HallClass => ({
    industryId: String(each.value),
    parentId: String(value),
    industryName: each.text,
    imgName: `${drawings[text]!.split(' ')[at]}.svg`,
  })),
}))
export const hallClassesById = new Map(tree.flatMap(top => top.classes.map(each => [String(each.industryId), each])))

/**
 * Account 1001 with purchaseType 1 gives the key '1001 1', so one account keeps a separate list
 * for each type.
 */
const keyOf = (form: { companyNo: string; craftsmanId: string; purchaseType: string }) =>
  `${accountNo(form)} ${form.purchaseType}`

/**
 * Turns '[{"typeId":5}]' into ['5']; numbers become text because the ids in the map are text.
 */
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
        listData: (db.hallChannels[keyOf(form)] ?? []).map(id => ({ industryTypeFive: hallClassesById.get(id)! })),
      }),
    '/zrClassChannel/insertZrClassChannelApp'({ form, db, caller }) {
      const owner = accountNo(form)
      const chosen = readChosen(form.typeStr)
      // A Set drops duplicates, so a smaller size means that a class was sent twice. Unknown ids
      // are refused as well, which lets the reading call above use its lookup without a check.
      const isSound = new Set(chosen).size === chosen.length && chosen.every(id => hallClassesById.has(id))
      if (!hasAccount(db, owner) || !caller.owns(owner)) return refuse('操作失败')
      if (!isSound || chosen.length > most) return refuse('操作失败')
      // Replaces the former list as a whole; an empty choice passes the checks and so unfollows
      // everything.
      db.hallChannels[keyOf(form)] = chosen
      return done()
    },
  }),
} satisfies Area
