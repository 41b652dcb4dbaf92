// prettier-ignore
export const routeNames = [
  'accountCapital', 'accountCapitalDetail', 'accountCapitalList', 'accountRemainCapital', 'activitieIndex', 'aliPay',
  'allMessagesList', 'attestationManagement', 'audioPlayPage', 'automaticPickPositionRegister',
  'automaticPickPositionRegisterOne', 'autoSendList', 'billDetail', 'browseDetails', 'cashOutAliPayOne',
  'cashOutAliPayTwo', 'chainCompanyClassList', 'chainFinanceDetail', 'chainFinanceList', 'chainGuaranteesList',
  'chainIndex', 'chainInnovateDetail', 'chainInnovateDetailReplyDetail', 'chainInnovateList', 'chainJobHuntDetail',
  'chainNewsDetail', 'chainNewsList', 'chainProjectDetail', 'chainProjectDetailReplyDetail', 'chainProjectList',
  'chainPurchasOrderDetail', 'chainSupplyOrderDetail', 'circlesCenter', 'collegeDetail', 'collegeList',
  'commentReplyDetail', 'commentReplyList', 'companyList', 'complaintsDetail', 'confirmOrderMessageOne',
  'connectionsMyContacts', 'consoleMain', 'controlCenter', 'coursesBillList', 'coursesCapitalDetail',
  'coursesCapitalList', 'coursesClassCreate', 'coursesClassDetail', 'coursesClassList', 'coursesCreate',
  'coursesDataCenter', 'coursesDirectoryCreate', 'coursesDirectoryDetail', 'coursesDirectoryList', 'coursesMain',
  'coursesManagementList', 'createAutoSend', 'createClass', 'createCollege', 'createCompany', 'createDynamicContent',
  'createExpress', 'createGoods', 'createInnovate', 'createProject', 'createPurchas', 'depositBillList', 'depositPoint',
  'depositPointBill', 'distributionRegistrationSteps', 'dynamicDetail', 'eAttestation', 'eAttestationOne',
  'eCreateGoods', 'eCreateImg', 'eCreateOfficeEnv', 'eCreateProducts', 'eCreateSupply', 'eCreateTeamBrief', 'editInfo',
  'eFinanceAttestation', 'eFriendIndex', 'eFriendIndexTwo', 'eImgList', 'eIndex', 'eIndexThree', 'eIndexTwo', 'eInfo',
  'eShopClassGoodsList', 'eShopGoodsDetail', 'eShopGoodsList', 'eShopIndex', 'eSupplyList', 'expressDetailOne',
  'expressDetailTwo', 'expressMain', 'expressModelUsageSituation', 'extendConnections', 'factoryOrder', 'focusCenter',
  'forgetPassWord', 'friendRequest', 'giftsMallMain', 'giftsMallMainconfirmOrder', 'giftsMallMainGoodsDetail',
  'goodsAppraisals', 'helpCenter', 'helpDetail', 'indexOne', 'innovateList', 'innovateRecordDetail',
  'innovateRecordList', 'integralEntryList', 'integralExchangeList', 'integralGoodsDetail', 'integralMallconfirmOrder',
  'integralMallMain', 'investBillList', 'inviteFriends', 'jobHuntChatList', 'jobhuntCreate', 'jobhuntDetail',
  'jobhuntInterviewInviteDetail', 'jobhuntInterviewInviteList', 'jobhuntList', 'jubhuntBillList', 'login',
  'loginAndRegister', 'mallCenterFiveLocation', 'mallCenterFiveMain', 'mallCenterFourLocation', 'mallCenterFourMain',
  'mallCenterOneConfirmOrder', 'mallCenterOneLocation', 'mallCenterOneMain', 'mallCenterOneOrderList',
  'mallCenterOnePlatformOrder', 'mallCenterOnePostSaleServiceList', 'mallCenterSixLocation', 'mallCenterSixMain',
  'mallCenterThreeLocation', 'mallCenterThreeMain', 'mallCenterTwoLocation', 'mallCenterTwoMain', 'mallFiveClassList',
  'mallFiveGoodsCar', 'mallFiveGoodsDetail', 'mallFiveGoodsList', 'mallFiveSearchGoodsList', 'mallFiveService',
  'mallFourClassList', 'mallFourGoodsCar', 'mallFourGoodsDetail', 'mallFourGoodsList', 'mallFourSearchGoodsList',
  'mallFourService', 'mallOneBillList', 'mallOneClassList', 'mallOneGoodsCar', 'mallOneGoodsDetail', 'mallOneGoodsList',
  'mallOneMy', 'mallOneSearchGoodsList', 'mallSixBillList', 'mallSixClassList', 'mallSixGoodsCar', 'mallSixGoodsDetail',
  'mallSixGoodsList', 'mallSixMy', 'mallSixSearchGoodsList', 'mallThreeClassList', 'mallThreeGoodsCar',
  'mallThreeGoodsDetail', 'mallThreeGoodsList', 'mallThreeSearchGoodsList', 'mallThreeService', 'mallTwoClassList',
  'mallTwoGoodsCar', 'mallTwoGoodsDetail', 'mallTwoGoodsList', 'mallTwoSearchGoodsList', 'mallTwoService',
  'meetInviteList', 'messageChat', 'messageList', 'voraBootPage', 'my', 'myActionOne', 'myActionThree', 'myActionTwo',
  'myBillList', 'myBlackList', 'myCollection', 'myDeliveryList', 'myFriendList', 'myGiftsList', 'myInvitationalList',
  'myInvitationalTeamIncomeList', 'myOrderAppraisals', 'myOrderDetailFive', 'myOrderDetailFour', 'myOrderDetailOne',
  'myOrderDetailThree', 'myOrderDetailTwo', 'myOrderList', 'myOrderOutFour', 'myOrderOutList', 'myOrderOutOne',
  'myOrderOutThree', 'myOrderOutTwo', 'myPostSaleServiceList', 'myRightsAndInterests', 'myTeamClassList',
  'myTeamInvite', 'myTeamInviteClassList', 'myTeamList', 'notifyCenter', 'officeEnvList', 'oneReplyDetail',
  'oneReplyList', 'operationCenter', 'operationCenterGoodsDetail', 'operationCenterGoodsList', 'orderList',
  'orderSearchList', 'otherMallBillList', 'pAndSEmployeesRules', 'pAndSMain', 'pAndSMainTwo', 'pAndSMyBillList',
  'pAndSMyIncomeList', 'pAndSMyPurchaseList', 'pAndSMyTeamList', 'pAndSOrderMy', 'pAndSRegistrationEmployees',
  'pAttestation', 'pAttestationOne', 'payConfig', 'pCreateImg', 'pCreateSupply', 'pdf5Page', 'pdfShow',
  'pFinanceAttestation', 'pFriendIndex', 'pImgList', 'pIndex', 'pInfo', 'platformClassCourseList',
  'platformClassCourseMain', 'platformCourseMain', 'platformCourseMy', 'platformOrder', 'platformOrderDetail',
  'platformOtherCourseList', 'platformSearchCourseList', 'platformTeacherList', 'postSaleOrderOutFour',
  'postSaleOrderOutOne', 'postSaleOrderOutThree', 'postSaleOrderOutTwo', 'postSaleServiceFour', 'postSaleServiceList',
  'postSaleServiceOne', 'postSaleServiceThree', 'postSaleServiceTwo', 'printBill', 'productsList', 'projectBillList',
  'projectList', 'promisesCapital', 'pSupplyList', 'publicFileDown', 'purchasFileList', 'purchasList', 'pushUserList',
  'rAndJChat', 'recommendMyfriendList', 'recruitAndJobs', 'recruitCenterList', 'recruitChatList', 'recruitCreate',
  'recruitDetail', 'recruitInterviewInviteDetail', 'recruitInterviewInviteList', 'recruitList', 'recruitResumesDetail',
  'recruitResumesList', 'redEnvelopeBillList', 'redEnvelopesList', 'register', 'registerShop', 'relationshipsNet',
  'replyDetail', 'replyList', 'resetPayPassword', 'resumesDetail', 'resumesEditEducationalHistory', 'resumesEditInfo',
  'resumesEditWorkHistory', 'resumesList', 'rightsAndInterestsBillList', 'salesPrivilegeCardCenter',
  'salesPrivilegeCardUsageDetails', 'salesPrivilegeCreate', 'salesPromotionalPackageConfig',
  'salesPromotionalPackageList', 'salesPromotionalPackageUsageDetails', 'salesToolList', 'searchConnections',
  'searchFriend', 'securityCenter', 'selectCompanyTemplate', 'selectIdentifier', 'serviceAgreement',
  'setingPayPassword', 'shiPinIndex', 'shopBillList', 'shopCar', 'shopChatToC', 'shopChatToS', 'shopClassDetailOne',
  'shopClassDetailTwo', 'shopClassGoodsList', 'shopClassList', 'shopDataCenter', 'shopGoodsDetail', 'shopGoodsList',
  'shopIndex', 'shoppingBillList', 'shopPrintBillDetailOne', 'shopPrintBillDetailTwo', 'shopPrintBillList',
  'shopPrintBillMessage', 'shopPromisesCapital', 'shopsFactoriesOrderDetail', 'shopsFactoriesOrderList',
  'shopsManagement', 'shopsMessage', 'shopsOrderDetailFour', 'shopsOrderDetailOne', 'shopsOrderDetailThree',
  'shopsOrderDetailTwo', 'shopsOrderList', 'shopToCList', 'shopToSList', 'submitShopDeposit', 'supplyRecordDetail',
  'supplyRecordList', 'systemConfig', 'teamIncomeList', 'teamJoinList', 'transferBillList', 'transportMode',
  'upDatePassword', 'updatePayPassword', 'upDatePhone', 'upOnLineMallDetail', 'userCenter', 'userClassCoursesList',
  'userConfig', 'userCoursesAttentionList', 'userCoursesCollectList', 'userCoursesDetail', 'userCoursesDownloadList',
  'userCoursesFansList', 'userCoursesFileList', 'userCoursesIndex', 'userCoursesList', 'userCoursesPrivilegeCenter',
  'userCoursesPurchaseList', 'userCoursesShopIndex', 'userHelp', 'userHelpDetail', 'userHelpDetailOne', 'userHelpList',
  'userLearnPlans', 'userRegistrationCourses', 'usrAddress', 'verificationGifts', 'vipCenter', 'wxPay',
] as const

