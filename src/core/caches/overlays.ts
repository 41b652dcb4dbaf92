/** One payment in progress. */
export interface PayRequest {
  pageName: string
  sign: string
  payOrderNo: string
  orderNo: string
  price: number
  entityName: string
  shopType: string
  mallType: string
  /** Of money for a friend: whom it is for. */
  transfer?: { chatNo: string; userId: string; remark: string }
  /** When it was sent from the balance. */
  sentAt?: number
  /** Of one that a gateway was opened for: until then the server may still hear of it. */
  awaitedUntil?: number
}

export interface KeypadData {
  pageName?: string
  action?: string
}

const noPayment = (): PayRequest => ({
  pageName: '',
  sign: '',
  payOrderNo: '',
  orderNo: '',
  price: 0,
  entityName: '',
  shopType: '',
  mallType: '',
})

/** Network state, open keypads and pickers, the payment in progress. */
export const overlays = () => ({
  /** -1 not yet known, 0 no network, 1 wired, 2 wifi, 3 mobile */
  netWorkState: -1,
  setPayPasswordPage: false,
  setPayPasswordPageData: {} as KeypadData,
  inputPayPasswordPage: false,
  inputPayPasswordPageData: noPayment(),
  imageEditorPage: false,
  dataPickerPage: false,
  datePickerPage: false,

  netWorkChange(state: number) {
    this.netWorkState = state
  },
  updateSetPayPasswordPageState({ type, data }: { type: boolean; data?: KeypadData }) {
    this.setPayPasswordPageData = type && data ? data : {}
    this.setPayPasswordPage = type
  },
  updateInputPayPasswordPageData(payment: Partial<PayRequest>) {
    this.inputPayPasswordPageData = {
      pageName: payment.pageName || '',
      sign: payment.sign || '',
      orderNo: payment.orderNo || '',
      payOrderNo: payment.payOrderNo || '',
      shopType: payment.shopType || '',
      mallType: payment.mallType || '',
      price: payment.price || 0,
      entityName: payment.entityName || 'userOrder',
      ...(payment.transfer && { transfer: payment.transfer }),
    }
  },
  updateInputPayPasswordPageState({ type }: { type: boolean }) {
    if (!type) this.inputPayPasswordPageData = noPayment()
    this.inputPayPasswordPage = type
  },
  updateImageEditorPage({ type }: { type: boolean }) {
    this.imageEditorPage = type
  },
  updateDataPickerPage({ type }: { type: boolean }) {
    this.dataPickerPage = type
  },
  updateDatePickerPage({ type }: { type: boolean }) {
    this.datePickerPage = type
  },
})
