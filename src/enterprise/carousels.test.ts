/*
 * Drives the carousel screens of companies and persons through the whole app against a test
 * platform. The steps of a test build on each other: what is hidden or deleted in one decides what
 * the next finds. Results are read from the page, the route and the platform's stored pictures.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'

it.each([
  ['eImgList', 'company', 'eCreateImg'],
  ['pImgList', 'buyer', 'pCreateImg'],
] as const)('hides, edits and deletes pictures of %s', async (list, as, editor) => {
  const { app, tap, text, route, settle, platform, phone } = await openApp('userCenter', { as })
  await app.push(list, { update: 0 })
  await settle()
  const titles = () => [...document.querySelectorAll('footer .tag')].map(each => each.textContent)
  // The linked picture stands first, and can only be hidden.
  expect(titles()).toEqual(['已公开', '已公开', '已禁用'])
  expect(document.querySelectorAll('article')[0]!.textContent).not.toContain('编辑')

  // The buttons are looked up anew on each tap, because rows change their buttons and positions as
  // pictures are hidden or deleted.
  const rowTap = async (at: number, name: string) => {
    const buttons = [...document.querySelectorAll('article')[at]!.querySelectorAll('button')]
    buttons.find(each => each.textContent.trim() === name)!.click()
    await settle()
  }
  // A public picture can't be deleted: the first try brings a hint, and deletion works once it has
  // been disabled.
  await rowTap(1, '删除')
  expect(text()).toContain('请先禁用再进行删除！')
  app.hintBox.confirm()
  await settle()
  await rowTap(1, '禁用')
  expect(titles()).toEqual(['已公开', '已禁用', '已禁用'])
  await rowTap(1, '删除')
  app.alertBox.confirm()
  await settle()
  expect(titles()).toEqual(['已公开', '已禁用'])

  await rowTap(1, '编辑')
  expect(route()).toBe(editor)
  await tap('保存')
  expect(route()).toBe(list)
  // Saving an edit has changed the picture in place; a new one would make three.
  expect(platform.db.mainPictures.filter(({ owner }) => owner === app.me.ownNo)).toHaveLength(2)

  // Saving without a chosen picture is refused and stays in the editor, so two steps back are
  // needed to reach the user centre.
  await tap('添加')
  await tap('保存')
  expect(text()).toContain('请选择要上传的图片')
  app.hintBox.confirm()
  await settle()
  phone.pressBack()
  await settle()
  phone.pressBack()
  await settle()
  expect(route()).toBe('userCenter')
})

it('stores a new picture once, though two answers get lost', async () => {
  const [store, list] = ['/y1022/insertUsrMainPic', '/usrMainPic/queryUsrMainPic'] as const
  const screen = await openApp('userCenter', { as: 'buyer' })
  await screen.app.push('pCreateImg', { id: 0 })
  await screen.settle()
  await givePicture(screen, '点击此处上传图片')
  const pictures = screen.platform.db.mainPictures
  // The array is the platform's own, so its length can be compared again after the saves.
  const before = pictures.length
  // It may be one too many.
  screen.platform.delays.push({ path: '/usrMainPic/queryUsrMainPicNum', answer: { code: 0 }, times: 1 })
  // The first save stops at the failed question for the number of pictures, and nothing is sent to
  // be stored.
  await screen.tap('保存')
  expect(screen.sentTo(store)).toEqual([])
  // Now the answer to the storing is lost and reading the list is disturbed as well, so the screen
  // can't tell yet whether the picture was stored.
  screen.losing.push(store)
  screen.platform.delays.push({ path: list, times: 1 }, { path: list, status: 500, times: 1 })
  await screen.tap('保存')
  expect(screen.text()).toContain('保存失败')
  screen.losing.length = 0
  // The last save must end with exactly one picture more, not two.
  await screen.tap('保存')
  expect([screen.route(), pictures.length]).toEqual(['pImgList', before + 1])
})

// Going back with a chosen but unsaved picture brings up the warning about unsubmitted content.
it('asks before a picture is left that was chosen', async () => {
  const screen = await openApp('eImgList', { as: 'company' })
  await screen.app.push('eCreateImg', { id: 0 })
  await screen.settle()
  await givePicture(screen, '点击此处上传图片')
  await screen.tap('返回')
  expect(screen.text()).toContain('填写的内容尚未提交')
})
