import type { FormOf, KeysOf, Path } from '@/core/calls'
import { accountFields, type Caller } from '../platform'

type Fields = { [P in Path]?: KeysOf<FormOf<P>>[] }

/** By which fields a form names the account that it is sent for. */
const actors: Fields = {
  '/usrCraftsman/insrtPaymentPassword': ['craftsmanId'],
  '/usrCompany/insrtPaymentPassword': ['companyId'],
  '/usrCraftsman/selectPaymentPassword': ['craftsmanId'],
  '/usrCompany/selectPaymentPassword': ['companyId'],
  '/usrCraftsman/resetPaymentPassword': ['craftsmanId'],
  '/usrCompany/resetPaymentPassword': ['companyId'],
  '/y1020/doModifyTel': ['craftsmanId'],
  '/usrCraftsman/applyDestroy': ['craftsmanId'],
  '/usrCraftsman/queryAuditState': ['craftsmanId'],
  '/compStation/queryAuditState': ['companyNo'],
  '/sysNotification/selectList': ['companyNo', 'craftsmanNo'],
  '/sysNotification/updateState': ['companyNo', 'craftsmanNo'],
  '/sysFeedback/query': ['userId'],
  '/sysFeedback/insert': ['userId'],

  '/y1012/editUsrCraftsman': ['craftsmanId'],
  '/y1012/editUsrCraftsmanLogo': ['craftsmanId'],
  '/y1012/editUsrCompany': ['companyId'],
  '/y1012/editUsrCompanyLogoNew': ['companyId'],
  '/y1012/editUsrCompanyCenter': ['companyId'],
  '/usrCompany/updateCompanyModuleNo': ['companyId'],
  '/y1004/fileBatchUploadPublish': ['craftsmanId'],
  '/y1022/fileBatchUploadPublish': ['craftsmanId'],
  '/y1023/fileBatchUploadPublish': ['companyId'],
  '/usrInvestType/insert': ['companyNo', 'craftsmanId'],
  '/y1022/insertUsrMainPic': ['companyNo', 'craftsmanId'],
  '/compStation/add': ['companyId'],
  '/compStation/updateProducts': ['companyId'],
  '/usrCraftsmanCompany/queryAll': ['craftsmanId'],
  '/usrCraftsmanCompany/applyCompany': ['craftsmanId'],
  '/usrCraftsmanCompany/queryJoinUsrInfo': ['companyNo'],
  '/usrCraftsmanCompany/teamJoin': ['companyNo'],

  '/userSupplyOrder/query': ['companyNo', 'craftsmanId'],
  '/userSupplyOrder/querySendSearch': ['companyNo', 'craftsmanId'],
  '/userSupplyOrder/fileBatchUploadPublish': ['companyNo', 'craftsmanId'],
  '/userPurchaseOrders/insert': ['companyNo', 'craftsmanId'],
  '/userPurchaseOrders/updateState': ['companyNo', 'craftsmanId'],
  '/userPurchaseOrders/delete': ['companyNo', 'craftsmanId'],
  '/sysVipPackageItem/selectSetMealSituation': ['companyNo', 'craftsmanId'],
  '/userPurchaseOrders/queryUserPurchaseOrdersById': ['companyNo', 'craftsmanId'],

  '/adbFriends/queryFriends': ['userId'],
  '/adbFriends/isMyFriend': ['idTwo'],
  '/adbFriends/isFriend': ['idTwo'],
  '/adbFriends/queryFriendsApply': ['firendId'],
  '/adbFriends/addFriends': ['userId'],
  '/adbFriends/accessApply': ['firendId'],
  '/adbFriends/queryAddressBook': ['userId'],
  '/adbFriends/addAddressBookFriends': ['userId'],
  '/adbFriends/update': ['userId'],
  '/adbFriends/deleteFriend': ['userId'],

  '/usrBlackList/query': ['userId'],
  '/usrBlackList/queryBlackList': ['userId'],
  '/usrBlackList/insert': ['userId'],
  '/usrBlackList/update': ['userId'],

  '/usrChatObject/searchChatNo': ['idOne'],
  '/usrChatObject/insertChat': ['createNo'],
  '/usrChatObject/deleteChat': ['usrNo'],
  '/adbMessages/deleteChat': ['usrNo'],
  '/adbMessages/searchJobChatListPage': ['objectNo'],
  '/adbMessages/searchChatItem': ['loginNo'],

  '/sysAutoResponse/queryList': ['companyNo', 'craftsmanId'],
  '/sysAutoResponse/insert': ['companyNo', 'craftsmanId'],
  '/sysAutoResponse/updateIsDefaultState': ['companyNo', 'craftsmanId'],
  '/sysAutoResponse/queryAutoResPonse': ['companyNo', 'craftsmanId'],
  '/usrShop/updateAutoResponseState': ['shopId'],

  '/usrCraftsman/selectUserIdentity': ['userNo'],
  '/yUsr1010/queryUsrShoppingcar': ['companyNo', 'userNo'],
  '/adbArticle/isThumbs': ['companyNo', 'userNo'],
  '/usrThumbsRecord/isThumbs': ['companyNo', 'userNo'],

  '/yUsr1014/queryUsrShopGoods': ['companyNo', 'usrNo'],
  '/userOrder/queryOrderStateNum': ['fromUserNo'],
  '/sysInvoice/query': ['fromUserNo'],

  '/usrCraftsmanBrowse/query': ['craftsmanId'],
  '/usrCompanyBrowse/query': ['companyId'],
  '/y1001Usr/insertBrowsingHistory': ['loginUserId'],
  '/y1001/insertComBrowsingHistory': ['craftsmanId'],

  '/usrCollegeOrder/selectUsrCollegeOrderSeries': ['companyNo', 'userNo'],
  '/zrClassCourse/queryMsgBoughtForPage': ['companyNo', 'craftsmanId'],
  '/zrClassCouseItem/selectZrClassCouseItem': ['companyNo', 'craftsmanId'],
  '/zrClassCouseItem/queryMsgForPageApp': ['companyNo', 'craftsmanId'],
  '/zrClassSeries/selectZrClassSeriesClass': ['companyNo', 'usrNo'],
  '/zrClassRights/queryZrClassRights': ['companyNo', 'craftsmanId'],
  '/zrClassFans/selectIsAttention': ['fansNo'],
  '/zrClassFans/queryMsgForPageApp': ['companyNo', 'craftsmanId', 'fansNo'],

  '/usrVipAccredit/useUsrVipAccredit': ['companyNo', 'craftsmanNo'],
  '/usrVip/queryUsrVipState': ['companyNo', 'craftsmanId'],
  '/userOrder/queryToPay': ['companyNo', 'userNo'],
  '/sysVipPackageItem/selectJobWantedDetails': ['companyNo', 'craftsmanId'],
  '/zarnpay/queryUserBalance': ['companyNo', 'usrNo'],
  '/zarnpay/balancePay': ['companyNo', 'usrNo'],
  '/zarnpay/aliPay': ['companyNo', 'userNo'],
  '/durazadCommon/messageBalance': ['companyNo', 'userNo'],
}

