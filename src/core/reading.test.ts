/*
 * Checks useReading by itself, with promises settled by hand in the order each case needs, and
 * then late refusals on whole screens. The first tests follow which answer is kept and when a new
 * read begins. The last one leaves a screen while its request is still under way and expects
 * neither a toast nor a hint.
 */
import { expect, it } from 'vitest'
import type { Role } from '../../local-platform/demo'
import { expectError } from '../../tests/console'
import { mountScreen } from '../../tests/mountScreen'
import { openApp } from '../../tests/openApp'
import type { Path } from './calls'
import { useReading } from './reading'
import type { RouteName } from './routes'

/** A reading whose answers are given by hand. */
function open() {
  // One entry per read; asked[0] belongs to the read that mounting starts.
  const asked: { resolve: (answer?: string) => void; reject: (error: Error) => void }[] = []
  let reading!: ReturnType<typeof useReading<string>>
  const { settle } = mountScreen(() => {
    reading = useReading<string>(() => new Promise((resolve, reject) => asked.push({ resolve, reject })))
    return () => reading.value.value
  })
  return { asked, reading, settle }
}

it('takes the newest answer only, and keeps what stands when a newer one fails', async () => {
  const { asked, reading, settle } = open()
  void reading.load()
  // Answered in reverse: the older answer arrives last and is dropped, because its promise is no
  // longer the newest.
  asked[1]!.resolve('new')
  asked[0]!.resolve('old')
  await settle()
  expect([reading.value.value, reading.isReading.value]).toEqual(['new', false])

  expectError('no line')
  void reading.load()
  asked[2]!.reject(new Error('no line'))
  await settle()
  // isFailed tells that there is nothing to show, so a failed read over a kept value leaves it
  // false.
  expect([reading.value.value, reading.isFailed.value]).toEqual(['new', false])
})

it('begins again when it is wanted or needed, but never twice at a time', async () => {
  const { asked, reading, settle } = open()
  const needed = reading.need()
  expect([reading.want(), asked.length]).toEqual([undefined, 1])
  asked[0]!.resolve()
  await expect(needed).rejects.toThrow('Nothing was found')
  // need waits on the read itself and may reject before load has set isFailed, hence the wait.
  await settle()
  expect(reading.isFailed.value).toBe(true)

  // Now nothing is under way, so want starts a second read yet still returns undefined; need then
  // joins that one.
  expect([reading.want(), asked.length]).toEqual([undefined, 2])
  const again = reading.need()
  asked[1]!.resolve('found')
  expect(await again).toBe('found')
  await settle()
  expect([reading.want(), asked.length]).toEqual(['found', 2])
})

it.each<[RouteName, Path, Role, keys?: Record<string, string | number>]>([
  ['eFriendIndexTwo', '/compStation/queryUsrCompanyStationList', 'buyer', { eFriendIndexTwoId: 2001 }],
  ['editInfo', '/usrMainPic/queryUsrMainPic', 'company'],
  ['activitieIndex', '/sysLuckProduct/selectSysLuckProduct', 'buyer'],
  ['pAndSMain', '/industryType/queryOrderChainType', 'buyer'],
  ['chainIndex', '/sysAppMenu/queryClassAppMenu', 'buyer'],
  ['registerShop', '/sysAgreement/selectSysAgreement', 'companyTwo'],
  ['shopPrintBillMessage', '/usrShop/queryInvoiceType', 'company'],
  ['consoleMain', '/sysAgreement/queryAgreementList', 'company'],
  ['vipCenter', '/usrVipType/queryUsrVipType', 'buyer'],
  ['payConfig', '/usrCraftsman/queryAuditState', 'buyer'],
])('tells nobody who has left %s what %s refuses', async (route, path, as, keys) => {
  const { app, platform, sentTo, until, settle } = await openApp('helpCenter', { as, keys })
  platform.delays.push({ path, answer: { code: 0, listData: [] }, ms: 400 })
  void app.push(route)
  // Leaving before the request is sent would test nothing.
  await until(() => sentTo(path).length)
  app.back()
  await settle()
  expect(app.$toast.text.value).toBe('')
  expect(app.hintBox.isOpen).toBe(false)
})