/**
 * The union of the literal names, which exists only because routeNames is declared `as const`; as
 * a plain string array it would give `string`, and the lists below would take misspelt names. A
 * name that is removed from routeNames therefore stops each list that still holds it from
 * compiling. Two names must not differ in case alone, since routeAt() compares them in lower case
 * and would find only the earlier one.
 */
export type RouteName = (typeof routeNames)[number]

// prettier-ignore
const keptAlive: RouteName[] = [
  'accountCapitalList', 'allMessagesList', 'chainCompanyClassList', 'chainFinanceList', 'chainGuaranteesList',
  'chainIndex', 'chainInnovateList', 'chainNewsList', 'chainProjectList', 'circlesCenter', 'collegeList',
  'commentReplyList', 'companyList', 'coursesBillList', 'coursesCapitalList', 'coursesClassList',
  'coursesDirectoryList', 'coursesManagementList', 'depositBillList', 'eImgList', 'eShopClassGoodsList', 'eShopIndex',
  'eSupplyList', 'expressMain', 'focusCenter', 'giftsMallMain', 'innovateList', 'integralMallMain', 'investBillList',
  'jobHuntChatList', 'jobhuntInterviewInviteList', 'jobhuntList', 'jubhuntBillList', 'loginAndRegister',
  'mallCenterFiveLocation',
  'mallCenterFiveMain', 'mallCenterFourLocation', 'mallCenterFourMain', 'mallCenterOneLocation', 'mallCenterOneMain',
  'mallCenterOneOrderList', 'mallCenterOnePostSaleServiceList', 'mallCenterSixLocation', 'mallCenterSixMain',
  'mallCenterThreeLocation', 'mallCenterThreeMain', 'mallCenterTwoLocation', 'mallCenterTwoMain', 'mallFiveGoodsList',
  'mallFiveSearchGoodsList', 'mallFourGoodsList', 'mallFourSearchGoodsList', 'mallOneBillList', 'mallOneGoodsList',
  'mallOneSearchGoodsList', 'mallSixBillList', 'mallSixGoodsList', 'mallSixSearchGoodsList', 'mallThreeGoodsList',
  'mallThreeSearchGoodsList', 'mallTwoGoodsList', 'mallTwoSearchGoodsList', 'messageList', 'my', 'myBlackList',
  'myCollection', 'myDeliveryList', 'myInvitationalList', 'myOrderList',
  'myPostSaleServiceList', 'myTeamClassList', 'myTeamInviteClassList', 'myTeamList', 'officeEnvList', 'oneReplyDetail',
  'oneReplyList', 'operationCenter', 'operationCenterGoodsList', 'orderList', 'orderSearchList', 'otherMallBillList',
  'pAndSMain', 'pAndSMainTwo', 'pAndSMyBillList', 'pAndSMyIncomeList', 'pAndSMyPurchaseList', 'pAndSMyTeamList',
  'pImgList', 'platformClassCourseList', 'platformClassCourseMain', 'platformCourseMain', 'platformCourseMy',
  'platformOtherCourseList', 'platformSearchCourseList', 'platformTeacherList', 'productsList', 'projectBillList',
  'projectList', 'pSupplyList', 'purchasList', 'pushUserList', 'recruitAndJobs', 'recruitCenterList', 'recruitChatList',
  'recruitInterviewInviteList', 'recruitList', 'recruitResumesList', 'redEnvelopeBillList', 'register', 'replyDetail',
  'replyList', 'resumesList', 'rightsAndInterestsBillList', 'salesPrivilegeCardCenter',
  'salesPrivilegeCardUsageDetails', 'salesPromotionalPackageUsageDetails', 'searchConnections', 'searchFriend',
  'shiPinIndex', 'shopBillList', 'shopClassGoodsList', 'shopGoodsList', 'shopIndex', 'shoppingBillList',
  'shopsOrderList', 'shopToCList', 'shopToSList', 'teamJoinList', 'transferBillList', 'userClassCoursesList',
  'userCoursesAttentionList', 'userCoursesCollectList', 'userCoursesDownloadList', 'userCoursesFansList',
  'userCoursesIndex', 'userCoursesList', 'userCoursesPrivilegeCenter', 'userCoursesPurchaseList',
  'userCoursesShopIndex', 'userLearnPlans',
]

