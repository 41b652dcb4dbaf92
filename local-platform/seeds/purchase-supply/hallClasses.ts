/*
 * Turns the class names that an account follows into ids and stores them under two keys, in the
 * written order for 2 and reversed for 1.
 */
import type { Seed } from '../../platform'
import { hallClassesById } from '../../purchase-supply/hallClasses'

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

export const hallClasses = {
  seed(db) {
    for (const [owner, names] of Object.entries(followed)) {
      // A name must equal an industryName exactly, or find returns undefined and the seed throws.
      const own = names
        .split(' ')
        .map(name => String([...hallClassesById.values()].find(each => each.industryName === name)!.industryId))
      db.hallChannels[`${owner} 2`] = own
      db.hallChannels[`${owner} 1`] = own.toReversed()
    }
  },
} satisfies Seed
