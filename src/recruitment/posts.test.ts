/*
 * Drives the editor and the list of posts by taps and typed text as a company, then reads the
 * tables of the test platform to see what was stored. `openApp` takes the screen, the role, the
 * keys that select a record and a seed that changes the data first. Notices are looked for in the
 * text of the page, while requests are counted through `sentTo`. Steps within a test build on each
 * other, so their order matters.
 */
import { expect, it } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { tapRow } from '../../tests/slidRows'

/**
 * The year is worked out at run time, so that 31 December of it lies ahead whenever the tests run.
 */
const nextYear = String(new Date().getFullYear() + 1)

it('publishes a post once, though the answer is lost', async () => {
  const screen = await openApp('recruitCreate', { as: 'company' })
  const { tap, fill, text, platform, until } = screen
  await tap('确认提交')
  expect(text()).toContain('职位名称不能为空')
  await fill('职位名称', '五轴编程师')
  await tap('招聘职称')
  await tap('CNC编程师')
  await tap('经验要求')
  // The two taps give the lower and the upper bound, stored below as '3' and '5'.
  for (const years of ['3年', '5年']) await tap(years)
  await tap('学历要求')
  await tap('大专')
  await tap('薪资范围')
  await tap('面议')
  // Full-time pay is a pair of bounds and part-time pay one sum, so the change of kind drops the
  // pay just chosen and asks for it again.
  await tap('兼职')
  expect(text()).toContain('请选择合理薪资范围')
  await tap('薪资范围')
  await tap('350元/天')

  await tap('职位福利')
  await tap('新增职位福利')
  await fill('添加福利', '五险一金')
  await tap('确定')
  expect(text()).toContain('不能重复添加相同的内容')
  await fill('添加福利', '住房补贴')
  await tap('确定')
  // Ten tags fill the limit, which makes the added 住房补贴 the eleventh and gets it refused.
  for (const { welfareName } of platform.db.jobWelfare.slice(0, 10)) await tap(welfareName)
  await tap('住房补贴')
  expect(text()).toContain('最多可选择10个')
  await tap('保存')

  await tap('职位描述')
  await fill('职位描述', '精度<0.01\n会五轴')
  await tap('确定')
  await tap('工作地点')
  await tap('保存')
  expect(text()).toContain('工作地区不能为空')
  await tap('工作地区')
  await until(() => text().includes('浙江省'))
  for (const name of ['广东省', '深圳市', '南山区']) await tap(name)
  await fill('详细地址', '科技园1号')
  await tap('保存')
  await tap('截止日期')
  for (const part of [nextYear, '12', '31']) await tap(part)
  await tap('确定')
  await tap('是否进入产业链')

  // The platform loses the answer to this path, so the editor has to find out for itself that the
  // post was stored.
  screen.losing.push('/compRecruit/insertData')
  const made = () => platform.db.jobPosts.filter(({ posiName }) => posiName.startsWith('五轴编程'))
  await tap('确认提交')
  expect(screen.route()).toBe('recruitList')
  // Matching against an array also compares its length: a second post from a repeated request
  // would fail here.
  expect(made()).toMatchObject([
    {
      companyId: '2001',
      state: 0,
      intention: 'CNC编程师',
      experienceMin: '3',
      experienceMax: '5',
      fullPartTime: '2',
      expectedSalary: '350',
      salaryUnit: '元/天',
      posiDesc: '精度<0.01\n会五轴',
      city: '广东省 深圳市 南山区',
      address: '科技园1号',
      isChain: '1',
    },
  ])
  expect(JSON.parse(made()[0]!.welfare!)).toHaveLength(10)
  const names = Object.keys(screen.sentTo('/compRecruit/insertData')[0]!)
  expect(names).toEqual(expect.arrayContaining(['toDate', 'isChain', 'companyId', 'fullPartTime', 'salaryUnit']))
  expect(text()).toContain('五轴编程师')
})

it('asks before a work place is lost that was typed, but not saved yet', async () => {
  const { phone, tap, fill, settle, text } = await openApp('recruitCreate', { as: 'company' })
  await tap('工作地点')
  await fill('详细地址', '科技园1号')
  // Each press has to settle before the next one, and the question is looked for after the second.
  for (let presses = 0; presses < 2; presses++) {
    phone.pressBack()
    await settle()
  }
  expect(text()).toContain('是否离开当前页？')
})

it('offers the pay of the kind of work that was chosen before it came', async () => {
  const { tap, text } = await openApp('recruitCreate', {
    as: 'company',
    // The table of salaries comes 200 ms late, which leaves time to change the kind of work in
    // between.
    seed: (_, { delays }) => void delays.push({ path: '/usrJobSalary/queryList', ms: 200 }),
  })
  // Both taps start together; the list must follow the later choice and offer single sums, not
  // lower bounds.
  await Promise.all([tap('薪资范围'), tap('兼职')])
  expect(text()).toContain('350元/天')
})

/**
 * Opens the editor on the stored post 7014, after overwriting those of its fields that a test
 * cares about.
 */
const editing = (stored: { industryTypeName: string; toDate?: number }): OpenOptions => ({
  as: 'company',
  keys: { recruitCreateId: 7014 },
  seed: db =>
    void Object.assign(
      db.jobPosts.find(({ id }) => id === 7014)!,
      stored,
    ),
})

it('changes a post, keeps its kind, and adds a tag to those that it has', async () => {
  const screen = await openApp('recruitCreate', editing({ industryTypeName: '模具生产 模具类 模具' }))
  const post = () => screen.platform.db.jobPosts.find(({ id }) => id === 7014)!
  // A copy is needed, since `post()` hands out the row of the table itself, and a save that
  // changes it in place would change `before` too.
  const before = structuredClone(post())
  const tags = () => JSON.parse(post().welfare!).map(({ title }: { title: string }) => title)
  const known = tags()
  expect(document.querySelector<HTMLButtonElement>('.tabs button:disabled')?.textContent).toContain('兼职')
  await screen.tap('职位福利')
  // The tap names only a part of the label; the tag is stored as 带薪年假.
  await screen.tap('年假')
  await screen.tap('保存')
  await screen.tap('确认提交')
  expect(tags()).toEqual([...known, '带薪年假'])
  expect(post()).toMatchObject({ expectedSalary: before.expectedSalary, isChain: '0', state: before.state })
})

it('leaves a post from another industry as it is, also one that has run out', async () => {
  // A `toDate` of 0 is the start of 1970, so the post has long run out. The notice must still name
  // the industry, and nothing may be sent.
  const screen = await openApp('recruitCreate', editing({ industryTypeName: '日用产品 饰品类 材料', toDate: 0 }))
  await screen.tap('确认提交')
  expect(screen.text()).toContain('该招聘信息属于日用产品 饰品类行业')
  expect(screen.sentTo('/compRecruit/insertData')).toEqual([])
})

it('lists a post as closed whose last day is over, and asks for a new one before it is public again', async () => {
  const screen = await openApp('recruitList', { as: 'company' })
  await tapRow(screen, '暑期装配实习生', '公开')
  expect(screen.app.$toast.text.value).toBe('截止日期已过，请先修改')
})

it('offers no way to save a post that could not be read', async () => {
  const screen = await openApp('recruitCreate', { as: 'company', keys: { recruitCreateId: 1 } })
  expect(screen.text()).toContain('获取数据失败')
  expect(screen.text()).not.toContain('确认提交')
})
