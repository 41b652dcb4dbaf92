/*
 * Offers one page that settles what is waiting by handing the same call to the review function of
 * each area. Their results are added up, and the sum tells whether there was anything to decide.
 */
import { reviewCertificates } from './certification/certificates'
import { reviewInvestors } from './certification/investors'
import { reviewArticles } from './circles/articles'
import { reviewLessons } from './courses/studio'
import { reviewApplications } from './courses/teaching'
import { reviewGoods } from './mall/goods'
import { done, refuse, type Area } from './platform'
import { reviewSalesmen } from './purchase-supply/members'
import { reviewPickupPoints } from './shop/pickupApplications'

export const review = {
  pages: {
    /** Decides on all that waits, on one goods, or on what one account has applied for; with a cause it refuses. */
    '/local/review'(call) {
      const { goodsNo, ownerNo } = call.form
      // A goodsNo limits the run to goods and an ownerNo leaves goods out. With neither, both
      // parts run; with both, neither does and the answer is a refusal.
      const goods = ownerNo ? 0 : reviewGoods(call)
      const applications = goodsNo
        ? 0
        : reviewCertificates(call) +
          reviewInvestors(call) +
          reviewPickupPoints(call) +
          reviewArticles(call) +
          reviewLessons(call) +
          reviewApplications(call) +
          reviewSalesmen(call)
      return goods + applications ? done({ data: goods + applications }) : refuse('没有待审核的内容')
    },
  },
} satisfies Area
