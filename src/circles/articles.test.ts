/*
 * Plays the article screens through the rendered app, against a simulated platform whose database
 * the tests read and change directly. Each test opens a page as some account, taps and fills by
 * visible label, then checks the text, the route, the requests sent or the stored records. Entries
 * in the platform's `delays` replace its answer for a path, and paths in `losing` keep the answer
 * from arriving. Records are altered before the form is opened, since the form is expected to show
 * them.
 */
import { expect, it, vi } from 'vitest'
import { chooseFile } from '../../tests/chooseFile'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { pullDown } from '../../tests/timers'
import { saveArticle } from './saveArticle'

const save = '/yUsr1015/insertData'

// The answered row has state 5 but no `auditState`, so the edit button can't depend on that field
// and must still lead to the form.
it('lets a refused article be corrected whose row does not name its state', async () => {
  const screen = await openApp('collegeList', { as: 'buyer' })
  const rows = [{ id: '7', title: '热嘴怎么选', author: '林工', images: 'a.svg', state: 5, publishDate: 0 }]
  screen.platform.delays.push({ path: '/yUsr1011/queryAdbCollege', answer: { code: 1, rows }, times: 1 })
  await screen.tap('未通过')
  await screen.tap('编辑')
  expect(screen.route()).toBe('createCollege')
})

it('brings a refused article to another review, and its readers see it once it has passed', async () => {
  const screen = await openApp('collegeList', { as: 'buyer' })
  await screen.tap('未通过')
  expect(screen.text()).toContain('便宜热嘴推荐')
  const article = screen.platform.db.articles.find(({ title, craftsmanId }) => title === '便宜热嘴推荐' && craftsmanId)!
  // The stored name is changed before the form opens; finding it in the request below shows that
  // the form hands on what the record holds.
  article.classTypeName = 'CNC 加工'
  const { id } = article
  await screen.app.push('createCollege', { id })
  await screen.settle()
  expect(screen.text()).toMatch(/1、标题有广告嫌疑.*2、正文过短/s)
  await screen.tap('确定')
  // 51 characters are one more than the title may have, hence the 1 in the message.
  await screen.fill('标题', '热'.repeat(51))
  await screen.tap('保存')
  expect(screen.text()).toContain('标题过长,超出1字')
  await screen.fill('标题', '热嘴怎么选')
  await screen.tap('保存')
  expect(screen.route()).toBe('collegeList')
  // Matching against an array also fixes its length: one request in all, so the title that was too
  // long sent nothing.
  expect(screen.sentTo(save)).toMatchObject([
    { id, authors: '林工', classTypeName: 'CNC 加工', lowerTypeName: '热流道' },
  ])
  // No new cover was chosen, so the field must be left out altogether.
  expect(screen.sentTo(save)[0]).not.toHaveProperty('input_image')

  await screen.tap('审核中')
  expect(screen.text()).toContain('热嘴怎么选')
  await screen.app.push('my')
  await screen.platform.call('/local/review', [['ownerNo', '1001']])
  await screen.app.push('collegeList')
  await screen.settle()
  expect(screen.text()).not.toContain('热嘴怎么选')
  // The second app shares the platform and thus its database; that is how another account can find
  // the article.
  const reader = await openApp('focusCenter', { as: 'friend', platform: screen.platform })
  await reader.tap('热嘴怎么选')
  expect(reader.route()).toBe('collegeDetail')
  await reader.tap('收藏')
  expect(reader.text()).toContain('收藏成功')
})

it('takes a picture out of an article when it is tapped twice', async () => {
  const screen = await openApp('collegeList', { as: 'buyer' })
  const article = screen.platform.db.articles.find(({ auditState, craftsmanId }) => auditState === 2 && craftsmanId)!
  article.introduce = '<p>热嘴<img src="/file/nozzle.svg"></p>'
  await screen.app.push('createCollege', { id: article.id })
  await screen.settle()
  // The picture isn't certain to be there once the page has settled, so the test waits for it.
  const picture = await vi.waitUntil(() => document.querySelector<HTMLElement>('[contenteditable] img'))
  picture.click()
  // A scripted click never leads to a double click by itself, so that event is dispatched
  // separately.
  picture.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }))
  await screen.tap('确定')
  await screen.tap('保存')
  expect(article.introduce).toBe('<p>热嘴</p>')
})

