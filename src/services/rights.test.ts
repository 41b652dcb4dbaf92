/*
 * Checks `isRightCheck` through a whole app on a fake phone. `ask` opens a screen, swaps its two
 * rights callbacks for ones that write into `answers`, and asks for one right. The tests then
 * compare that list, the shown text and the permission requests in the phone's log, also after a
 * trip to the settings.
 */
import { expect, it } from 'vitest'
import type { FakePhoneOptions } from '../../tests/fakePhone'
import { openApp } from '../../tests/openApp'
import type { RightKind } from './rights'

async function ask(kind: RightKind, phone: FakePhoneOptions = {}) {
  const screen = await openApp('my', { phone })
  const answers: string[] = []
  Object.assign(screen.app.screen.value!.callbacks, {
    rightsComfirmAction: () => answers.push('granted'),
    cancelsRightsAction: () => answers.push('refused'),
  })
  // Marks the end of the log before the question, so `requests` leaves out permissions asked for
  // during the start.
  const asked = screen.phone.log.length
  void screen.app.isRightCheck(kind)
  await screen.settle()
  return { ...screen, answers, requests: () => screen.phone.log.slice(asked).filter(line => /^perm/.test(line)) }
}

it('lets the screen go on once a right is granted', async () => {
  const { answers, requests } = await ask(1)
  expect(answers).toEqual(['granted'])
  expect(requests()).toEqual(['permissions: WRITE_CONTACTS, READ_CONTACTS'])
})

it('grants everything on other systems, without a question', async () => {
  const { answers, requests } = await ask(3, { os: 'iOS', refusals: { ACCESS_FINE_LOCATION: 'refused' } })
  expect(answers).toEqual(['granted'])
  expect(requests()).toEqual([])
})

it('says what will not work after a refusal', async () => {
  const { answers, text } = await ask(3, { refusals: { ACCESS_FINE_LOCATION: 'refused' } })
  expect(text()).toContain('您拒绝访问设备位置权限，无法使用与位置相关的服务，如：距离计算、地区活动等')
  expect(answers).toEqual(['refused'])
})

// One right is refused for now and one for good: the final refusal decides, so a prompt comes
// instead of the toast, and the screen has no answer while it is open.
it('offers the settings after a final refusal', async () => {
  const refusals = { ACCESS_COARSE_LOCATION: 'refused', CAMERA: 'refusedForGood' } as const
  const { answers, phone, tap, text } = await ask(2, { refusals })
  expect(text()).toContain('如：应用内识别二维码、拍照等，是否打开应用权限界面进行授权')
  expect(answers).toEqual([])
  await tap('确定')
  expect(phone.log).toContain('settings: app')

  // Leaving the prompt by the back key counts as a no. The toast names 录像 as well, which the
  // prompt doesn't, so the text shows which of the two is up.
  const next = await ask(2, { refusals })
  next.phone.pressBack()
  await next.settle()
  expect(next.text()).toContain('如：应用内识别二维码、拍照、录像等')
  expect(next.answers).toEqual(['refused'])
})

it.each([
  ['granted there', undefined, 'granted'],
  ['still refused', 'refusedForGood', 'refused'],
] as const)('answers the screen once the user is back from the settings: %s', async (_, camera, answer) => {
  // Kept in a variable because the test changes this same object after the phone has received it.
  const refusals: NonNullable<FakePhoneOptions['refusals']> = { CAMERA: 'refusedForGood' }
  const { answers, phone, tap, settle } = await ask(2, { refusals })
  await tap('确定')
  if (camera) refusals.CAMERA = camera
  else delete refusals.CAMERA
  // The return to the foreground runs `checkRightAgain`; a right that is still refused then leads
  // to the refusal, not to a second prompt.
  phone.emit('background')
  phone.emit('foreground')
  await settle()
  expect(answers).toEqual([answer])
})

it('asks for the storage after the device information, and reads the device id', async () => {
  const { app, requests } = await ask(5)
  expect(requests()).toEqual(['permissions: READ_PHONE_STATE', 'permissions: WRITE_EXTERNAL_STORAGE'])
  expect(app.caches.deviceData[0].uuid).toBe('test-device')

  // Kind 5 has no toast examples, so its refusal shows the bare title, and the storage isn't asked
  // for.
  const refused = await ask(5, { refusals: { READ_PHONE_STATE: 'refused' } })
  expect(refused.requests()).toEqual(['permissions: READ_PHONE_STATE'])
  expect(refused.text()).toContain('您拒绝访问设备信息权限，无法使用与设备相关的服务')
})
