/**
 * Holds the menus of the app as fixed data, written as short rows of name, target and picture. Two
 * builders turn rows into the shapes that are sent: groups for the personal tab, and numbered
 * tiles for publishing and for the centre. Rows that persons and companies have in common are
 * written once and spread into both menus, so a change there shows in both.
 */
type Entry = [menuName: string, url: string, picture: string]

const group = (...entries: Entry[]) => ({
  menuList: entries.map(([menuName, url, picture]) => ({ menuName, url, menuImage: `menu-${picture}.svg` })),
})
/**
 * Numbers start at 1 in each list and are strings. They follow the order of the rows, so a row put
 * in the middle renumbers those after it.
 */
const tiles = (...entries: Entry[]) =>
  entries.map(([menuName, url, picture], index) => ({
    menuNo: String(index + 1),
    menuName,
    url,
    menuImage: `tile-${picture}.svg`,
  }))

/**
 * Only the name of the shop entry differs between persons and companies; its target is the same.
 */
const business = (shop: string) =>
  group(
    ['账户资金', 'accountCapital', 'wallet'],
    ['购物订单', 'myOrderList', 'shopping-bag'],
    [shop, 'registerShop', 'building-store'],
    ['自提点入驻', 'distributionRegistrationSteps', 'building-warehouse'],
    ['消息中心', 'allMessagesList', 'message-dots'],
  )
/**
 * The type is needed: without it the rows would widen to arrays of strings, which group doesn't
 * accept.
 */
const together: Entry[] = [
  ['我的团队', 'myTeamList', 'users'],
  ['产业链', 'chainIndex', 'building-factory-2'],
]
const own: Entry[] = [
  ['会员中心', 'vipCenter', 'crown'],
  ['我的收藏', 'myCollection', 'star'],
  ['我的账单', 'myBillList', 'receipt'],
  ['收货地址', 'usrAddress', 'map-pin'],
  ['积分商城', 'integralMallMain', 'gift'],
]
/**
 * Both menus hold this same group object, so changing it in place for one would change the other.
 */
const lastGroups = [group(['帮助中心', 'helpCenter', 'help-circle'], ['系统设置', 'systemConfig', 'settings'])]

/** The `my` tab, for persons and guests (0) and for companies (1). */
export const myMenus = {
  0: [
    group(
      ['切换身份', 'switch', 'switch-horizontal'],
      ['编辑资料', 'pInfo', 'id'],
      ['主页管理', 'userCenter', 'layout-dashboard'],
      ['认证管理', 'attestationManagement', 'certificate'],
      ['创建官网', 'createCompany', 'building-factory-2'],
    ),
    business('我的门店'),
    group(
      ['我的求职', 'jobhuntList', 'id'],
      ['投递记录', 'myDeliveryList', 'send'],
      ['面试邀请', 'jobhuntInterviewInviteList', 'calendar-event'],
      ['招聘网站', 'recruitAndJobs', 'briefcase'],
    ),
    group(...together),
    group(...own),
    ...lastGroups,
  ],
  1: [
    group(
      ['切换身份', 'switch', 'switch-horizontal'],
      ['编辑资料', 'eInfo', 'id'],
      ['主页管理', 'userCenter', 'layout-dashboard'],
      ['认证管理', 'attestationManagement', 'certificate'],
    ),
    business('我的店铺'),
    group(
      ['企业招聘', 'recruitList', 'briefcase'],
      ['招聘中心', 'recruitCenterList', 'users'],
      ['收到的简历', 'recruitResumesList', 'id'],
    ),
    group(...together),
    group(...own),
    ...lastGroups,
  ],
}

/**
 * Targets are sent just as written, some with a leading slash and some without. The last two
 * company tiles share one target and differ in name and number.
 */
export const publishMenus = {
  person: tiles(
    ['求职', 'jobHuntList', 'briefcase'],
    ['项目', 'pProjectList', 'presentation'],
    ['研发', 'pInnovateList', 'bulb'],
    ['供应', 'pSupplyList', 'package-export'],
    ['采购', 'pPurchasList', 'shopping-cart'],
    ['门店商品', 'queryShopGoodsList', 'building-store'],
    ['网络课程', 'userCoursesIndex', 'school'],
  ),
  company: tiles(
    ['招聘', '/recruitPublishMaintain', 'briefcase'],
    ['项目', 'pProjectList', 'presentation'],
    ['研发', 'pInnovateList', 'bulb'],
    ['供应', 'pSupplyList', 'package-export'],
    ['采购', 'pPurchasList', 'shopping-cart'],
    ['店铺商品', '/queryShopGoodsList', 'building-store'],
    ['课程', 'userCoursesIndex', 'school'],
    ['网络课程', 'userCoursesIndex', 'school'],
  ),
}

export const centreMenus = {
  person: tiles(['轮播图', 'pImgList', 'photo'], ['我的简历', 'resumeList', 'file-cv']),
  company: tiles(
    ['轮播图', 'pImgList', 'photo'],
    ['产品展示', '/productsMaintain', 'box'],
    ['企业环境', '/officeEnvMaintain', 'building-factory-2'],
    ['企业简介', '/teamBrief', 'file-text'],
    ['加入申请', '/teamJoin', 'user-plus'],
  ),
}
