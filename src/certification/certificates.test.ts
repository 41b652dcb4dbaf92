/*
 * Drives the certification screens through the whole app against a local platform, from the
 * overview through the forms to the stored record. The tests tap by visible text, then compare the
 * toast, the route, the requests sent and the platform's database. Entries in `losing` drop the
 * answer to a path although the platform has acted on it, while `delays` puts a prepared answer or
 * status in the place of the real one. The tables at the end cover failed first readings and the
 * states that the overview shows.
 */
import { expect, it } from 'vitest'
import type { Path } from '@/core/calls'
import { findCompany, findPerson } from '../../local-platform/records/account/accounts'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'

/**
 * Starts at the overview and adds the gestures that the tests repeat; the rest of the screen is
 * passed through unchanged.
 */
async function openOverview(options: OpenOptions) {
  const screen = await openApp('attestationManagement', options)
  const { app, tap, fill, settle, platform } = screen
  return {
    ...screen,
    said: () => app.$toast.text.value,
    async enter(row: string, prompt: string, value: string) {
      await tap(row)
      await fill(prompt, value)
      await tap('确定')
    },
    // Taps the choices in the order given, so a date needs year, month, day and the confirming
    // button.
    async pick(row: string, ...choices: string[]) {
      await tap(row)
      for (const choice of choices) await tap(choice)
    },
    /** The platform decides; the user looks again. */
    async review(cause = '') {
      // An empty cause passes the application; any text refuses it and comes back as the reason.
      await platform.call('/local/review', [
        ['ownerNo', app.me.ownNo],
        ['cause', cause],
      ])
      // The states are asked for when the overview opens, so it has to be opened anew to show the
      // decision.
      await app.replace('attestationManagement')
      await settle()
    },
  }
}

it('certifies a company after a refusal, and loses nothing on the way', async () => {
  const screen = await openOverview({ as: 'companyNew' })
  const { tap, text, route, said, enter, pick, sent, losing, platform } = screen
  await tap('企业认证')
  expect(text()).toMatch(/1、营业执照边框不完整\s*2、企业全称与营业执照不一致/)
  await tap('确定')

  // Going to the second step checks the first one, beginning with its picture.
  await tap('法人信息')
  expect(said()).toBe('请选择证件图片')
  await givePicture(screen, '上传证件', 'licence.gif')
  expect(said()).toBe('你选择的文件不支持，支持.jpg、.jpeg、.png文件')
  // The ending counts whatever its case: .JPG passes where .gif did not.
  await givePicture(screen, '上传证件', 'licence.JPG')
  await tap('下一步')
  expect(said()).toBe('请选择证件类型')
  await pick('证件类型', '组织机构代码证')
  await tap('企业全称')
  // Twenty-one characters are one more than the limit; the panel stays open and has to be
  // cancelled.
  await screen.fill('请输入企业全称', '澄'.repeat(21))
  await tap('确定')
  expect(said()).toBe('企业全称在20个字以内')
  await tap('取消')
  await enter('企业全称', '请输入企业全称', '苏州澄川模塑')
  await pick('成立时间', '2021', '07', '08', '确定')
  // What a row asks for isn't an answer.
  await enter('详细地址', '请输入详细地址', '请输入')
  await tap('下一步')
  expect(said()).toBe('请输入详细地址')
  await enter('详细地址', '请输入详细地址', '东方大道100号')
  await tap('下一步')
  // Back on the second step returns to the first, which must still hold its answers.
  screen.phone.pressBack()
  await screen.settle()
  expect(text()).toContain('东方大道100号')
  await tap('下一步')

  // Only pictures are missing here: the number, name and phone of the representative were
  // suggested from the refused record.
  await givePicture(screen, '上传正面')
  await tap('提交')
  expect(said()).toBe('请选择法人身份证反面图片')
  await givePicture(screen, '上传反面')
  const path = '/y1023/fileBatchUploadPublish'
  // A plain refusal, given once, must leave the user on the form so that the next tap can send
  // again.
  platform.delays.push({ path, answer: { code: 0 }, times: 1 })
  await tap('提交')
  expect([said(), route()]).toEqual(['提交失败', 'eAttestation'])
  // Now the platform stores the papers but the answer is lost; the form finds state 0 by asking
  // and goes on as after a success.
  losing.push(path)
  await tap('提交')
  expect(route()).toBe('attestationManagement')
  expect(text()).toContain('正在认证')
  expect(screen.app.me.name).toBe('苏州澄川模塑')
  // Visitors go by it.
  expect(findCompany(platform.db, '2004')!.auditState).toBe('0')

  // The path was posted more than once, so the last request is the one to look at.
  const { entries } = sent.findLast(request => request.path === path)!
  const files = entries.flatMap(([, value]) => (value instanceof File ? [value.name] : []))
  expect(files).toEqual(['licence.JPG', 'farenzhengjian0.png', 'farenzhengjian1.png'])
  // The names are compared in the order in which the form's submit builds them.
  expect(entries.map(([name]) => name).join(' ')).toBe(
    'upd_file_businessLicense cityName addr companyNameCn papers_type papers_num companyId id_images_front ' +
      'id_images_varso owner ownerTelphone papersNum auditState stationType registDate',
  )

  await screen.review()
  await tap('企业认证')
  // `[^]*` also spans line breaks. A company's page shows the representative's number in full,
  // unlike the masked one of a person.
  expect(text()).toMatch(/组织机构代码证[^]*2021-07-08[^]*东方大道100号[^]*440300198202302004/)
  await tap('重新认证')
  await tap('确定')
  expect(route()).toBe('eAttestation')
  // The form replaced the certificate page, so a single step back reaches the overview.
  screen.phone.pressBack()
  await screen.settle()
  expect(route()).toBe('attestationManagement')
})

