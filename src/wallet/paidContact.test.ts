/*
 * Follows the sale of a contact from the question about its price through the order and the
 * payment to the call of show. openContact starts the app, and its open puts a bare screen in the
 * place of the real one, so each call stands for a new visit that reads the record again. Orders
 * are counted by the requests sent, payments by payDate in the platform's data. The test about a
 * seeker's number uses the real screen instead.
 */
import { expect, it, vi } from 'vitest'
import { defineComponent, h, shallowRef } from 'vue'
import { sessionOf } from '../../local-platform/account/session'
import { payBy, payFromBalance } from '../../tests/buying'
import { openApp, stored, type OpenOptions } from '../../tests/openApp'
import { usePaidContact } from './usePaidContact'

type ContactScreen = Parameters<typeof usePaidContact>[0]

/** A screen of which nothing but its paid contact is there. */
async function openContact(route: ContactScreen, options: OpenOptions = {}) {
  const screen = await openApp('usrAddress', { as: 'buyer', ...options })
  const show = vi.fn()
  return {
    ...screen,
    show,
    /** Builds it anew, with its record read. */
    async open(id = 'P7') {
      const record = shallowRef<object>()
      let contact: ReturnType<typeof usePaidContact>
      const page = defineComponent(() => {
        contact = usePaidContact(route, { id, record, show })
        return () => h('main')
      })
      // Leaves the route first, so that pushing it below builds the new page instead of staying on
      // the one before.
      await screen.app.push('usrAddress')
      await screen.putScreen(route, page)
      await screen.app.push(route)
      // The record arrives only after the screen stands, as it would from a request.
      record.value = {}
      await screen.settle()
      return {
        async unlock() {
          // Not awaited, since it may wait for an answer to its question, which the test taps only
          // afterwards.
          void contact.unlock()
          await screen.settle()
        },
      }
    },
    orders: () => screen.sentTo('/userOrder/addUserOrder'),
  }
}

it.each(['支付宝', '微信', '余额'] as const)('sells the contact of a project by %s, once', async way => {
  const screen = await openContact('chainProjectDetail')
  const project = String(screen.platform.db.projects[0]!.id)
  await (await screen.open(project)).unlock()
  expect(screen.text()).toContain('获取联系方式需支付0.10元，确认支付？')
  await screen.tap('确定')
  expect(screen.orders()).toEqual([
    {
      usrNo: '1001',
      sourceName: 'userProject',
      goodsName: '项目增值服务',
      sourceNo: project,
      txtQty: '1',
      fromUserNo: 'zarn',
      price: '0.1',
      isType: '2',
    },
  ])
  await payBy(screen, way)
  // The payment alone shows nothing; the contact comes with the next reading of the record.
  expect(screen.route()).toBe('chainProjectDetail')
  expect(screen.show).not.toHaveBeenCalled()

  await screen.open(project)
  expect(screen.show).toHaveBeenCalledOnce()
  // The visit before has used up the mark of the payment, so this one shows nothing by itself. The
  // second call of show comes from unlock, which finds the contact paid for and makes no new
  // order.
  await (await screen.open(project)).unlock()
  expect(screen.show).toHaveBeenCalledTimes(2)
  expect(screen.orders()).toHaveLength(1)
})

it('takes one payment for a contact, and shows it also on the phone that came too late', async () => {
  const screen = await openContact('chainProjectDetail')
  const { db } = screen.platform
  const contact = await screen.open(String(db.projects[0]!.id))
  await contact.unlock()
  await screen.tap('确定')
  // Closing the payment sheet leaves the first order unpaid, so the next unlock makes a second
  // order for the same contact.
  screen.phone.tap('取消')
  await screen.settle()
  await contact.unlock()
  await screen.tap('确定')
  const [first, second] = db.orders.slice(-2)
  const { payOrderNo } = first!
  // Pays the first order past this screen, as another phone would. The payment of the second order
  // must then be refused, yet the contact is shown.
  await screen.app.post('/zarnpay/balancePay', { payOrderNo, usrAmt: 0.1, entityName: 'userOrder', usrNo: '1001' })
  await payFromBalance(screen)
  expect([first!.payDate, second!.payDate]).toEqual([expect.any(Number), undefined])
  expect(screen.show).toHaveBeenCalledOnce()
  expect(screen.text()).not.toContain('请输入支付密码')
})

