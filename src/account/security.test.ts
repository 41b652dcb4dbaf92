/*
 * Runs password recovery, the changes of password and phone number, and the cancellation of an
 * account against the local platform. The SMS code links them: for a signed-in user it goes to the
 * number that the server holds now, it counts only for the number it was sent to, and a failed
 * attempt does not use it up. The tests alter the platform's data directly, or delay, refuse or
 * lose its answers, and then check the screen and the stored data.
 */
import { expect, it } from 'vitest'
import type { RouteName } from '@/core/routes'
import { md5 } from '@/helpers/md5'
import { findPerson } from '../../local-platform/records/account/accounts'
import { expectError } from '../../tests/console'
import { lastCode, openApp } from '../../tests/openApp'

type Screen = Awaited<ReturnType<typeof openApp>>

it('never changes the password of another number than the one that got the code', async () => {
  const screen = await openApp('forgetPassWord')
  const { passwords } = screen.platform.db
  const before = { ...passwords }
  await screen.fill('请输入手机号', '13800001003')
  await screen.tap('获取验证码')
  await screen.fill('请输入短信验证码', lastCode(screen))
  await screen.fill('请输入新密码', 'secret')
  await screen.fill('请再次输入新密码', 'secret')

  // The code went to the number ending in 1003, so with this number it must fail although the
  // digits are right. Putting the first number back makes the same code valid again, without a new
  // message.
  await screen.fill('请输入手机号', '13800001001')
  await screen.tap('完成')
  expect(screen.text()).toContain('验证码错误！')
  expect(passwords).toEqual(before)

  await screen.fill('请输入手机号', '13800001003')
  await screen.tap('完成')
  expect(screen.text()).toContain('密码修改成功')
  expect(passwords).toEqual({ ...before, 1003: md5('secret') })
})

// Each row gets one check further than the row before: format, existence, empty password, length,
// code. "short" has five characters and fails the minimum of six, while "secret" has exactly six,
// so the missing code is what stops it.
it.each([
  ['12345', '', '你输入的手机号码格式有不正确，请重新确认'],
  ['13911112222', '', '用户不存在！'],
  ['13800001001', '', '请输入新密码！'],
  ['13800001001', 'short', '密码长度最少为6位！'],
  ['13800001001', 'secret', '请输入验证码！'],
])('answers a recovery of %s with the password "%s"', async (account, password, answer) => {
  const screen = await openApp('login')
  await screen.fill('请输入手机号', account)
  await screen.fill('请输入新密码', password)
  await screen.fill('请再次输入新密码', password)
  await screen.tap('完成')
  expect(screen.text()).toContain(answer)
})

it('tells when the server refuses to send a code', async () => {
  const screen = await openApp('upDatePassword', { as: 'buyer' })
  screen.platform.delays.push({ path: '/durazadCommon/messageVerification', answer: { code: 0, msg: '发送过于频繁' } })
  await screen.tap('获取验证码')
  expect(screen.app.$toast.text.value).toBe('发送失败！')
})

it('changes the login password', async () => {
  const screen = await openApp('upDatePassword', { as: 'buyer' })
  await screen.fill('请输入旧密码', 'wrong-one')
  await screen.fill('请输入新密码', 'secret')
  await screen.tap('获取验证码')
  // The caption adds 1 to the seconds left, so 59 stands for 58 left of the 59 that this flow
  // starts with.
  expect(screen.text()).toContain('重新获取(59)')
  await screen.fill('请输入验证码', lastCode(screen))
  await screen.tap('确 定 修 改')
  expect(screen.text()).toContain('旧密码错误')
  await screen.tap('确定')

  // Only the old password is typed again. The new password and the code stay in their fields and
  // must serve for all three attempts, also after the lost answer.
  await screen.fill('请输入旧密码', 'mould2026')
  screen.losing.push('/usrCraftsman/updatePassword')
  expectError('/usrCraftsman/updatePassword')
  await screen.tap('确 定 修 改')
  expect(screen.text()).toContain('没有可用的网络服务')
  screen.losing.pop()
  await screen.tap('确 定 修 改')
  expect(screen.text()).toContain('修改成功,以后可以通过手机号＋新密码登录')
  expect(screen.platform.db.passwords[1001]).toBe(md5('secret'))
})

