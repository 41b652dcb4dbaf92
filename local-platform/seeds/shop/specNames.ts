/*
 * Derives the specification names of each company from the goods it sells: every name and value
 * found in a SKU is registered under the company's number, so the goods must be there first.
 */
import { readSkus } from '@/mall/formats'
import type { Seed } from '../../platform'
import { addSpecValue, specNameAt } from '../../shop/specNames'
import { goods } from '../mall/goods'

export const specNames = {
  needs: [goods],
  seed(db) {
    for (const { companyNo, comShopSpecList } of db.goods) {
      for (const { specs } of readSkus(comShopSpecList)) {
        for (const { name, value } of specs) addSpecValue(specNameAt(db, companyNo, name), value)
      }
    }
  },
} satisfies Seed
