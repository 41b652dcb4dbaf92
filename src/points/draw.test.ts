/*
 * Plays the draw and the list of won prizes through the opened app, and compares screen text,
 * route, sent requests and the platform's records. `open` starts on the draw as 'friend' with a
 * known position; the tests of other screens call `openApp` themselves. Failures are staged before
 * the step that meets them: `delays` holds a prepared answer for a path, `losing` names paths
 * whose answer gets lost. Several tests also change a record directly, in place of what another
 * phone would do.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { holdTime } from '../../tests/timers'

const changAn = { lat: 22.81, lng: 113.79 }

async function open(options: OpenOptions = {}) {
  // `options` is spread last, so a test with its own `phone` replaces that whole object, and the
  // position here with it.
  const screen = await openApp('activitieIndex', { as: 'friend', phone: { position: changAn }, ...options })
  const { db } = screen.platform
  return {
    ...screen,
    won: () => db.wonPrizes.filter(({ no }) => no === '1002'),
    /** Lets the light run until its result shows. */
    async finish() {
      // The longest first run has 72 steps and takes 1840 + 50 × 40 + 2010 = 5850 ms, so twelve
      // seconds reach well past its end.
      for (let second = 0; second < 12; second++) {
        vi.advanceTimersByTime(1000)
        await screen.settle()
      }
    },
  }
}

it('draws once, and shows the prize of a lost answer', async () => {
  expectError('The server refused')
  // The light keeps to the clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  onTestFinished(() => void vi.useRealTimers())
  const screen = await open()
  expect(screen.text()).toMatch(/剩余次数\s*3\s*次/)
  const before = screen.won().length
  // The draw is made but its answer gets lost, so the prize has to be found among the user's own
  // ones.
  screen.losing.push('/sysLuckUser/queryWheelLottery')
  screen.silent.push('/sysLuckUser/selectSysLuckUser')
  await screen.tap('抽奖')
  // Neither a second tap nor the back key may start another draw or leave the screen; one prize
  // more at the end proves it.
  await screen.tap('抽奖')
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.text()).toContain('正在抽奖，请稍后...')
  await screen.finish()
  expect(screen.won()).toHaveLength(before + 1)
  expect(screen.text()).toMatch(/剩余次数\s*2\s*次/)
  expect(screen.text()).toContain('适用门店')

  await screen.tap('振安路自提点')
  await screen.tap('确定')
  // Choosing a pick-up point writes the shop into the prize but leaves it at state 0, still to be
  // handed over.
  expect(screen.won().at(-1)).toMatchObject({ shopId: '702', state: 0 })
})

it.each(['off', 'weak'] as const)('finds the draw for all when the position is %s', async position => {
  const screen = await open({ phone: { position } })
  // Without a point both coordinates go out as empty strings. The array also demands that exactly
  // one request was sent.
  expect(screen.sentTo('/sysLuck/selectSysLuck')).toMatchObject([{ lat: '', lon: '' }])
  expect(screen.text()).toContain('数显卡尺')
  // A draw was found, so the failed position is not worth a message.
  expect(screen.app.layers.top()).toBeUndefined()
})

it('explains what is wrong with the position when the draw needs one', async () => {
  // On code 2 `useActivity` explains the position, provided it has a reason for the failure. There
  // is no `times`, since the opening and the later tap must both meet this answer.
  const seed: OpenOptions['seed'] = (_db, platform) =>
    void platform.delays.push({ path: '/sysLuck/selectSysLuck', answer: { code: 2, msg: '' } })
  expectError('Nothing was found')
  const screen = await open({ seed, phone: { position: 'weak' } })
  expect(screen.text()).toContain('定位失败')
  await screen.tap('确定')
  await screen.tap('抽奖')
  expect(screen.text()).toContain('定位失败')
  expect(screen.route()).toBe('activitieIndex')
})

it('lets go of whoever refuses his position', async () => {
  // Starts on another screen, so that going back after the refusal has somewhere to lead.
  const screen = await openApp('my', { as: 'friend', phone: { refusals: { ACCESS_FINE_LOCATION: 'refused' } } })
  await screen.app.push('activitieIndex')
  await screen.settle()
  expect(screen.route()).toBe('my')
  // The promise `allowed` stays pending after a refusal, so the activity is never asked for.
  expect(screen.sentTo('/sysLuck/selectSysLuck')).toEqual([])
})

it('stays usable when the phone cannot be asked for the right, and asks again on a tap', async () => {
  const screen = await openApp('my', { as: 'friend', phone: { position: changAn } })
  const { permissions } = screen.phone
  const { request } = permissions
  expectError('The phone is busy')
  // Fails for the check on opening and for the one that the tap repeats, until the kept function
  // is put back below.
  permissions.request = () => Promise.reject(new Error('The phone is busy'))
  await screen.app.push('activitieIndex')
  await screen.settle()
  await screen.tap('抽奖')
  expect(screen.text()).toContain('获取位置信息失败')
  expect(screen.app.layers.top()).toBeUndefined()

  permissions.request = request
  await screen.tap('抽奖')
  expect(screen.sentTo('/sysLuckUser/queryWheelLottery')).toHaveLength(1)
})

