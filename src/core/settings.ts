import type { RouteName } from './routes'

type Environment = Record<string, string | undefined>
export type Settings = ReturnType<typeof createSettings>

/** The edition for the mould trade has a boot page and a sign-in of its own. */
export const isMouldEdition = ({ mallTypeClassName, platformIdentification }: Settings) =>
  mallTypeClassName === platformIdentification

const refusals = [
  '您拒绝访问手机存储空间的权限，该权限为基础权限，拒绝会影响正常使用',
  '您拒绝访问通讯录权限，无法获取你的通讯录进行相关操作',
  '您拒绝访问摄像头权限，无法进行拍照等进行相关操作',
  '您拒绝访问设备位置权限，无法使用与位置相关的服务',
  '您拒绝使用拨打电话权限，无法使用与拨号相关的服务',
  '您拒绝访问设备信息权限，无法使用与设备相关的服务',
]
const contactsQuestion = '此功能会获取手机通讯录进行匹配平台用户数据，需要获取手机通讯录权限，是否继续操作？'

const unticked = (...rows: [value: string, text: string][]) =>
  rows.map(([value, text]) => ({ value, text, selected: false }))

const condition = (title: string, name: string, ...texts: [string, string]) => ({
  title,
  name,
  value: '2',
  textList: texts.map((text, index) => ({ text, value: index + 1 })),
  type: 'singly',
  edit: true,
  isShwo: true,
})

const withoutSlash = (address: string) => address.replace(/\/+$/, '')

/** An outside video page wants an account; without one it can't be opened. */
function videoPageOf(env: Environment, server: string) {
  const { VITE_VIDEO_PAGE, VITE_VIDEO_UNAME, VITE_VIDEO_PWD, VITE_VIDEO_YID } = env
  if (!VITE_VIDEO_PAGE) return `${server}/videos/`
  if (!VITE_VIDEO_UNAME || !VITE_VIDEO_PWD || !VITE_VIDEO_YID) return ''
  const account = new URLSearchParams({ uname: VITE_VIDEO_UNAME, pwd: VITE_VIDEO_PWD, yid: VITE_VIDEO_YID })
  return `${VITE_VIDEO_PAGE}?${account}`
}