it('certifies a person after a refusal', async () => {
  const screen = await openOverview({ as: 'fresh' })
  const { tap, text, route, said } = screen
  // Seven characters without a separator break the limit of five, while the longer name passes
  // because a dot divides its parts.
  async function apply() {
    await tap('姓名')
    await screen.fill('请输入姓名', '阿卜杜热合曼王')
    await tap('确定')
    expect(said()).toBe('姓名在5个字以内')
    await screen.fill('请输入姓名', '阿卜杜热合曼·买买提艾力')
    await tap('确定')
    await givePicture(screen, '上传正面')
    await givePicture(screen, '上传反面')
    await tap('提交')
  }
  await tap('实名认证')
  await tap('提交')
  expect(said()).toBe('请选择身份证正面图片')
  await tap('证件号码')
  // This number has 18 digits, but its month is 13, so the length alone doesn't let it through.
  // The next one ends in a small x and is accepted.
  await screen.fill('请输入证件号码', '440300199013012345')
  await tap('确定')
  expect(said()).toBe('请输入正确的18位身份证号码')
  await screen.fill('请输入证件号码', '44030019900101234x')
  await tap('确定')
  await apply()
  // One submission must make exactly one request.
  expect(screen.sentTo('/y1022/fileBatchUploadPublish')).toHaveLength(1)
  expect(text()).toContain('正在认证')
  // An application in review opens no screen, so the tap changes nothing.
  await tap('实名认证')
  expect(route()).toBe('attestationManagement')

  await screen.review('照片模糊')
  await tap('实名认证')
  expect(text()).toContain('1、照片模糊')
  await tap('确定')
  // The refused number is there again without being typed.
  expect(text()).toContain('44030019900101234x')
  await apply()
  await screen.review()
  await tap('实名认证')
  // The stars are escaped because they stand literally in the masked number.
  expect(text()).toMatch(/440300\*{4}234x[^]*阿卜杜热合曼·买买提艾力/)
})

it('asks for new papers without a word where a refusal gives no reason', async () => {
  const screen = await openOverview({
    as: 'fresh',
    // The constants used here are declared further down, which works because the seed runs with
    // the test, after the module has loaded.
    seed: (_, { delays }) =>
      void delays.push(
        { path: person, answer: audited(2) },
        { path: '/usrCraftsman/queryCraftsmanById', answer: { craftsmanId: '1003', auditState: 2, reason: null } },
      ),
  })
  // With a null reason the form must open directly, without an empty list of reasons over it.
  await screen.tap('实名认证')
  expect([screen.route(), screen.app.alertBox.isOpen]).toEqual(['pAttestation', false])
})

it('asks before papers are left that were photographed', async () => {
  const screen = await openOverview({ as: 'fresh' })
  await screen.tap('实名认证')
  await givePicture(screen, '上传正面')
  await screen.tap('返回')
  expect(screen.text()).toContain('填写的内容尚未提交')
  await screen.tap('离开')
  expect(screen.route()).toBe('attestationManagement')
})

it('takes what was corrected after the answer to a submission was lost', async () => {
  // `tap` is taken out of the rest, so it is put back wherever givePicture needs the screen.
  const { tap, route, enter, losing, platform, ...screen } = await openOverview({ as: 'fresh' })
  await tap('实名认证')
  await enter('证件号码', '请输入证件号码', '44030019900101234x')
  await enter('姓名', '请输入姓名', '王晓明')
  await givePicture({ tap, ...screen }, '上传正面')
  await givePicture({ tap, ...screen }, '上传反面')
  expectError('Failed to fetch')
  // Both the submission's answer and the state query are lost, so the form can't learn that the
  // first name was stored.
  losing.push('/y1022/fileBatchUploadPublish', '/usrCraftsman/queryAuditState')
  await tap('提交')
  // Emptying the list restores the connection. The first papers are in review by now, and that
  // state must not pass for the arrival of the corrected name.
  losing.length = 0
  await enter('姓名', '请输入姓名', '王小明')
  await tap('提交')
  expect(route()).toBe('attestationManagement')
  expect(platform.db.identityCards['1003']!.realName).toBe('王小明')
})

