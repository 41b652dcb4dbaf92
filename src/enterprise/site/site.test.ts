/*
 * Drives a company's site through the whole app and checks it by the visible text, the route and
 * the calls that were sent. The first two tests open eIndexTwo, once with good answers and once
 * with failing ones; the last opens eIndexThree, whose content is an iframe. Failing answers are
 * queued before the screen opens, each for one time, so that a retry gets through.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../../tests/openApp'

it('shows a company its site, and leads from there to other screens', async () => {
  const { text, tap, route, sentTo, app, phone, settle } = await openApp('eIndexTwo', { as: 'companyTwo' })
  for (const part of [
    '从图纸到量产',
    '选择我们的4个理由',
    '04',
    '试模验证',
    '3C电子',
    '第三台五轴',
    '电话：0755-23306812',
  ])
    expect(text()).toContain(part)

  expect(text()).not.toContain('车灯模仁能整体加工')
  await tap('第三台五轴加工中心投产')
  expect(text()).toContain('车灯模仁能整体加工')

  // A small picture takes the place of the case shown, which goes to the end.
  const small = () => [...document.querySelectorAll<HTMLElement>('.cases > div .photo')]
  small()[0]!.click()
  await settle()
  expect(text()).toContain('空调面板双色模')
  // The list is queried again, because the case shown before now has its picture at the end; a
  // click there brings it back.
  small().at(-1)!.click()
  await settle()
  expect(text()).toContain('中框模具一次试模合格')

  await tap('菜单')
  phone.pressBack()
  await settle()
  // Back closes only the menu: its entry is gone, while the route is still the same.
  expect([text().includes('编辑官网'), route()]).toEqual([false, 'eIndexTwo'])
  await tap('菜单')
  await tap('分享主页')
  expect(app.shareSheet.request!.content.link).toContain(
    'pageType=eFriendIndexTwo&sourceId=2002&userType=1&invitationCode=2002&sourceType=vazaduz1002&',
  )
  app.shareSheet.close()
  await tap('菜单')
  await tap('编辑官网')
  expect(route()).toBe('editInfo')
  // The menu was opened three times by now, yet this call went out once.
  expect(sentTo('/sysFunctionModule/queryByChain')).toHaveLength(1)
})

it('shows texts as they are written, and says what could not be read', async () => {
  const { text, tap, app } = await openApp('eIndexTwo', {
    as: 'companyTwo',
    seed(db, { delays }) {
      db.stations.find(({ stationType }) => stationType === 3)!.remarks = '<img src=x onerror=alert(1)>\n第二行'
      delays.push(
        { path: '/compStation/queryUsrCompanyStationList', answer: { code: 0 }, times: 1 },
        { path: '/sysFunctionModule/queryByChain', status: 500, times: 1 },
      )
    },
  })
  expect(text()).not.toContain('选择我们的')
  // The menu is the only way out.
  await tap('菜单')
  expect(app.$toast.text.value).toBe('正在加载')
  await tap('获取数据失败，点击重试')
  // The tag is found in the text only if it was rendered as characters; as markup it would have
  // become an element.
  expect(text()).toContain('<img src=x onerror=alert(1)>')
  await tap('菜单')
  expect(text()).toContain('我的企业')
})

it('frames the album of the third template under its menu, and says that it is on its way', async () => {
  // A capturing listener on the document gets the event before the iframe does and stops it there,
  // so a load that comes by itself can't end the waiting early.
  const late = (load: Event) => load.stopPropagation()
  document.addEventListener('load', late, true)
  const { tap, route, settle } = await openApp('eIndexThree', { as: 'companyThree' })
  const isWaiting = () => !!document.querySelector('main [aria-label="正在加载"]')
  expect(isWaiting()).toBe(true)
  document.removeEventListener('load', late, true)
  document.querySelector('iframe')!.dispatchEvent(new Event('load'))
  await settle()
  expect(isWaiting()).toBe(false)
  await tap('菜单')
  await tap('我的企业')
  expect(route()).toBe('my')
})