/** Addresses that the environment doesn't name are those of the page's own server. */
export function createSettings(env: Environment, origin: string) {
  const server = withoutSlash(env.VITE_SERVER || origin)
  return {
    serverIpAndPort: server,
    serverDomainName: server,
    shareUrl: server,
    appDownloadLink: `${server}/usrCenter/download`,
    /** Where the payment gateways lead back to. */
    payReturnAddress: env.VITE_PAY_RETURN || `${server}/zarnpay/returnurl`,
    fileServer: withoutSlash(env.VITE_FILE_SERVER || server),
    webSocketPort: env.VITE_CHAT_SOCKET || `${server.replace(/^http/, 'ws')}/wszarn`,
    documentPreview: withoutSlash(env.VITE_DOCUMENT_PREVIEW || server),
    videoPage: videoPageOf(env, server),
    servicePhone: env.VITE_SERVICE_PHONE || '400-800-1001',
    serviceCode: env.VITE_SERVICE_CODE || `${server}/images/code-service.svg`,
    jobSite: env.VITE_JOB_SITE || `${server}/jobs/`,
    /** What company sites of the third template show. */
    companyAlbum: env.VITE_COMPANY_ALBUM || `${server}/album/`,
    /** Opens the application's page in the store of other systems than Android. */
    appStoreLink: `itms-apps://itunes.apple.com/app/id${env.VITE_APP_STORE_ID ?? ''}`,
    /** How the map applications are told who sends the user. */
    mapSource: env.VITE_MAP_SOURCE || 'Talvique',
    amapRouteTag: env.VITE_AMAP_ROUTE_TAG || 'plan',
    mapKey: env.VITE_MAP_KEY ?? '',
    appId: env.VITE_WX_APP_ID || 'wx-local',
    appUrlSchemes: 'derezozav',
    appName: 'Talvique',
    appIcon: '/images/durazad/appLogo.png',
    qRCodeBorderBG: 'qrCodebg5.png',
    /** Follows "?" in picture addresses, so that each load of the page fetches them afresh. */
    updateCache: Date.now(),

    chainTypeId: '10016',
    /** Two levels of an industry path, each followed by a blank. */
    chainType: '模具生产 模具类 ',
    pPromptTitle: '您不属于模具行业，无法进入该页面！',
    ePromptTitle: '您的企业非模具行业，无法进入该页面！',
    mallTypeClassName: '模具',
    platformIdentification: '模具',

    // mall One
    mallTypeSix: 8,
    mallTypeLocationSix: 12,
    // mall Two
    mallTypeClass: 4,
    mallTypeLocation: 16,
    // mall Three
    mallTypeThree: 1,
    mallTypeLocationThree: 14,
    // mall Four
    mallTypeFour: 2,
    mallTypeLocationFour: 15,
    // mall Five
    mallTypeFive: 3,
    mallTypeLocationFive: 22,
    // mall Six
    mallTypeNine: 23,
    mallTypeLocationNine: 24,
    // points mall
    mallTypeSeven: 11,
    // gifts mall
    mallTypeEight: 13,

    showPageNum: 10,
    /** What the contact of a project or an investor costs, in yuan. */
    contactPrice: 0.1,
    /** The start picture stands at least this long, in milliseconds. */
    startPageDate: { date: 2000 },
    /** Time between two version queries, in milliseconds. */
    checkDate: { date: 1_800_000 },

    databaseList: [{ name: 'zarndata', url: '_doc/zarndata.db' }] as const,
    tableList: [
      {
        name: 'user_alert_all',
        remark: '全局提示表',
        create: `CREATE TABLE IF NOT EXISTS user_alert_all (
          id INTEGER PRIMARY KEY AUTOINCREMENT,
          alertType TINYINT NOT NULL,
          alertText TEXT NOT NULL,
          textType VARCHAR NOT NULL,
          countNum INTEGER NOT NULL,
          isAlert TINYINT NOT NULL,
          alertDate INTEGER NOT NULL
        )`,
      },
      {
        name: 'user_download',
        remark: '文件下载表',
        saveUrl: '_doc/download/',
        create: `CREATE TABLE IF NOT EXISTS user_download (
          id INTEGER PRIMARY KEY AUTOINCREMENT,
          serverFileId INTEGER NOT NULL UNIQUE,
          userId INTEGER NOT NULL,
          imgUrl TEXT NOT NULL,
          fileName VARCHAR NOT NULL,
          fileTempName VARCHAR NOT NULL,
          fileType VARCHAR NOT NULL,
          createDate INTEGER NOT NULL,
          endDate INTEGER,
          resourceType TINYINT NOT NULL,
          fileUrl TEXT,
          status TINYINT NOT NULL,
          downloadLink TEXT NOT NULL,
          fileGatherId INTEGER NOT NULL
        )`,
      },
    ] as const,

    /** Android permissions by kind: storage, contacts, camera, position, phone calls, device information. */
    rightsList: [
      ['WRITE_EXTERNAL_STORAGE'],
      ['WRITE_CONTACTS', 'READ_CONTACTS'],
      ['CAMERA'],
      [
        'ACCESS_COARSE_LOCATION',
        'ACCESS_FINE_LOCATION',
        'ACCESS_NETWORK_STATE',
        'INTERNET',
        'ACCESS_LOCATION_EXTRA_COMMANDS',
      ],
      ['CALL_PHONE'],
      ['READ_PHONE_STATE'],
    ].map(group => group.map(name => `android.permission.${name}`)),
    rightsListTitile: [...refusals],
    rightsListContent: refusals.map((text, kind) => (kind === 1 ? contactsQuestion : text)),

    shopSendList: unticked(['1', '快递'], ['3', '自提点'], ['2', '到店自提'], ['4', '商家配送']),
    noSendList: unticked(
      ['1', '受台风等自然灾害影响'],
      ['2', '因距离远导致的运费上升'],
      ['3', '因商品重量大导致的运费上升'],
      ['4', '因国家会议导致的运费上升'],
      ['5', '合作快递不配送该区域'],
      ['6', '合作快递该区域服务差'],
      ['7', '其他'],
    ),
    purchasConditionsList: [
      condition('报价要求', 'quotationRequest', '含税', '不含税'),
      condition('承包方式', 'contractingRequirements', '包工包料', '提供材料'),
      condition('样品要求', 'sampleNeeds', '需要送样', '无需送样'),
      condition('运费要求', 'shippingRequirements', '含运费', '不含运费'),
    ],
    /** Member identities; `v` is "T" in a user's own copy for those that the user holds. */
    userSateList: ['会员', '商家,自提点', '员工'].map(t => ({ v: 'F', t })),
    /** Codes of the section types of a company's web site. */
    vora_company_module_type_list: { one: 6, two: 1, three: 3, four: 7, five: 5, six: 8, seven: 9, eight: 10 },
    coursesButtonList: [
      { title: '课程管理', url: 'coursesManagementList', value: '0' },
      { title: '账户资金', url: 'accountCapital', value: '1' },
      { title: '数据中心', url: 'coursesDataCenter', value: '2' },
      { title: '营销工具', url: 'salesToolList', value: '3' },
    ] satisfies { title: string; url: RouteName; value: string }[],
  }
}