/**
 * Holds the names that the pattern in isStanding() doesn't catch: `jobhuntDetail` ends in "Detail"
 * but not in "GoodsDetail", so it has to be listed, while `shopGoodsDetail` and `mallOneClassList`
 * match without an entry. `shopClassList` matches neither way, as the second half of the pattern
 * asks for "mall" at the start. A new name that ends in "GoodsDetail" stands without any change
 * here.
 */
const standing: RouteName[] = [
  'cashOutAliPayOne',
  'jobhuntCreate',
  'jobhuntDetail',
  'myRightsAndInterests',
  'recruitDetail',
  'userCoursesDetail',
]
/** Screens that are opened anew each time, but stand as they were left while others are opened over them. */
const isStanding = (name: RouteName) => /GoodsDetail$|^mall.*ClassList$/.test(name) || standing.includes(name)

/**
 * Names are compared whole, so `eIndex` is in but `eIndexTwo` is not. This list is independent of
 * keptAlive: `chainIndex`, `my` and `shiPinIndex` are in both, whereas `eIndex`, `pIndex` and
 * `controlCenter` are only here.
 */
const withTabBar: RouteName[] = ['chainIndex', 'eIndex', 'pIndex', 'controlCenter', 'my', 'shiPinIndex']

/** Paths other than "/" and the route's name. */
const ownPaths: Partial<Record<RouteName, string>> = {
  chainFinanceList: '/chainFinanceList/',
  eAttestation: '/eAttestation/',
  platformOrderDetail: '/platformOrderDetail/:orderNo/',
  innovateRecordDetail: '/innovateRecordDetail/:id/',
  supplyRecordDetail: '/supplyRecordDetail/:id/',
  chainJobHuntDetail: '/chainJobHuntDetail/:jId/',
  createCollege: '/createCollege/:id',
  eCreateOfficeEnv: '/eCreateOfficeEnv/:id',
  eCreateProducts: '/eCreateProducts/:id',
  eCreateImg: '/eCreateImg/:id/',
  pCreateImg: '/pCreateImg/:id/',
  createAutoSend: '/createAutoSend/:id/:number/',
  eImgList: '/eImgList/:update/',
  pImgList: '/pImgList/:update/',
  helpDetail: '/helpDetail/:id/',
  userHelpDetail: '/userHelpDetail/:id/:type/',
}

