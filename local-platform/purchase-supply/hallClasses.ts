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
const classes = new Map(tree.flatMap(top => top.classes.map(each => [String(each.industryId), each])))

/** What the accounts of the demonstration follow; a visitor is shown what most do. */
const followed = {
  '': '注模制造 冲模制造 模架 热流道 模具钢 数控加工 热处理 注塑机',
  1001: '注模制造 热流道 顶针司筒 模具维修 线切割加工 热处理 注塑机 模具运输',
  1002: '注模制造 模架 模具钢 数控加工 表面处理 模具运输',
  2001: '热流道 模架 顶针司筒 模具钢 线切割加工 热处理 表面处理',
  2002: '注模制造 铸模制造 模具钢 数控加工 注塑机 模具运输',
  2003: '冲模制造 模具钢 线切割加工 热处理 表面处理 模具维修 顶针司筒',
  2004: '注模制造 模架 热流道 数控加工 表面处理 模具维修',
}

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
    for (const [owner, names] of Object.entries(followed)) {
      const own = names
        .split(' ')
        .map(name => String([...classes.values()].find(each => each.industryName === name)!.industryId))
      db.hallChannels[`${owner} 2`] = own
      db.hallChannels[`${owner} 1`] = own.toReversed()
    }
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
      if (!isSound || chosen.length > most) return refuse('操作失败')
      db.hallChannels[keyOf(form)] = chosen
      return done()
    },
  }),
} satisfies Area
