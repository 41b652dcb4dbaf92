/*
 * Walks through the application for teaching by tapping and filling the real screens, then checks
 * the requests sent and the records in the test platform's database. The cases cover a lost
 * answer, a refused application that is sent again, a refusal without a readable reason, and the
 * order in which missing entries are asked for. Each test opens its own app as a certain user, and
 * seeds change the database for that test alone.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../../tests/console'
import { openApp } from '../../../tests/openApp'

/**
 * Hands over a picture without a file dialog. The tap comes first, as the input is looked up after
 * it. A script can't assign a plain array to files, so the property is defined on the element
 * itself, and the change event is sent by hand. The property can't be defined anew, so this works
 * once for each input element.
 */
async function choose(screen: Awaited<ReturnType<typeof openApp>>, frame: string) {
  await screen.tap(frame)
  const input = document.querySelector<HTMLInputElement>('.chosen-files')!
  Object.defineProperty(input, 'files', { value: [new File(['…'], 'paper.png')] })
  input.dispatchEvent(new Event('change'))
  await screen.settle()
}

it('keeps what was entered on the way back, and sends an application once', async () => {
  const screen = await openApp('userRegistrationCourses', { as: 'friend' })
  await screen.tap('下一步')
  expect(screen.text()).toContain('请阅读并同意协议')
  await screen.tap('我已阅读并同意此协议')
  await screen.tap('下一步')
  await screen.tap('手机号码')
  await screen.fill('请输入手机号码', '13800001002')
  await screen.tap('确定')
  await screen.tap('资格证书')
  await screen.tap('专业证书')
  await screen.tap('提交')
  expect(screen.text()).toContain('请上传证书图片')
  await choose(screen, '上传证书')
  // Nothing is entered again after this step back, so the telephone number and certificate type
  // checked at the end prove that the form kept them.
  screen.app.backPage()
  await screen.settle()
  expect(screen.route()).toBe('userRegistrationCourses')
  await screen.tap('下一步')
  const insert = '/zrClassCertification/insertZrClassCertificationApp'
  screen.losing.push(insert)
  expectError('Failed to fetch')
  expectError('refused')
  const look = '/zrClassCertification/selectZrClassCertification'
  // The look-up answers code 0 twice, so at first it can't be learned whether the lost insert
  // arrived. 提交 is tapped three times in the loop, yet just one insert may be sent.
  screen.platform.delays.push({ path: look, answer: { code: 0 }, times: 2 })
  for (const button of ['提交', '提交', '取消', '提交']) await screen.tap(button)
  expect(screen.text()).toContain('提交成功！')
  expect(screen.sentTo(insert)).toHaveLength(1)
  const made = screen.platform.db.teachingApplications.filter(({ owner }) => owner === '1002')
  // toMatchObject also compares the length of an array, so a second application of this owner
  // would fail here.
  expect(made).toMatchObject([{ authenticationState: 5, certificateType: '3', applicantTelephone: '13800001002' }])
})

it('tells why an application was refused, and sends it again with the stored pictures', async () => {
  const screen = await openApp('userRegistrationCourses', {
    as: 'companyThree',
    keys: { userRegistrationCoursesState: 'fail' },
    seed(db) {
      Object.assign(
        db.teachingApplications.find(({ owner }) => owner === '2003')!,
        {
          mechanismName: '海川学堂',
          cityName: '浙江省 宁波市 余姚市',
          address: '模具城',
          applicantName: '沈海川',
          applicantTelephone: '13800001003',
          cardMunber: '330281198002300017',
          certificateImage: 'a.svg',
          idImagesFront: 'b.svg',
          idImagesVerso: 'c.svg',
        },
      )
    },
  })
  expect(screen.text()).toContain('办学许可证已过期')
  await screen.tap('确定')
  await screen.tap('我已阅读并同意此协议')
  await screen.tap('下一步')
  await screen.tap('提交')
  const [sent] = screen.sentTo('/zrClassCertification/insertZrClassCertificationApp')
  expect(sent).toMatchObject({ mechanismName: '海川学堂', cityName: '浙江省 宁波市 余姚市', organType: '1' })
  // An empty file stands for a picture that was not chosen anew, and the id points to the stored
  // application. The check below shows that the stored a.svg survives this.
  expect([(sent!.id_images_front as File).size, Number(sent!.id) > 0]).toEqual([0, true])
  expect(screen.platform.db.teachingApplications.find(({ owner }) => owner === '2003')).toMatchObject({
    authenticationState: 5,
    certificateImage: 'a.svg',
  })
})

it('says that an application was refused where the reason is an empty text', async () => {
  const { text } = await openApp('userRegistrationCourses', {
    as: 'companyThree',
    keys: { userRegistrationCoursesState: 'fail' },
    seed: ({ teachingApplications }) => {
      // This reason is a non-empty string that shows no text, so a test for '' alone would miss
      // it.
      teachingApplications.find(({ owner }) => owner === '2003')!.causeOfFailure = '<p><br></p>'
    },
  })
  expect(text()).toContain('审核已拒绝，请重新认证')
})

it('asks a school for what is missing in its order', async () => {
  const screen = await openApp('userRegistrationCourses', { as: 'company' })
  await screen.tap('我已阅读并同意此协议')
  await screen.tap('下一步')
  const entries = [
    ['机构名称', '精锐学堂'],
    ['详细地址', '模具城'],
    ['申请人', '沈工'],
    ['联系电话', '13800001003'],
    ['证件号码', '330281198002300017'],
  ] as const
  // Each round submits before it fills, so the toast has to name the first entry still missing.
  // The order of the list is therefore part of what is tested; the place, which is picked and not
  // typed, comes last.
  for (const [title, text] of entries) {
    await screen.tap('提交')
    expect(screen.app.$toast.text.value).toBe(`请输入${title}`)
    await screen.tap(title)
    await screen.fill(`请输入${title}`, text)
    await screen.tap('确定')
  }
  await screen.tap('提交')
  expect(screen.app.$toast.text.value).toBe('请选择机构地址')
})
