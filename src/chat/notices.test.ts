import { expect, it, vi } from 'vitest'
import { unreadSum } from '@/core/caches'
import { createPlatform } from '../../local-platform/createPlatform'
import { openApp } from '../../tests/openApp'
import type { Counter } from './counters'

const notice = (mType: string) => ({ mType, content: '。', sendUserName: '陈敏' })

it.each<[mType: string, counter: Counter, title?: string, text?: string]>([
  ['usrResume', 'num11', '简历投递', '陈敏：向您投递了简历投递。'],
  ['adbFriends', 'num2', '好友申请', '陈敏：向您申请加为好友。'],
  ['usrCvDelivery', 'num7', '面试邀请', '陈敏：向您发出面试邀请，请及时查看。'],
  ['usrPurchas', 'num9'],
  ['usrInnovate', 'num10', '研发项目投递', '有人向您研发项目投递了信息，请及时查看。'],
  ['goodsPlatform', 'num19', '购物订单', '陈敏：向您下了购物订单，请及时查看。'],
  ['saleReturnsNoRefundService', 'num15', '商品售后服务', '陈敏：向您申请商品售后服务，请及时查看。'],
])('counts %s and shows it in the background only', async (mType, counter, title, text) => {
  const { app, phone, platform, settle } = await openApp('my', { as: 'buyer' })
  const shown = () => phone.log.filter(line => line.startsWith('notification:'))
  const [{ num }] = app.caches.mNum[counter]
  platform.notify('1001', notice(mType))
  await settle()
  expect(app.caches.mNum[counter][0].num).toBe(num + 1)
  expect(shown()).toEqual([])

  phone.emit('background')
  platform.notify('1001', notice(mType))
  await settle()
  const uName = mType === 'usrInnovate' ? '' : '陈敏'
  const payload = { mType: mType === 'saleReturnsNoRefundService' ? 'saleReturnsRefundService' : mType, uName }
  expect(shown()).toEqual(title ? [`notification: ${title} | ${text} | ${JSON.stringify(payload)}`] : [])
  phone.emit('foreground')
  expect(phone.log.at(-1)).toBe('notifications cleared')
})

it('names nobody whom a notice leaves out', async () => {
  const { phone, platform, settle } = await openApp('my', { as: 'buyer' })
  phone.emit('background')
  platform.notify('1001', { mType: 'goodsPlatform', content: null, sendUserName: null })
  await settle()
  const text = '向您下了购物订单，请及时查看'
  expect(phone.log).toContain(`notification: 购物订单 | ${text} | {"mType":"goodsPlatform","uName":""}`)
})

it('shows the sum of the counters on the icon, and no counter falls below 0', async () => {
  const { app, phone, until } = await openApp('my', { as: 'buyer' })
  app.setCount('num17', 3)
  app.addCount('num2', -5)
  app.addCount('num8', Number(undefined))
  expect(['num17', 'num2', 'num8'].map(counter => app.caches.mNum[counter as Counter][0].num)).toEqual([3, 0, 0])
  await until(() => phone.badge === unreadSum(app.caches))
})

it('leaves no number on the icon that another account has left there', async () => {
  const { phone, until } = await openApp('my', { as: 'fresh' })
  await until(() => phone.badge === 0)
})

it('takes the notifications of a former run off the phone when their receiver signs out', async () => {
  const { phone, tap, until } = await openApp('my', { as: 'buyer' })
  await tap('退出登录')
  await until(() => phone.log.includes('notifications cleared'))
})

it('asks the server for its counters one after another, up to a failure', async () => {
  const platform = createPlatform()
  platform.delays.push({
    path: '/userOrder/queryOrderStateNum',
    answer: { code: 1, data: { factoryNum: '4' } },
    times: 1,
  })
  platform.delays.push({ path: '/userOrder/queryOrderStateNum', status: 500, times: 1 })
  const { app, sent, text, until } = await openApp('my', { as: 'company', platform })
  await until(() => text().includes('更新统计数据失败'))
  const asked = ['/adbFriends/', '/usrInvestItem/', '/userOrder/', '/usrInnovate/', '/userPurchaseOrderItem/']
  expect(sent.filter(({ path }) => asked.some(area => path.startsWith(area)))).toMatchObject([
    { path: '/adbFriends/queryFriendsApply', form: { status: '0', firendId: '2001' } },
    { path: '/usrInvestItem/queryViewStateNum', form: { companyNo: '2001' } },
    { path: '/userOrder/queryOrderStateNum', form: { fromUserNo: '2001', saleType: '2', sourceName: 'usrShopGoods' } },
    { path: '/userOrder/queryOrderStateNum', form: { fromUserNo: '2001', saleType: '1' } },
  ])
  expect(app.caches.mNum.num13[0].num).toBe(4)
})