it('shows no contact that was not paid for, now or on a later visit', async () => {
  const screen = await openContact('chainFinanceDetail')
  // An investor is known by his company number, or by craftsmanId where that is empty.
  const [investor, other] = screen.platform.db.investors.map(({ companyNo, craftsmanId }) => companyNo || craftsmanId)
  await (await screen.open(investor)).unlock()
  await screen.tap('确定')
  screen.phone.tap('取消')
  await screen.settle()
  expect(screen.orders()).toMatchObject([{ companyNo: '', usrNo: '1001' }])
  // The cancelled payment leaves the investor's id stored, so a mark that a payment came through
  // could be taken for his.
  expect(stored('chainFinanceDetailPayUId')).toBe(investor)

  // A payment for another record has come through meanwhile.
  screen.app.handOver('chainFinanceDetail', { Back: 1 })
  // The stored id is the investor's and not this record's, so nothing is shown, but mark and id
  // are both used up. The investor's own visit after it therefore finds neither.
  await screen.open(other)
  await screen.open(investor)
  expect(screen.show).not.toHaveBeenCalled()
  expect([stored('chainFinanceDetailBack'), stored('chainFinanceDetailPayUId')]).toEqual(['0', ''])
})

it('sells no contact of a record that is gone', async () => {
  const screen = await openContact('chainProjectDetail')
  await (await screen.open('P7')).unlock()
  await screen.tap('确定')
  expect(screen.text()).toContain('该信息已被删除')
  expect(screen.phone.log.join()).not.toContain('sheet')
})

it('takes no money for a contact whose record is deleted meanwhile', async () => {
  const screen = await openContact('chainProjectDetail')
  const { db, call } = screen.platform
  const project = db.projects[0]!
  // Makes the project belong to user 1002, in whose session it is deleted below.
  project.owner = '1002'
  const id = String(project.id)
  await (await screen.open(id)).unlock()
  await screen.tap('确定')
  // The order exists by now and its record goes before the payment, so the payment itself has to
  // notice that.
  await call('/userProject/delete', [['id', id]], { session: sessionOf(db, '1002') })
  await payFromBalance(screen)
  expect(db.orders.at(-1)!.payDate).toBeUndefined()
})

it('takes no money for the number of a seeker who has closed his ad, but leaves it to whoever has paid', async () => {
  const screen = await openApp('jobhuntDetail', { as: 'company', keys: { jobhuntDetailId: 8001 } })
  const { platform, tap, app, text } = screen
  const { db, call } = platform
  const ad = db.jobAds[0]!
  ad.craftsmanId = '1002'
  const setState = (state: string) =>
    call('/usrJobWanted/updateState', Object.entries({ id: '8001', state }), { session: sessionOf(db, '1002') })
  await tap('解锁号码')
  await tap('确定')
  // The ad closes between order and payment, so no money may be taken.
  await setState('0')
  await payFromBalance(screen)
  expect(db.orders.at(-1)!.payDate).toBeUndefined()
  app.backPage()
  await tap('解锁号码')
  await tap('确定')
  expect(text()).toContain('该信息已被删除')

  await setState('1')
  await tap('解锁号码')
  await tap('确定')
  await payFromBalance(screen)
  await setState('0')
  // No question is confirmed this time: the number was paid for while the ad was open, and closing
  // it again does not take it away.
  await tap('解锁号码')
  expect(text()).toContain(ad.telephone)
})

it('asks again for a price that could not be read', async () => {
  const path = '/sysVipPackage/selectSysVipPackage'
  const screen = await openContact('jobhuntDetail', {
    as: 'company',
    // Only the first reading of the price list fails. The second unlock must send the request
    // again instead of keeping the failure.
    seed: (_, { delays }) => void delays.push({ path, answer: { code: 0 }, times: 1 }),
  })
  const ad = String(screen.platform.db.jobAds[0]!.id)
  const contact = await screen.open(ad)
  await contact.unlock()
  expect(screen.text()).toContain('获取信息失败')
  await contact.unlock()
  expect(screen.text()).toContain('获取联系方式需支付2.00元')
  await screen.tap('确定')
  await payBy(screen, '支付宝')
  expect(screen.orders()).toMatchObject([{ companyNo: '2001', sourceName: 'usrCvDelivery', goodsNo: '21', price: '2' }])
  await screen.open(ad)
  expect(screen.show).toHaveBeenCalledOnce()
})