// A type, not an interface: the router's own meta type asks for an index signature.
export type ScreenMeta = {
  /**
   * True for the names in keptAlive, whose order doesn't matter. No name there is also standing,
   * so this and `stands` are never both true; a name added to keptAlive that ends in "GoodsDetail"
   * would break that.
   */
  keepAlive: boolean
  /**
   * Comes from isStanding(), so it may be true through the pattern alone, without the name being
   * in any list. False together with `keepAlive` for a screen such as `helpDetail`.
   */
  stands: boolean
  /**
   * The same value as the record's own `name`. Here it keeps the type RouteName, while the router
   * types the name of a route more loosely, so code that holds only the meta can use it without a
   * cast.
   */
  name: RouteName
  /**
   * Set from withTabBar for every route, so it is false rather than missing where the name isn't
   * listed.
   */
  navButtom: boolean
}

/**
 * Has no component: vue-router needs one to show a screen, so whoever registers these records has
 * to add it. The type isn't exported; other modules get it through what routeRecord() returns.
 */
interface ScreenRecord {
  /**
   * A pattern for vue-router, in which a part such as `:id` takes any one value. Its first part
   * must be the route's name, because routeAt() finds the route by that part alone.
   */
  path: string
  /**
   * Has to be unique in the router: adding a route under a name that is already taken removes the
   * earlier one.
   */
  name: RouteName
  /**
   * The router hands this on as `meta` of the current route, so the flags can be read there
   * without another look at the lists.
   */
  meta: ScreenMeta
}