it('reads what is missing before it draws', async () => {
  // Only the first reading of the prizes fails, so the tap has to read them again before it draws.
  const seed: OpenOptions['seed'] = (_db, platform) =>
    void platform.delays.push({ path: '/sysLuckProduct/selectSysLuckProduct', answer: { code: 0 }, times: 1 })
  const screen = await open({ seed })
  holdTime()
  expect(screen.text()).not.toContain('数显卡尺')
  await screen.tap('抽奖')
  expect(screen.text()).toContain('数显卡尺')
  expect(screen.sentTo('/sysLuckUser/queryWheelLottery')).toHaveLength(1)
})

it('offers no draws any more that another phone has used up', async () => {
  const screen = await open()
  // Posts past the screen, which therefore still shows the 3 it read on opening.
  for (let draw = 0; draw < 3; draw++)
    await screen.app.post('/sysLuckUser/queryWheelLottery', { usrNo: '1002', luckId: '2' })
  expect(screen.text()).toMatch(/剩余次数\s*3\s*次/)
  await screen.tap('抽奖')
  expect(screen.text()).toMatch(/剩余次数\s*0\s*次/)
})

it('calls no draws used up when the server refuses to count them', async () => {
  expectError('The server refused')
  // The count on opening and the one on the first tap are refused; the second tap gets a real
  // count and draws.
  const busy = { path: '/sysLuckUser/selectSysLuckUser', answer: { code: 0, msg: '系统繁忙' }, times: 2 } as const
  const screen = await open({ seed: (_db, { delays }) => void delays.push({ ...busy }) })
  await screen.tap('抽奖')
  expect(screen.text()).toContain('系统繁忙')
  await screen.tap('抽奖')
  expect(screen.sentTo('/sysLuckUser/queryWheelLottery')).toHaveLength(1)
})

it('is written off at its pick-up point by the keeper, also when his answer is lost', async () => {
  const screen = await openApp('my', { as: 'buyer' })
  screen.app.searchBarcode()
  screen.phone.scan('x?codeType=3&id=7')
  await screen.settle()
  screen.losing.push('/sysLuckUserProduct/updateUserProduct')
  await screen.tap('确认核销')
  expect(screen.text()).toContain('核销成功')
  expect(screen.route()).toBe('my')
  expect(screen.platform.db.wonPrizes.find(({ id }) => id === '7')!.state).toBe(1)
})

it('counts as handed over for its winner, too, once he puts the code away', async () => {
  const screen = await openApp('myGiftsList', { as: 'friend' })
  await screen.tap('数显游标卡尺 0-150mm待核销')
  // Changed while the winner still shows his code, as the keeper's write-off would do.
  screen.platform.db.wonPrizes.find(({ id }) => id === '7')!.state = 1
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.text()).toMatch(/数显游标卡尺 0-150mm\s*已核销/)
})

it('leads each prize to its winner', async () => {
  const screen = await openApp('myGiftsList', { as: 'buyer' })
  // A row is tapped by its whole text, the name directly followed by the label.
  const prize = (name: string, label: string) => screen.tap(`${name}${label}`)
  await prize('安全帽', '待核销')
  await screen.tap('林工 13800001001')
  await screen.tap('确定')
  expect(screen.text()).toContain('领取成功')
  await prize('安全帽', '待发货')
  expect(screen.text()).toContain('林工 13800001001 ')
  await screen.tap('确定')
  await prize('316不锈钢保温杯', '已核销')
  expect(screen.text()).toContain('快递单号：SF1430268857712')
})

it('shows what another phone has done with a prize that can no longer be claimed', async () => {
  const screen = await openApp('myGiftsList', { as: 'buyer' })
  const prize = screen.platform.db.wonPrizes.findLast(({ productName }) => productName === '安全帽')!
  // The prize is now ordered to another address, but the list on screen is older and still offers
  // to claim it.
  Object.assign(prize, { address: '陈敏 13800001002', orderState: '0' })
  await screen.tap('安全帽待核销')
  await screen.tap('林工 13800001001')
  await screen.tap('确定')
  expect(screen.text()).toContain('领取失败')
  await screen.tap('安全帽待发货')
  expect(screen.text()).toContain('陈敏 13800001002')
})

it('shows the sender who has opened his envelope, persons and companies', async () => {
  const envelopeOf = ({ platform }: Awaited<ReturnType<typeof openApp>>) =>
    platform.db.envelopes.find(({ owner }) => owner === '1001')!
  const screen = await openApp('my', { as: 'buyer' })
  await screen.app.open('redEnvelopesList', { RedId: envelopeOf(screen).id })
  await screen.settle()
  expect(screen.text()).toMatch(/已领取\s*6\/6\s*个，共\s*66.00\/66.00\s*元/)
  // The `s` flag lets the dot run across line breaks between name and sum.
  expect(screen.text()).toMatch(/陈敏.*12.60元/s)
  const company = screen.platform.db.companies.find(({ companyId }) => companyId === '2101')!
  expect(screen.text()).toContain(company.companyNameCn)
})
