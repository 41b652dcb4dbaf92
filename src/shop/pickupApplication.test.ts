/*
 * Walks through the application for a pick-up point: the certification it needs, the shop a
 * company needs, a rejected application sent anew, and the states in which no form opens. Points
 * and shops are set in the platform's db before 立即入驻 is tapped, since the state is read on that
 * tap.
 */
import { expect, it } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'

/**
 * Drops the point of that person before the app opens; a stored one under review or approved would
 * end the way before the form.
 */
const withoutPoint = (no: string): OpenOptions => ({
  seed: db => (db.pickupPoints = db.pickupPoints.filter(({ usrNo }) => usrNo !== no)),
})

it('asks for the certification first', async () => {
  const { tap, text, route } = await openApp('my', { as: 'fresh' })
  await tap('自提点入驻')
  await tap('立即入驻')
  expect(text()).toContain('你尚未通过实名认证，无法申请自提点，是否立即认证？')
  await tap('确定')
  expect(route()).toBe('pAttestation')
})

it.each([
  ['company', 'automaticPickPositionRegister'],
  ['companyTwo', 'registerShop'],
] as const)('asks %s for the shop of the company, not for a store of its owner', async (as, target) => {
  const { tap, route } = await openApp('distributionRegistrationSteps', { as, ...withoutPoint('1001') })
  await tap('立即入驻')
  expect(route()).toBe(target)
})

it('sends a rejected application again, once, and shows the approved point', async () => {
  const screen = await openApp('distributionRegistrationSteps', { as: 'friend' })
  const { tap, text, fill, route, platform } = screen
  const point = platform.db.pickupPoints.find(({ usrNo }) => usrNo === '1002')!
  // Written to the shop, not typed into the form: the application is expected to carry the shop's
  // address.
  platform.db.shops.find(({ shopId }) => shopId === '1002')!.addr = '振安中路88号'
  await tap('立即入驻')
  expect(text()).toMatch(/认证失败.*1、门店图片看不清招牌.*2、详细地址缺少门牌号/s)
  await tap('确定')
  await tap('门店名称')
  await fill('请输入门店名称', '十六个字的门店名称无论如何都太长')
  await tap('确定')
  expect(text()).toContain('门店名称在15个字以内')
  await fill('请输入门店名称', '乌沙自提点')
  await tap('确定')
  await tap('提交')
  expect(text()).toContain('请上传门店图片')
  await givePicture(screen, '门店图片')
  screen.losing.push('/usrPickupPoint/insert')
  await tap('提交')
  expect(text()).toContain('已提交认证信息')
  expect(route()).toBe('distributionRegistrationSteps')
  // The same id 704 shows that the rejected record was changed and no second one made, though the
  // answer was lost.
  expect(point).toMatchObject({ id: '704', shopName: '乌沙自提点', shopAddrs: '振安中路88号', authenticationState: 5 })

  await platform.call('/local/review', [['ownerNo', '1002']])
  await tap('立即入驻')
  expect(route()).toBe('automaticPickPositionRegisterOne')
  expect(text()).toContain('乌沙自提点')
})

// State 5 ends in a toast on the same screen, 10 leads on to the approved point.
it.each([
  [5, 'distributionRegistrationSteps', '你的自提点信息已提交，正在等待审核'],
  [10, 'automaticPickPositionRegisterOne', '振安东路152号'],
] as const)('opens no second application in the state %i', async (state, target, shown) => {
  const { tap, text, route } = await openApp('distributionRegistrationSteps', {
    as: 'buyer',
    seed: db => (db.pickupPoints.find(({ usrNo }) => usrNo === '1001')!.authenticationState = state),
  })
  await tap('立即入驻')
  expect(route()).toBe(target)
  expect(text()).toContain(shown)
})