// What ties two saves together is the identity of the `editor` object: with the same one the
// second save changes the article already stored (1 added), with a new one it stores another (2
// added).
it.each([
  ['corrects an article whose answer was lost', true, 1],
  ['leaves it as it is when another one is written', false, 2],
])('%s', async (_, isSame, added) => {
  const screen = await openApp('createCollege', { as: 'buyer' })
  const editor = {}
  const article = {
    companyNo: '',
    craftsmanId: '1001',
    craftsmanName: '林工',
    contentType: 4 as const,
    authors: '林工',
    classTypeId: '31',
    classTypeName: '模具设计',
    lowerTypeId: '',
    lowerTypeName: '',
    introduce: '<p>一</p>',
    input_image: new File(['x'], 'exampleLogo.png'),
  } as const
  const { db } = screen.platform
  const before = db.articles.length
  // The first save does reach the database, as the counts show. The lookup is lost too, so
  // `saveArticle` can't learn that and has to reject.
  screen.losing.push(save, '/yUsr1011/queryAdbCollege')
  await expect(saveArticle(screen.app, { ...article, title: '第一稿' }, editor)).rejects.toThrow()
  screen.losing.length = 0
  // The other article bears the first one's title on purpose: an equal title must not make it pass
  // for the same article.
  const next = isSame ? { ...article, title: '第二稿' } : { ...article, title: '第一稿', introduce: '<p>二</p>' }
  await saveArticle(screen.app, next, isSame ? editor : {})
  expect(db.articles).toHaveLength(before + added)
  // The article written last is expected at the front.
  expect(db.articles[0]).toMatchObject({ title: next.title, introduce: next.introduce })
})

it('shows a public article no delete, and hides it first', async () => {
  const screen = await openApp('collegeList', { as: 'buyer' })
  screen.silent.push('/adbCollege/updateState', '/adbCollege/delete')
  // Both are functions because the record and the list item have to be looked up anew after each
  // tap.
  const article = () => screen.platform.db.articles.find(({ title }) => title.startsWith('修模记录表'))
  const row = () => [...document.querySelectorAll('li')].find(({ textContent }) => textContent.includes('修模记录表'))!
  // Searches this row alone, as other rows may have buttons with the same label.
  const tapIn = async (label: string) => {
    const button = [...row().querySelectorAll('button')].find(({ textContent }) => textContent.trim() === label)!
    button.click()
    await screen.settle()
  }
  await tapIn('删除')
  expect(screen.text()).toContain('请先禁用再删除')
  await tapIn('禁用')
  expect(article()!.state).toBe(0)
  await tapIn('删除')
  // The toast still holds the text of the first attempt, so the deletion that succeeded has put no
  // other there.
  expect([article(), row(), screen.app.$toast.text.value]).toEqual([undefined, undefined, '请先禁用再删除'])
})

it('deletes a refused article, which nobody can hide first', async () => {
  const screen = await openApp('collegeList', { as: 'buyer' })
  const { articles } = screen.platform.db
  const refused = () => articles.filter(({ auditState, craftsmanId }) => auditState === 2 && craftsmanId === '1001')
  const before = refused().length
  await screen.tap('未通过')
  await screen.tap('删除')
  // An empty toast shows that the demand to disable the article first wasn't made here.
  expect([refused().length, screen.app.$toast.text.value]).toEqual([before - 1, ''])
})

it('lets a stored film be exchanged, but not taken out: the server would keep it', async () => {
  const screen = await openApp('collegeList', { as: 'buyer' })
  const { tap, text, app, settle, platform } = screen
  const article = platform.db.articles.find(({ auditState, craftsmanId }) => auditState === 2 && craftsmanId)!
  article.videos = 'nozzle.mp4'
  await app.push('createCollege', { id: article.id })
  await settle()
  await tap('确定')
  // Counts the delete buttons: none for the stored film, one for a file just chosen. Taking the
  // chosen file out brings the stored film back.
  const bins = () => document.querySelectorAll('[aria-label=删除文件]').length
  expect([text().includes('nozzle.mp4'), bins()]).toEqual([true, 0])
  await chooseFile(screen, '视频', new File(['film'], 'other.mp4'))
  expect([text().includes('other.mp4'), bins()]).toEqual([true, 1])
  await tap('删除文件')
  expect([text().includes('nozzle.mp4'), bins()]).toEqual([true, 0])
})

it.each([
  ['focusCenter', '/zrClassType/queryClassType', '经营管理'],
  ['chainNewsList', '/newstype/queryNewsType', '设备'],
] as const)('%s asks again for classes that the server has refused to name', async (list, path, name) => {
  const refusal = { path, answer: { code: 0, msg: '系统繁忙' }, times: 1 }
  expectError('系统繁忙')
  // The refusal must be in place before the page opens and first asks for the classes. With
  // `times: 1` it is used up then, and pulling down gets the real answer.
  const screen = await openApp(list, { seed: (_, { delays }) => void delays.push(refusal) })
  expect(screen.text()).toContain('系统繁忙')
  pullDown(document.querySelector('.content')!)
  await screen.settle()
  expect(screen.text()).toContain(name)
})

it('says so when the classes of a new article are refused, and reads them at the next tap', async () => {
  expectError('系统繁忙')
  const screen = await openApp('collegeList', { as: 'buyer' })
  // Without `times` the refusal holds until the list is emptied below, however often the form
  // asks.
  screen.platform.delays.push({ path: '/zrClassType/queryClassType', answer: { code: 0, msg: '系统繁忙' } })
  await screen.app.push('createCollege', { id: 0 })
  await screen.settle()
  await screen.tap('点击选择类别')
  expect(screen.app.$toast.text.value).toBe('系统繁忙')
  screen.platform.delays = []
  await screen.tap('点击选择类别')
  // The tap itself sets off the new request, so the names may appear a little later.
  await screen.until(() => screen.text().includes('经营管理'))
})
