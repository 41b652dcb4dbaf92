import type { AlertFunName } from './alertActions'
import type { PayRequest } from './callbacks'

/** What a screen may ask of the root component: one entry for each event it knows. */
export interface AppServices {
  backPage(): void

  // dialogs
  zarnAlertShow(alert: AlertRequest): void
  zarnHintShow(hint: HintRequest): void
  inputShowAction(dialog: InputRequest): void
  textareaShowAction(dialog: InputRequest): void
  confirmShowAction(dialog: ConfirmRequest): void
  openImgBox(pictures: { id?: string | number; img: string }[], index?: number): void
  copyContent(text: string): void

  // identity
  linkLogin(): void
  linkLoginPage(): void
  isLoginAction(target: PageTarget): void
  getCompayInfo(companyId: string): void
  initAccount(signIn: SignInReply): void
  loginOut(): void
  getCompanymoduleNo(request: { companyId: string }): void
  switchPageModule(request: { pageName: string; type: 'replace' | 'default' }): void
  getTemplateInfo(request: { companyId: string; moduleNo: string; type: string }): void

  // payments
  /** Asks how to pay and pays; the return tag stands in `fromUrl`. */
  paymentModel(payment: PaymentRequest): Promise<void>
  /** Pays from the balance. */
  updatePayMessage(payment: Partial<PayRequest>): Promise<void>
  showSetPayPasswordPage(request: { type: boolean; data: { pageName: string; action?: string } }): void
  verifyPayPassword(price: number | string): void

  // goods, sharing, malls
  shareService(
    channels: { type: string }[],
    content: ShareContent,
    goodsCard?: GoodsCard,
    source?: { pageName: string },
  ): void
  goodsLink(request: GoodsLinkRequest): void
  updateCountNumber(goodsNo: string): void
  buttonListAction(buttons: { type: '2' | '3' }[]): void

  // maps, scanning, notices, rights
  /** Searches a place in one of the installed map applications. */
  openMapType(search: MapSearch): void
  /** Shows a place on a full-screen map that leads there. */
  openMapNavigation(target: MapPoint): void
  /** Lets the user choose a point, within a city if one is named; the screen gets it by selectMapSucc. */
  selectMapNavigation(city?: string): void
  /** Shows several places on a full-screen map. */
  openMapPoints(map: { points: MapPoint[]; centre: MapPoint; zoom: number }): void
  searchBarcode(): void
  getPhone(notice: { type: number; userType: 0 | 1; userNo: string }): void
  /** Resolves once the screen has its answer, or the user a prompt. */
  isRightCheck(kind: RightKind): Promise<void>

  // windows outside the page
  openWordWindown(address: string): void
  openNewPageModel(address: string): void
  openVideoWD(address: string): void
  openVideoWebView(): void
  sonPagecheckVersion(): void

  // chat
  deleteChat(userNo: string): void
  upDataChatName(userNo: string, nickname: string): void
  checkArguments(): void
  webSocketSendMsg(frame: string): void
  webSocketReconnect(): void
}

/** 0 storage, 1 contacts, 2 camera, 3 position, 4 phone calls, 5 device information */
export type RightKind = 0 | 1 | 2 | 3 | 4 | 5

/** A GCJ-02 point. */
export interface MapPoint {
  lng: number
  lat: number
  name?: string
  address?: string
}

export interface MapSearch {
  city: string
  /** The address within the city. */
  text: string
  /** City and address in one. */
  baiduText: string
}

/** What the user chose on the map. */
export interface ChosenPlace {
  value: { lng: number; lat: number }
  address: string
  /** Known when the point was found by a search. */
  city: string
}

export interface HintRequest {
  /** Markup: escape every value that comes from users or the server. */
  content: string
  title?: string
}

interface Buttons {
  confirmButton?: string
  cancelsButton?: string
}

export interface AlertRequest extends HintRequest, Buttons {
  confirmColor?: string
  /** What the buttons run; both close the alert anyway. */
  confirmFun?: AlertFunName
  cancelFun?: 'wxPayCancels' | 'aliPayCancels'
}

export interface ConfirmRequest extends HintRequest, Buttons {
  /** Comes back with the answer. */
  actionName?: string
  /** True: the screen is told of a cancel. */
  isCancels?: boolean
}

export interface InputRequest extends Buttons {
  title: string
  value: string
  maxLength: number
  placeholder?: string
  /** False: an empty text may be confirmed. */
  isNull?: boolean
  /** True: the screen is told of a cancel. */
  isCancels?: boolean
}

export interface PageTarget {
  pageName: string
  companyId?: string
  moduleNo?: string
  chainNewsDetailId?: string
  collegeDetailId?: string
}

export interface SignInReply {
  code: number | string
  msg?: string
  data: {
    craftsmanId: string
    usrName: string
    usrTel: string
    headImg?: string | null
    parentCraftsmanId?: string | null
    mainBusiness?: string | null
    /** "F" when this sign-in earned points. */
    isLogin?: string
    giveAwayIntegral?: number | string
    /** When the owner asked to cancel the account, in milliseconds. */
    destroyDate?: number | string | null
  }
}

export interface PaymentRequest {
  payOrderNo: string
  price: number
  entityName?: string
  orderNo?: string
  pageName?: string
  shopType?: string | number
  mallType?: string | number
}

export interface ShareContent {
  title: string
  link: string
  content: string
  imgOne: string
  imgTwo: string
}

/** What a goods-link message in a chat shows. */
export interface GoodsCard {
  goodsImg: string
  goodsNo: string
  goodsId: string
  goodsPrice: string
  goodsName: string
  shopName: string
  shopImg: string
  salesQty: string | number
  shopType: string | number
  mallType: string | number
  userType: string | number
  userId: string
}

export interface GoodsLinkRequest {
  pageName: string
  goodsData: { gId: string; gNo: string; isShop?: string | number; isState?: string | number; isType?: string | number }
}