it('moves the account to a new number after the old one was proved and the agreement accepted', async () => {
  const screen = await openApp('upDatePhone', { as: 'buyer' })
  await screen.fill('请输入新手机号', '13800001002')
  await screen.tap('获取验证码')
  expect(screen.text()).toContain('该手机号码已被注册')
  await screen.tap('确定')

  await screen.fill('请输入新手机号', '13911112222')
  // Two taps at once must send one message: the flow starts its countdown before it waits for the
  // request, so the second call finds it running and gives up. The code goes to the old number,
  // since that is the one to be proved.
  await Promise.all([screen.tap('获取验证码'), screen.tap('获取验证码')])
  expect(screen.text()).toContain('验证码已发送至138****1001手机，请注意查收')
  expect(screen.platform.db.sms.map(({ mobileNo }) => mobileNo)).toEqual(['13800001001'])

  await screen.fill('请输入验证码', lastCode(screen))
  await screen.tap('确 定 修 改')
  // Declining the agreement must leave the number as it was, yet keep the code valid for the next
  // try.
  await screen.tap('不同意')
  expect(findPerson(screen.platform.db, '1001')!.usrTel).toBe('13800001001')

  await screen.tap('确 定 修 改')
  // The platform makes the change but its answer gets lost, so the screen and the storage must
  // take over the new number without having seen a success.
  screen.losing.push('/y1020/doModifyTel')
  await screen.tap('同意')
  expect(screen.text()).toContain('139****2222')
  expect(findPerson(screen.platform.db, '1001')!.usrTel).toBe('13911112222')
  expect(localStorage.getItem('usrTel')).toBe('13911112222')
})

it.each<RouteName>(['upDatePhone', 'upDatePassword', 'securityCenter'])(
  'sends the code on %s to the number that another phone has set',
  async route => {
    const screen = await openApp('helpCenter', { as: 'buyer' })
    // Changing the record behind the app's back makes the number that the app knows out of date;
    // the code has to go to the current one.
    findPerson(screen.platform.db, '1001')!.usrTel = '13911112222'
    await screen.app.push(route)
    await screen.settle()
    if (route === 'upDatePhone') await screen.fill('请输入新手机号', '13911113333')
    if (route === 'securityCenter') for (const label of ['注销账号', '注销']) await screen.tap(label)
    await screen.tap('获取验证码')
    expect(screen.platform.db.sms.map(({ mobileNo }) => mobileNo)).toEqual(['13911112222'])
  },
)

it.each<RouteName>(['upDatePassword', 'resetPayPassword'])(
  'sends the code on %s to the number that another phone has set while it was open',
  async route => {
    const screen = await openApp(route, { as: 'buyer' })
    findPerson(screen.platform.db, '1001')!.usrTel = '13911112222'
    screen.platform.delays.push({ path: '/usrCraftsman/selectUsrTel', ms: 50 })
    // Not awaited at once, because the mask has to be seen while the number is being looked up.
    // The delay of 50 ms keeps that request open long enough; after the tap has settled there
    // would be no mask left to find.
    const isSent = screen.tap('获取验证码')
    await screen.until(() => !document.querySelector<HTMLElement>('.mask')!.hidden)
    await isSent
    expect(screen.platform.db.sms.map(({ mobileNo }) => mobileNo)).toEqual(['13911112222'])
  },
)

async function askForCancellation(screen: Screen) {
  await screen.tap('注销账号')
  await screen.tap('注销')
  // No code was sent yet, so any input has to be refused here, even one with six digits.
  await screen.fill('请输入验证码', '000000')
  await screen.tap('确定')
  expect(screen.text()).toContain('你输入的验证码不正确，请确认')
  await screen.tap('获取验证码')
  // Keyboards add a blank to the number that they suggest.
  await screen.fill('请输入验证码', `${lastCode(screen)} `)
  await screen.tap('确定')
}

it('signs out after the cancellation of the account', async () => {
  const screen = await openApp('securityCenter', { as: 'buyer' })
  await askForCancellation(screen)
  expect(findPerson(screen.platform.db, '1001')!.destroyDate).not.toBe('')
  // The reload may come after the tap has settled, so it is waited for before the signed-in state
  // is read.
  await screen.until(() => screen.phone.log.includes('reload'))
  expect(screen.app.me.isSignedIn).toBe(false)
})

it('stays signed in when the cancellation is refused', async () => {
  const screen = await openApp('securityCenter', { as: 'buyer' })
  // The refusal concerns the cancellation itself; the code is still sent and accepted, so the test
  // gets as far as the last step.
  screen.platform.delays.push({ path: '/usrCraftsman/applyDestroy', answer: { code: 0 } })
  await askForCancellation(screen)
  expect(screen.text()).toContain('注销失败！')
  expect(screen.app.me.isSignedIn).toBe(true)
  expect(screen.app.layers.isOpen('popoverAll')).toBe(false)
})