/**
 * Builds a new record on each call from the lists above, so a change to a list is the only thing
 * needed to change a route. For `my` the path is "/my", with `keepAlive` and `navButtom` true and
 * `stands` false. For `helpDetail` the path comes from ownPaths as "/helpDetail/:id/", and all
 * three flags are false.
 */
export const routeRecord = (name: RouteName): ScreenRecord => ({
  path: ownPaths[name] ?? `/${name}`,
  name,
  meta: {
    keepAlive: keptAlive.includes(name),
    stands: isStanding(name),
    name,
    navButtom: withTabBar.includes(name),
  },
})

/**
 * Query and hash are cut off first, so that a slash inside them doesn't count as a part. Dropping
 * the empty pieces makes slashes at either end irrelevant: "/eImgList/1/" and "/eImgList/1" both
 * give two parts, "/helpCenter?from=1" gives one and "/" gives none. The `!` holds because split()
 * returns at least one piece, even for an empty text. It serves for addresses and for path
 * patterns alike, which is what makes their counts comparable.
 */
const partsOf = (address: string) => address.split(/[?#]/)[0]!.split('/').filter(Boolean)

/** The route of an address that gives all that its path asks for. Each path begins with the route's name. */
export function routeAt(address: string): RouteName | undefined {
  // Kept as a list because both its first entry, which names the route, and its length, which is
  // checked against the path, are needed.
  const parts = partsOf(address)
  // Undefined for "/", which has no parts; no name equals that, so the search below finds nothing.
  // Lower case is used on both sides because vue-router by default matches paths without regard to
  // case: "/HELPCENTER" leads to `helpCenter` here too.
  const start = parts[0]?.toLowerCase()
  // The whole first part has to be equal. Many names begin with another one, as `shopGoodsList`
  // and `shopGoodsDetail` do with `shop`, so a comparison by prefix would find the wrong route.
  const route = routeNames.find(name => name.toLowerCase() === start)
  // Only the number of parts is compared, not what they say. "/createCollege/0" has two, like
  // "/createCollege/:id", and is found; "/createCollege" lacks the id and "/helpCenter/1" has one
  // part too many, so both give undefined. This relies on the patterns in ownPaths having nothing
  // but the name and required parameters: an optional one, written `:id?`, would be cut at the
  // question mark by partsOf() and still be counted as required.
  return route && partsOf(routeRecord(route).path).length === parts.length ? route : undefined
}

/** Routes that the file of another screen serves, with the props that tell them apart. */
export type SharedScreens = Partial<Record<RouteName, [file: string, props?: Record<string, unknown>]>>
