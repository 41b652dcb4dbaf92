/*
 * Follows persons and institutions through the investor forms, from the overview to the profile
 * that the local platform stores. openForm taps the row that suits the account and returns helpers
 * that read the live database and the last insert. The tests check what must be told beforehand,
 * how lost answers are settled without sending twice, and when a change puts a passed profile back
 * into review.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, reloadApp, type OpenOptions } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'

const insert = '/usrInvestType/insert'

async function openForm(options: OpenOptions) {
  // Accounts of companies are known by the beginning of their name, as `company` and `companyNew`.
  const isCompany = options.as?.startsWith('company')
  const screen = await openApp('attestationManagement', options)
  const { app, tap, fill, settle, platform, sent } = screen
  await tap(isCompany ? '投资机构认证' : '投资人认证')

  async function enter(row: string, prompt: string, value: string) {
    await tap(row)
    await fill(prompt, value)
    await tap('确定')
  }
  return {
    ...screen,
    enter,
    said: () => app.$toast.text.value,
    // Looked up anew at each call, so it shows the profile as it is stored at that moment; one of
    // its two numbers is the owner's.
    profile: () => platform.db.investors.find(each => [each.companyNo, each.craftsmanId].includes(app.me.ownNo)),
    /** Names and values as they were sent last; files by their names. */
    fields: () =>
      sent
        .findLast(({ path }) => path === insert)!
        .entries.map(([name, value]) => [name, value instanceof File ? value.name : value]),
    // Adds one complete case; the round is picked by its text and sent as its value, '3' for B轮.
    async addCase(project: string) {
      await tap('添加投资案例')
      await enter('项目名称', '请输入项目名称', project)
      await tap('投资轮次')
      await tap('B轮')
      await enter('投资领域', '请输入投资领域', '新材料')
      await tap('投资时间')
      for (const part of ['2024', '05', '09', '确定']) await tap(part)
      await tap('保存')
    },
    // No cause means passed, and a cause means refused; the overview is then opened again to read
    // the new state.
    async review(cause = '') {
      await platform.call('/local/review', [['cause', cause]])
      await app.replace('attestationManagement')
      await settle()
    },
  }
}

it.each([
  ['fresh', '你尚未填写个人简介，无法认证投资人，是否立即跳转该页填写？', 'pInfo'],
  ['fresh', '你尚未完成实名认证，无法认证投资人，是否立即跳转该页认证？', 'pAttestation'],
  ['fresh', '你提交认证信息正在审核中，审核通过后再进行投资人认证', 'attestationManagement'],
  ['companyNew', '你尚未填写企业简介，无法认证投资机构，是否立即跳转该页填写？', 'eInfo'],
] as const)('lets %s tell first: %s', async (as, question, leadsTo) => {
  const options: OpenOptions = {
    as,
    // Each row stops at a different gap: the first has no introduction, the second adds one but no
    // identity check, the third has that check in review.
    seed({ people }) {
      if (leadsTo === 'pInfo' || as !== 'fresh') return
      people[2]!.remarks = '钳工'
      if (leadsTo !== 'pAttestation') people[2]!.auditState = '0'
    },
  }
  const screen = await openForm(options)
  expect(screen.text()).toContain(question)
  await screen.tap('确定')
  expect(screen.route()).toBe(leadsTo)
  // The first app has to go before the same starting point is opened again for the other button.
  screen.leave()

  const other = await openForm(options)
  await other.tap('取消')
  expect(other.route()).toBe('attestationManagement')
})