it('counts once there is a line what a start without a network has left out', async () => {
  const platform = createPlatform()
  platform.cut(60_000)
  platform.delays.push({ path: '/adbFriends/queryFriendsApply', status: 500, times: 1 })
  const { app, phone, text, until } = await openApp('my', { as: 'buyer', platform })
  await until(() => text().includes('更新统计数据失败'))
  phone.emit('background')
  expect(phone.badge, 'the icon keeps its number until then').toBeUndefined()
  phone.emit('foreground')
  platform.cut(0)
  app.openChat()
  await until(() => app.caches.mNum.num2[0].num > 0)
})

it('counts what has come while the line was down', async () => {
  const { app, platform, settle, until } = await openApp('my', { as: 'friend' })
  const [requests] = app.caches.mNum.num2
  await settle()
  const before = requests.num
  expect(before).toBeGreaterThan(0)
  platform.cut(60_000)
  platform.db.friends.push({ userId: '1003', firendId: '1002', friendTypeId: 0, status: 0, nickname: '' })
  platform.cut(0)
  app.openChat()
  await until(() => requests.num === before + 1)
})

it('counts an order for its seller as soon as it is paid', async () => {
  const { app, platform, until } = await openApp('my', { as: 'friend' })
  const [toSend] = app.caches.mNum.num19
  const order = platform.db.orders.find(({ state, sourceName }) => state === 0 && sourceName === 'usrShopGoods')!
  order.fromUserNo = '1002'
  const before = toSend.num
  await platform.call('/zarnpay/returnurl', [
    ['out_trade_no', order.payOrderNo],
    ['trade_status', 'TRADE_SUCCESS'],
  ])
  await until(() => toSend.num === before + 1)
  await app.getOffLineNum()
  expect(toSend.num).toBe(before + 1)
})

const push = (mType: string) => ({ launcher: 'push', argument: JSON.stringify({ mType, uName: '陈敏' }) }) as const

it.each([
  [push('goodsPlatform'), 'shopsOrderList', {}],
  [push('usrCvDelivery'), 'jobhuntInterviewInviteList', { updateJobhuntInterviewInviteList: '1' }],
  [push('usrInvestItem'), 'pIndex', {}],
  [push('constructor'), 'pIndex', {}],
  [{ launcher: 'push', argument: '{' } as const, 'pIndex', {}],
  [
    { launcher: 'scheme', argument: 'derezozav://purchasPageA/77/chain/1' } as const,
    'chainPurchasOrderDetail',
    {
      chainPurchasOrderDetailPurchasId: '77',
      chainPurchasOrderDetailPurchasSource: 'chain',
      chainPurchasOrderDetailUserType: '1',
    },
  ],
])('opens what %o was started for, once in a run', async (launch, target, keys) => {
  const settings = { startPageDate: { date: 0 } }
  const start = { as: 'buyer', phone: { launch } } as const
  const first = await openApp('voraBootPage', { ...start, freshStart: true, settings })
  await first.until(() => first.text().includes('同意'))
  await first.tap('同意')
  await first.until(() => first.route() === target)
  for (const [key, value] of Object.entries(keys)) expect(localStorage.getItem(key)).toBe(value)

  void first.app.replace('my')
  await first.settle()
  first.app.checkArguments()
  await first.settle()
  expect(first.route()).toBe('my')

  const reloaded = await openApp('pIndex', start)
  reloaded.app.checkArguments()
  await reloaded.settle()
  expect(reloaded.route()).toBe('pIndex')
})

it('asks a guest who tapped a notification to sign in, and then opens what it tells of', async () => {
  const settings = { startPageDate: { date: 0 } }
  const phone = { launch: push('goodsPlatform') }
  const { app, until, text, tap } = await openApp('voraBootPage', { freshStart: true, settings, phone })
  const linkLogin = vi.spyOn(app, 'linkLogin')
  await until(() => text().includes('同意'))
  await tap('同意')
  await until(() => linkLogin.mock.calls.length)

  const keys = { launchWaits: localStorage.getItem('launchWaits')! }
  const signedIn = await openApp('pIndex', { as: 'buyer', phone, keys })
  await signedIn.until(() => signedIn.route() === 'shopsOrderList')
})
