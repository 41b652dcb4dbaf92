/*
 * Seeds four pickup points, three of them passed and open and one refused with its reasons.
 */
import type { Seed } from '../../platform'
import { applicationStates } from '../../reviews'

const changan = '广东省 东莞市 长安镇'

export const pickupPoints = {
  seed(db) {
    // Spread into each open point, so that the review result and the state can't drift apart; as
    // const keeps 'T' a literal type.
    const open = { authenticationState: applicationStates.passed, state: 'T' } as const
    // Replaces the whole list instead of adding to it, so points pushed before this seed runs are
    // lost.
    db.pickupPoints = [
      {
        id: '701',
        usrNo: '1101',
        shopName: '模具城自提点',
        ...open,
        shopCode: changan,
        shopAddrs: '模具城A区6号',
        lat: '22.829441',
        lng: '113.779451',
      },
      {
        id: '702',
        usrNo: '1001',
        shopName: '振安路自提点',
        ...open,
        shopCode: changan,
        shopAddrs: '振安东路152号',
        lat: '22.849441',
        lng: '113.767451',
      },
      {
        id: '703',
        usrNo: '1102',
        shopName: '阳明自提点',
        ...open,
        shopCode: '浙江省 宁波市 余姚市',
        shopAddrs: '阳明街道谭家岭路30号',
        lat: '30.115',
        lng: '121.129',
      },
      {
        id: '704',
        usrNo: '1002',
        shopName: '陈敏模具耗材',
        shopCode: changan,
        shopAddrs: '振安路88号模具城A区',
        lat: '22.813441',
        lng: '113.794451',
        authenticationState: applicationStates.refused,
        causeOfFailure: '门店图片看不清招牌,,详细地址缺少门牌号',
        state: 'F',
      },
    ]
  },
} satisfies Seed
