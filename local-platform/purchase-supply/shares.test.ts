/*
 * Tests through the platform's own calls that payments bring shares to those above the buyer. Each
 * test starts a fresh platform with its initial accounts, registers or founds what it needs, pays
 * for orders and compares balances before and after. The expected numbers show the rates: a tenth
 * for the direct leader and a twentieth for the one above him, with nothing further up. Two tests
 * also look at who may see a team and its amounts.
 */
import { expect, it } from 'vitest'
import type { FormOf, Path } from '@/core/calls'
import { sumOf } from '@/helpers/money'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import type { Entry } from '../platform'
import { balanceInYuan } from '../records/wallet/ledger'

const password = 'digest'

function start() {
  const platform = createPlatform()
  async function call<P extends Path>(no: string, path: P, form: FormOf<P>) {
    // The platform takes form fields as text, so numbers such as page: 1 are converted as a form
    // would send them.
    const entries = Object.entries(form).map(([name, value]) => [name, String(value)] as [string, string])
    const { body } = await platform.call(path, entries, { session: sessionOf(platform.db, no) })
    return body as { code: unknown; msg: string; data: never }
  }

  // Founds a company for a person and gives its number. It goes around call, because the logo is a
  // File and must not be turned into text.
  async function found(craftsmanId: string) {
    const industry = { industryTypeName: '工业产品 刀具类 材料', industryTypeId: '1', mainBusiness: '注塑模具' }
    const fields = {
      craftsmanId,
      companyNameCn: '新芯模具',
      cityName: '广东省 东莞市 长安镇',
      cityCode: '1',
      ...industry,
    }
    const entries: Entry[] = [...Object.entries(fields), ['upd_file_logo', new File(['<svg/>'], 'logo.svg')]]
    const { body } = await platform.call('/y1004/fileBatchUploadPublish', entries, {
      session: sessionOf(platform.db, craftsmanId),
    })
    return (body as { data: { companyId: string } }).data.companyId
  }

  async function register(usrTel: string, invitationCode: string) {
    await call('', '/durazadCommon/doRegister', { usrTel, invitationCode, username: usrTel, password } as never)
    // Relies on registering to append the new person at the end of the list.
    return platform.db.people.at(-1)!.craftsmanId
  }

  /** Orders something and pays for it with money from elsewhere. */
  async function buy(usrNo: string, sourceName: string, price: number, fields: object) {
    // Most of those who are there from the start can't sign in.
    platform.db.passwords[usrNo] ??= password
    // fields comes last, so a test can override the defaults: usrNo '' with a companyNo makes the
    // company the buyer, while the session still belongs to the person.
    const form = { usrNo, sourceName, txtQty: 1, price, goodsName: '开通', fromUserNo: 'zarn', ...fields }
    const { msg } = await call(usrNo, '/userOrder/addUserOrder', form as never)
    // addUserOrder gives the order number in msg, and the payment notice sends it back as
    // out_trade_no. Without this step the order would stay unpaid and no share could be expected.
    await platform.call('/zarnpay/returnurl', [
      ['out_trade_no', msg],
      ['trade_status', 'TRADE_SUCCESS'],
    ])
  }
  const balances = (...nos: string[]) => nos.map(no => balanceInYuan(platform, no))
  return { call, found, register, buy, balances }
}

it('gives both who are above a new member their shares', async () => {
  const { call, register, buy, balances } = start()
  const friend = await register('13911110001', '1002')
  expect(friend).toHaveLength(8)
  // The friend came by the code of 1002, who stands under 1001, so he is on the second level of
  // 1001.
  const form = { parentCraftsmanId: '1001', entityType: 1, page: 1 } as const
  // The empty objects match any row, so this checks that there are ten rows and that the newest
  // member comes first.
  expect(await call('1001', '/usrCraftsman/queryLevelTwoMyteam', form)).toMatchObject({
    rows: [{ craftsmanId: friend }, ...Array(9).fill({})],
  })
  const newcomer = await register('13911110002', friend)
  // Accounts that are there from the start may already have a balance, so shares are measured
  // against it.
  const before = balances(friend, '1002', '1001')
  await buy(newcomer, 'usrVipType', 298, { sourceNo: 21 })
  await buy(newcomer, 'usrVipTypePlatform', 38, { sourceNo: 11, goodsNo: 111 })
  // The newcomer pays 298 + 38 = 336. His direct leader gets a tenth, 33.6, the next one a
  // twentieth, 16.8, and 1001, three steps up, gets nothing.
  expect(balances(friend, '1002', '1001')).toEqual([33.6, sumOf(before[1], 16.8), before[2]])
})

it('takes the owner of a company for the buyer of a membership of the malls', async () => {
  const { buy, balances } = start()
  const [before] = balances('1001')
  await buy('1002', 'usrVipType', 298, { sourceNo: 21, usrNo: '', companyNo: '2004' })
  // A tenth of 298 goes to 1001, the leader of the person 1002, although the order names company
  // 2004 as buyer.
  expect(balances('1001')).toEqual([sumOf(before, 29.8)])
})

it('counts a company in the team of the one whose code its founder had', async () => {
  const { call, found, register, buy, balances } = start()
  // The code is a company's here, so the later share has to reach 2001 through the founder's
  // registration.
  const founder = await register('13911110001', '2001')
  const companyNo = await found(founder)
  expect(companyNo).toHaveLength(8)
  const [before] = balances('2001')
  await buy(founder, 'usrVipTypePlatform', 298, { sourceNo: 11, goodsNo: 113, usrNo: '', companyNo })
  expect(balances('2001')).toEqual([sumOf(before, 29.8)])
  // Asked by 1001 and still showing the amount, which answerTeam gives only to a caller who owns
  // the leader, here 2001.
  const team = await call('1001', '/usrCompany/queryMyTeam', { parentCompanyId: '2001', entityType: 1, page: 1 })
  expect(team).toMatchObject({
    records: 8,
    rows: [{ companyId: companyNo, firstProfitSharingAmt: 29.8 }, ...Array(7).fill({})],
  })
})

it('shows a team only to its leader, and to whoever has brought him in', async () => {
  const { call } = start()
  // The same team of 1002 is asked for by three callers: the leader, the one above him and an
  // outsider.
  const ask = (no: string) =>
    call(no, '/usrCraftsman/queryMyTeam', { parentCraftsmanId: '1002', entityType: 2, page: 1 })
  expect(await ask('1002')).toMatchObject({ records: 3, rows: [{}, {}, { firstProfitSharingAmt: 9.8 }] })
  // The whole answer is searched as text, so the amount would be noticed under whatever field it
  // slipped through.
  expect(JSON.stringify(await ask('1001'))).not.toContain('9.8')
  // Code 0 is the refusal; Number accepts it as text or as a number.
  expect(Number((await ask('1003')).code)).toBe(0)
})

it('gives the leader of a purchase team a share in the contacts of its members', async () => {
  const { buy, balances } = start()
  const [before] = balances('1001')
  await buy('1101', 'userPurchaseOrders', 88, { sourceNo: '', goodsNo: 4 })
  await buy('1103', 'userPurchaseOrders', 88, { sourceNo: '', goodsNo: 4 })
  // Two contacts are bought for 88 each, but the balance grows by one tenth of 88 only. The test
  // thus also shows that one of the two buyers brings 1001 nothing.
  expect(balances('1001')).toEqual([sumOf(before, 8.8)])
})
