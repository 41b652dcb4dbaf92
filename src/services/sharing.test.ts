/*
 * Covers two ways of reaching others: content handed to a share service, and notices sent by SMS.
 * The first compares the phone's log with the expected steps, the second the request that reaches
 * the message service.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import type { FakePhoneOptions } from '../../tests/fakePhone'
import { openApp } from '../../tests/openApp'

const content = { title: '模架', link: 'http://local/share', content: '好货', imgOne: 'small', imgTwo: 'large' }
const message = {
  href: 'http://local/share',
  title: '模架',
  content: '好货',
  thumbs: ['small'],
  pictures: ['large'],
  extra: { scene: 'WXSceneTimeline' },
}

// Each row gives the phone's services, the expected log and, if sharing fails, the expected
// console message. An unauthorised service is asked first; when it refuses, nothing is sent.
it.each<[FakePhoneOptions['shareServices'], string[], string?]>([
  [[{ id: 'weixin' }], [`shared through weixin: ${JSON.stringify(message)}`]],
  [
    [{ id: 'weixin', isAuthorised: false }],
    ['asked to share through weixin', `shared through weixin: ${JSON.stringify(message)}`],
  ],
  [[{ id: 'weixin', isAuthorised: false, refuses: true }], ['asked to share through weixin'], 'not shared'],
  [[{ id: 'qq' }], [], '无效的分享服务'],
])('through %j shares %j', async (shareServices, log, fault) => {
  if (fault) expectError(fault)
  const { app, phone } = await openApp('my', { phone: { shareServices } })
  await app.shareHref(content, 'weixin', 'WXSceneTimeline')
  expect(phone.log.filter(line => line.includes('share'))).toEqual(log)
})

// The last two rows each lack one thing: 1002 has a number, as the first row shows, so type 10 is
// what stops the notice, while type 7 is known and 'nobody' has no number.
it.each([
  [
    { type: 7, userType: 0, userNo: '1002' },
    { menuNo: 'app039', craftsmanNo: '1002', mobileNo: '13800001002' },
  ],
  [
    { type: 9, userType: 1, userNo: '2001' },
    { menuNo: 'app041', companyNo: '2001', mobileNo: '13800001001' },
  ],
  [{ type: 10, userType: 0, userNo: '1002' }, undefined],
  [{ type: 7, userType: 0, userNo: 'nobody' }, undefined],
] as const)('tells the receiver of %j by SMS', async (notice, sms) => {
  const { app, settle, sentTo } = await openApp('my', { as: 'buyer' })
  app.getPhone(notice)
  await settle()
  expect(sentTo('/durazadCommon/messageService')).toEqual(sms ? [sms] : [])
})