/** These calls name a company and a person, of whom only one is the caller. */
const namingTwo: Path[] = [
  '/y1001/insertComBrowsingHistory',
  '/usrCvDelivery/sendCV',
  '/usrCraftsmanCompany/applyCompany',
  '/usrCraftsmanCompany/teamJoin',
  '/usrCompany/updateAuditState',
]
/** Each field that an account is read from has to be checked. */
const naming: string[] = [...accountFields, 'companyId']

/**
 * The fields in which a call may name nobody but the caller. Where one that names an account is among them, or the form
 * names several accounts, that goes for all fields that name accounts.
 */
function actingIn(path: Path, form: Record<string, string>) {
  const fields: string[] = actors[path] ?? []
  const isTwofold = new Set(naming.map(field => form[field]).filter(Number)).size > 1
  const isNamed = isTwofold || fields.some(field => naming.includes(field))
  return isNamed && !namingTwo.includes(path) ? [...fields, ...naming] : fields
}

/** Whether a call is sent for accounts of others. Some forms name no company by 0, or by an empty number. */
export const isForOthers = (caller: Caller, path: string, form: Record<string, string>) =>
  actingIn(path as Path, form).some(field => Number(form[field]) && !caller.owns(form[field]!))

/** Visitors may send these calls, too, though they name an account. */
const openToVisitors: Path[] = [
  '/usrCraftsman/queryCraftsmanById',
  '/usrCompany/searchOneNew',
  '/usrInvestType/queryIncestDetails',
  '/zrClassCourse/selectClassPopular',
  '/zrClassCourse/queryMsgForPageApp',
]

/** Only the two whom the record is about may send these calls, which name neither. */
const closedToVisitors: Path[] = ['/usrCvDelivery/queryDetails', '/usrCvDelivery/queryDetailsById']

/** Nobody changes what belongs to an account without being signed in. */
const isChange = (path: string) => /\/(add|insert|update|delete|edit|send|refuse)\w*$/i.test(path)

/** Whether a call is only for whom an account belongs to: its form names that as the caller's own, or a record of it. */
export const actsFor = (path: string, form: Record<string, string>, no: string) =>
  Number(no) > 0 &&
  !openToVisitors.includes(path as Path) &&
  (Object.values(form).includes(no) || closedToVisitors.includes(path as Path) || isChange(path))