it('tells of new papers that got lost while earlier ones are still in review', async () => {
  // The earlier application makes the state 0 before anything is sent, so that state alone proves
  // nothing about the new papers.
  const screen = await openOverview({ as: 'fresh', seed: db => void (findPerson(db, '1003')!.auditState = '0') })
  const { app, enter, tap, settle, platform } = screen
  // The overview would open nothing for a person in review, so the form is entered directly.
  await app.push('pAttestation')
  await settle()
  await enter('证件号码', '请输入证件号码', '44030019900101234x')
  await enter('姓名', '请输入姓名', '王小明')
  await givePicture(screen, '上传正面')
  await givePicture(screen, '上传反面')
  // The 502 stands in for the platform once and nothing is stored; the second tap has to send the
  // papers again.
  platform.delays.push({ path: '/y1022/fileBatchUploadPublish', status: 502, times: 1 })
  await tap('提交')
  expect(screen.route()).toBe('pAttestation')
  await tap('提交')
  expect(platform.db.identityCards['1003']!.realName).toBe('王小明')
})

// The named reading fails once for each form; the last two rows cover two different readings of
// the same form.
it.each([
  ['company', 'eAttestation', '/usrCompany/searchOneNew', '详细地址'],
  ['company', 'eFinanceAttestation', '/usrInvestType/queryIncestDetails', '添加机构成员'],
  ['buyer', 'pFinanceAttestation', '/usrInvestType/queryIncestDetails', '投资领域'],
  ['buyer', 'pFinanceAttestation', '/usrCraftsman/queryCraftsmanById', '提交'],
] as const)('a %s enters nothing into %s before it was read', async (as, form, path, part) => {
  const { tap, text, app, sentTo } = await openApp(form, {
    as,
    seed: (_, { delays }) => void delays.push({ path, status: 500, times: 1 }),
  })
  expect(app.$toast.text.value).toBe('获取信息失败')
  await tap(part)
  // The tap on a form that wasn't read repeats the reading, one on opening and one now, and opens
  // no panel.
  expect(sentTo(path)).toHaveLength(2)
  expect(text()).not.toMatch(/取消|保存/)
  // After the second reading succeeded, a tap is an ordinary tap and asks for nothing more.
  await tap(part)
  expect(sentTo(path)).toHaveLength(2)
})

/**
 * These stand above the table below because its rows are built while the module loads.
 */
const person = '/usrCraftsman/queryAuditState'
const company = '/compStation/queryAuditState'
const investor = '/usrInvestType/queryAuditState'
const refusal = { code: 0 }
const audited = (auditState: unknown) => ({ code: 1, data: { auditState } })
const authenticated = (authenticationState: unknown) => ({ code: 1, data: { authenticationState } })

// Codes that aren't known, such as 3 for a person or 1 for an investor, count as no application,
// and codes may come as text. A row without a sixth value stays on the overview.
it.each<[as: 'buyer' | 'company', path: Path, answer: object, row: string, state: string, opens?: string]>([
  ['buyer', person, { code: 1, data: null }, '实名认证', '前往认证', 'pAttestation'],
  ['buyer', person, audited(3), '实名认证', '前往认证', 'pAttestation'],
  ['buyer', person, audited('0'), '实名认证', '正在认证'],
  ['buyer', investor, authenticated(1), '投资人认证', '前往认证', 'pFinanceAttestation'],
  ['company', investor, authenticated('0'), '投资机构认证', '认证失败', 'eFinanceAttestation'],
  ['company', investor, refusal, '投资机构认证', '获取失败', 'eFinanceAttestation'],
  ['company', company, refusal, '企业认证', '获取失败'],
])('shows a %s how far it has come: %s %o', async (as, path, answer, row, state, opens = 'attestationManagement') => {
  const { tap, route, text, sentTo } = await openApp('attestationManagement', {
    as,
    seed: (_, { delays }) => void delays.push({ path, answer, times: 1 }),
  })
  // The state follows its name directly in the page's text, which ties it to the right row.
  expect(text()).toContain(row + state)
  await tap(row)
  expect(route()).toBe(opens)
  // What couldn't be read is asked for again.
  expect(sentTo(path)).toHaveLength(path === company ? 2 : 1)
})