it('lists a person as an investor after a refusal', async () => {
  const screen = await openForm({ as: 'friend' })
  const { tap, text, route, said, enter, addCase, profile, fields, sentTo, losing, platform } = screen
  await tap('提交')
  expect(said()).toBe('请选择名片')
  await givePicture(screen, '上传名片', 'card.jpg')
  await enter('公司全称', '请输入公司全称', '苏州澄川')
  await enter('所在职位', '请输入所在职位', '采购总监')
  await tap('所在城市')
  // The provinces have to be on the page before one can be tapped.
  await screen.until(() => text().includes('浙江省'))
  for (const name of ['广东省', '深圳市', '南山区']) await tap(name)
  await enter('投资领域', '请输入投资领域', '精密模具')

  await tap('添加投资案例')
  await tap('保存')
  expect(said()).toBe('请输入项目名称')
  // Back gives up the unfinished case and leaves the form itself open.
  screen.phone.pressBack()
  await screen.settle()
  await addCase('甲')
  await addCase('乙')
  // Unsaved cases go without a question; the number is the place in the list, so this removes 甲
  // and keeps 乙.
  await tap('删除投资案例1')
  expect(text()).not.toContain('甲')

  platform.delays.push({ path: insert, answer: { code: 0 }, times: 1 })
  await tap('提交')
  expect([said(), route()]).toEqual(['提交失败', 'pFinanceAttestation'])
  // The profile gets stored but its answer is lost, and the first two attempts to read it back are
  // refused as well.
  losing.push(insert)
  expectError('Failed to fetch')
  expectError('refused')
  platform.delays.push({ path: '/usrInvestType/queryIncestDetails', answer: { code: 0 }, times: 2 })
  // Once the record can be read again, the last tap finds the profile stored and leaves the form.
  // It sends no further insert, as the count at the end of the test shows.
  for (const button of ['提交', '提交', '取消', '提交']) await tap(button)
  losing.pop()
  expect(route()).toBe('attestationManagement')
  const [stored] = profile()!.listCase
  expect([profile()!.listCase.length, profile()!.authenticationState]).toEqual([1, 5])
  // The case is compared as JSON text, so the order of these keys matters too.
  const newCase = {
    project: '乙',
    stockNum: '3',
    stockText: 'B轮',
    speciality: '新材料',
    investTime: '2024-05-09',
    fId: 0,
    craftsmanId: '1002',
    companyNo: '',
  }
  // A first application carries neither an id nor a state.
  expect(fields()).toEqual([
    ['usrCaseStr', JSON.stringify([newCase])],
    ['input_image', 'card.jpg'],
    ['usrName', '陈敏'],
    ['companyName', '苏州澄川'],
    ['position', '采购总监'],
    ['address', '广东省 深圳市 南山区'],
    ['speciality', '精密模具'],
    ['organType', '0'],
    ['craftsmanId', '1002'],
  ])

  await tap('投资人认证')
  expect(text()).toContain('轮次：B轮')
  // A profile in review offers no submit button; the lookahead lets the words of the earlier
  // failure toast pass.
  expect(text()).not.toMatch(/提交(?!失败)/)
  await screen.review('名片不清晰')
  expect(text()).toContain('投资人认证认证失败')

  await tap('投资人认证')
  // The deletion takes place but its answer is lost, and the case must still vanish from the page.
  losing.push('/usrCase/delete')
  await tap('删除投资案例1')
  expect(text()).toContain('删除后不可恢复该案例，确认删除？')
  await tap('确定')
  expect([text().includes('乙'), profile()!.listCase.includes(stored!)]).toEqual([false, false])
  await tap('提交')
  // An existing profile is sent with its id and the state as it was read, here 0 for refused.
  expect(fields().slice(0, 3)).toEqual([
    ['id', String(profile()!.id)],
    ['authenticationState', '0'],
    ['usrName', '陈敏'],
  ])
  await screen.review()
  await tap('投资人认证')
  await tap('提交')
  expect(text()).toContain('你提交认证信息已经审核通过，提交会重新认证，是否提交？')
  await tap('取消')
  // Three inserts in all: the refused one, the one whose answer was lost, and the one after the
  // review. The cancelled submission added none.
  expect(sentTo(insert)).toHaveLength(3)
})

it('has what was typed in the second step when the phone ended the page under its camera', async () => {
  const screen = await openForm({ as: 'company' })
  await screen.tap('下一步')
  await screen.enter('手机号码', '请输入联系电话', '13900001234')
  // Going into the background is the last event before the page ends, so the answers must be kept
  // by then.
  screen.phone.emit('background')
  const { tap, text } = await reloadApp(screen)
  // The form opens at its first step again, so the second has to be entered anew.
  await tap('下一步')
  expect(text()).toContain('13900001234')
})

it('reviews an institution anew only when the authorities would know of a change', async () => {
  const screen = await openForm({ as: 'company' })
  const { tap, text, route, enter, addCase, profile, fields, said } = screen
  // Gives undefined for a name that wasn't sent.
  const field = (name: string) => fields().find(([known]) => known === name)?.[1]

  await tap('添加机构成员')
  await tap('保存')
  expect(said()).toBe('请选择成员头像')
  await givePicture(screen, '头像')
  await enter('姓名', '请输入姓名', '周工')
  await enter('职位', '请输入职位', '顾问')
  await enter('简介', '请输入简介', '二十年模具经验')
  await tap('保存')
  await tap('下一步')
  await enter('手机号码', '请输入联系电话', '13900001234')
  await tap('提交')
  expect(route()).toBe('attestationManagement')
  // No picture of the certificate or identity card is listed, as none was chosen anew.
  expect(fields().map(([name]) => name)).toEqual(
    (
      'id authenticationState reCheck organType companyNo companyName address speciality cardType cardMunber ' +
      'owner userCardid telephone usrCaseStr headImage teamStr'
    ).split(' '),
  )
  const member = { usrName: '周工', position: '顾问', profile: '二十年模具经验', usrType: 0, eId: 0, investId: '2001' }
  // A new member and another phone number leave `reCheck` empty, and without new cases the list is
  // sent as `[]`.
  expect(['reCheck', 'usrCaseStr', 'headImage', 'teamStr'].map(field)).toEqual([
    '',
    '[]',
    'headImage2.png',
    JSON.stringify([member]),
  ])
  // State 10 shows that the profile stayed passed while the team grew.
  expect([profile()!.authenticationState, profile()!.listTeam.length]).toEqual([10, 3])

  await tap('投资机构认证')
  await addCase('丙')
  // A new picture of the certificate is something the authorities would know of, so submitting now
  // asks first.
  await givePicture(screen, '上传证件')
  await tap('法人信息')
  await tap('提交')
  expect(text()).toContain('本次提交将会重新进行审核，确认提交？')
  await tap('取消')
  expect(route()).toBe('eFinanceAttestation')
  await tap('提交')
  await tap('确定')
  // After the confirmation `reCheck` is 1, and the profile goes from 10 back to 5.
  expect([field('reCheck'), field('input_image')]).toEqual(['1', 'photo.png'])
  expect([profile()!.authenticationState, profile()!.listCase.length]).toEqual([5, 4])

  await tap('投资机构认证')
  // In review the steps can still be looked through by their names, but the button that leads on
  // is gone.
  expect(text()).not.toContain('下一步')
  await tap('法人信息')
  expect(text()).toContain('13900001234')
})
