/*
 * Feeds the page of a passed certification, with one entry for companies and one for persons. An
 * entry's read fetches the own record afresh and lays it out as cards of label and text, where
 * undefined stands for a record that can't be read. Its applyAgain leads back to the form behind
 * the question given beside it.
 */
import type { App } from '@/core/app'
import { fmtDay } from '@/helpers/dates'
import { readOwnCompany, readOwnPerson } from '@/services/ownAccount'
import { credentialOf } from './rows'

type Line = readonly [label: string, text: string | null | undefined]

interface CertificateView {
  title: string
  question: string
  /** The cards of the page; nothing when the record can't be read. */
  read(): Promise<Line[][] | undefined>
  applyAgain(): Promise<void>
}

export const sent = '已上传'

/**
 * The eight digits of the birth date give way to four asterisks: 44030019900101234x becomes
 * 440300****234x.
 */
const masked = (cardNumber: string) => `${cardNumber.slice(0, 6)}****${cardNumber.slice(14, 18)}`

/** What was certified, of a company in full. */
export const certificateViews = (app: App, toast: (text: string) => void) =>
  ({
    eAttestationOne: {
      title: '企业认证信息',
      question: '确定重新进行企业认证？',
      async read() {
        const company = await readOwnCompany(app, { stationType: 11 })
        if (!company) return undefined
        // Without a station the kind stays empty, since credentialOf would turn a missing type
        // into the organisation code.
        const station = company.usrCompanyStation
        return [
          [
            ['证件信息', sent],
            ['证件类型', station ? credentialOf(app, station.papersType).text : ''],
            ['证件号码', station?.papersNum],
            ['企业全称', company.companyNameCn],
            ['成立时间', fmtDay(company.registDate)],
            ['企业地址', company.cityName],
            ['详细地址', company.addr],
          ],
          [
            ['法人证件', sent],
            ['证件类型', '身份证'],
            ['证件号码', company.papersNum],
            ['法人姓名', company.owner],
            ['手机号码', company.ownerTelphone],
          ],
        ]
      },
      // The form takes the place of this view, so going back from it skips the view; the person's
      // entry below pushes and keeps its view underneath.
      applyAgain: () => app.replace('eAttestation'),
    },
    pAttestationOne: {
      title: '实名认证信息',
      question: '确定重新进行实名认证？',
      async read() {
        const person = await readOwnPerson(app)
        if (!person) return void toast('获取个人信息失败')
        return [
          [
            ['证件信息', sent],
            ['证件类型', '身份证'],
            ['证件号码', person.userCardid && masked(person.userCardid)],
            ['姓名', person.realName],
          ],
        ]
      },
      applyAgain: () => app.push('pAttestation'),
    },
  }) satisfies Record<string, CertificateView>
