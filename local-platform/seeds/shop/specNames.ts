import { readSkus } from '@/mall/formats'
import type { Seed } from '../../platform'
import { addValue, nameAt } from '../../shop/specNames'
import { goods } from '../mall/goods'

export const specNames = {
  needs: [goods],
  seed(db) {
    for (const { companyNo, comShopSpecList } of db.goods) {
      for (const { specs } of readSkus(comShopSpecList)) {
        for (const { name, value } of specs) addValue(nameAt(db, companyNo, name), value)
      }
    }
  },
} satisfies Seed
