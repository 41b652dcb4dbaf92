/*
 * Fills the address book of two buyers, with one default address for each.
 */
import type { Address } from '../../orders/addresses'
import type { Seed } from '../../platform'

export const addresses = {
  seed(db) {
    // Status 10 marks the default address, 1 the others. The id stays empty until the whole list
    // stands.
    const address = (
      craftsmanId: string,
      realname: string,
      phone: string,
      text: string,
      isDefault = false,
    ): Address => ({
      userAddressId: '',
      craftsmanId,
      companyNo: '',
      realname,
      phone,
      address: text,
      status: isDefault ? 10 : 1,
    })
    db.addresses = [
      address('1001', '林工', '13800001001', '浙江省 宁波市 余姚市-阳明街道模具城4区12号'),
      address('1001', '林工', '13800001001', '广东省 东莞市 长安镇-振安路8号精密模具园B栋3楼东侧收货处', true),
      address('1001', '张师傅', '13900002233', '新疆维吾尔自治区 乌鲁木齐市 天山区-幸福路1-3号'),
      address('1002', '陈敏', '13800001002', '广东省 东莞市 长安镇-乌沙社区兴发路16号', true),
    ]
    // Ids follow the position, here 3001 to 3004, so a row put in between renumbers those after
    // it.
    db.addresses.forEach((row, index) => (row.userAddressId = String(3001 + index)))
  },
} satisfies Seed
