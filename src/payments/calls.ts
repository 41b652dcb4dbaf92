import type { Reply } from '@/core/reply'

declare module '@/core/calls' {
  interface Calls {
    '/zarnpay/balancePay'(form: {
      payOrderNo: string
      usrAmt: number
      entityName: string
      companyNo?: string
      usrNo?: string
    }): Reply

    /** Whether the balance covers an amount: a code of 0 or none says that it doesn't. */
    '/zarnpay/queryUserBalance'(form: { usrAmt: number | string; companyNo?: string; usrNo?: string }): Reply

    /** Gives the form that opens the gateway. */
    '/zarnpay/aliPay'(form: {
      out_trade_no: string
      jAmt: number
      entityName: string
      companyNo?: string
      userNo?: string
      username: string
      address: 'address'
      realname: 'realname'
      phone: 'phone'
      radio: 'radio'
      /** The server reads this name with its blank. */
      'chainTypeId ': string
    }): Reply<{ msg: string }>
    /** Gives the address that opens WeChat. */
    '/zarnpay/wxPay'(form: {
      out_trade_no: string
      jAmt: number
      entityName: string
      chainTypeId: string
    }): Reply<{ msg: string }>
  }
}
