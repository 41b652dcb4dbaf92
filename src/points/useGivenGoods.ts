import { computed } from 'vue'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { recordIn, useRecord } from '@/core/record'
import { filesIn } from '@/helpers/storedFiles'
import type { OrderDraft } from '@/mall/draft'
import { goodsGone, handedGoods, isInMall, readGoods, type GivenDetailRoute } from '@/services/goods'

/** A goods of the malls of points and gifts, as its opener named it. */
export function useGivenGoods(route: GivenDetailRoute) {
  const app = useApp()
  const { me, _const: folders } = app
  const { id, goodsNo } = handedGoods(app, route)
  const isHere = usePresence()
  const read = () => readGoods(app, id, goodsNo)

  const reading = useRecord(id, async () => {
    const answer = app.takeFoundGoods(id) ?? (await read())
    return recordIn({ ...answer, data: answer.usrShopGoods })
  })

  const goods = computed(() => {
    const record = reading.value.value
    if (!record) return undefined
    const pictures = filesIn(folders.img_url_149, record.goodsImage)
    return {
      record,
      pictures,
      picture: pictures[0] ?? '',
      video: filesIn(folders.img_url_151, record.goodsVides)[0],
      owner: record.companyNo || record.usrNo || '',
      isType: record.companyNo ? (1 as const) : (0 as const),
    }
  })

  return {
    id,
    reading,
    goods,
    /** Why the user can't have it is told him; true when nothing speaks against it. */
    async mayHave(ownRefusal: string) {
      const { owner } = goods.value!
      if (!me.isSignedIn) return void app.linkLogin()
      if (me.ownNo === owner) return void app.$toast.show(ownRefusal)
      const { usrShopGoods } = await read()
      if (!isHere()) return
      if (isInMall(usrShopGoods)) {
        // It is ordered at what it costs by now.
        reading.value.value = usrShopGoods
        return true
      }
      void app.zarnAlertShow(goodsGone)
    },
    /** One piece of it, on its way to the order. */
    draftOf(shopType: string, line: Pick<OrderDraft['goods'][0], 'gSpec' | 'gPrice' | 'integral'>): OrderDraft {
      const { record, owner, isType, picture } = goods.value!
      return {
        shopName: record.shopName ?? '',
        saleType: 1,
        isShop: 5,
        isType,
        goodsUser: owner,
        shopType,
        goodsNo: record.goodsNo,
        gType: 'default',
        goods: [{ gImg: picture, gName: record.goodsName, gCount: 1, ...line }],
      }
    },
  }
}

export type GivenGoods = ReturnType<typeof useGivenGoods>
