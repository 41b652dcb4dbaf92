/*
 * Works the site editor in a running app and compares the messages, the requests and the records
 * in the database. openEditor wraps the app with helpers that find a section by the start of its
 * title and settle after a click. The main concern is saving once: answers get lost, refused or
 * replaced on their way, and the records then have to show neither a second copy of a row nor a
 * colleague's work undone. The last test calls batchOf directly, without an app.
 */
import { expect, it } from 'vitest'
import { chooseFile } from '../../../tests/chooseFile'
import { expectError } from '../../../tests/console'
import { openApp, type OpenOptions } from '../../../tests/openApp'
import { batchOf } from './batch'
import type { SiteContent, SiteRow } from './content'
import { kindNames, sections } from './kinds'

async function openEditor(options: OpenOptions = {}) {
  const screen = await openApp('editInfo', { as: 'companyTwo', ...options })
  const { app, platform, settle } = screen
  const section = (title: string) =>
    [...document.querySelectorAll('.section-editor')].find(each =>
      each.querySelector('span')!.textContent.startsWith(title),
    )!

  return {
    ...screen,
    said: () => app.$toast.text.value,
    // Gives the live records, not copies; one test edits them in place to play a colleague.
    stored: (type: number) =>
      platform.db.stations.filter(each => each.companyNo === app.me.companyNo && each.stationType === type),
    /** Writes a text into the last field of that name. */
    async write(title: string, label: string, value: string) {
      const rows = [...section(title).querySelectorAll<HTMLElement>('.row')]
      // The last match is in the newest row, so a text written right after addRow goes there.
      rows
        .findLast(row => row.querySelector('.label')!.textContent === label)!
        .querySelector('button')!
        .click()
      await settle()
      const box = app.textareaBox.isOpen ? app.textareaBox : app.inputBox
      box.text = value
      box.confirm()
      await settle()
    },
    async leave() {
      document.querySelector<HTMLElement>('.site-head .title-action')!.click()
      await settle()
    },
    async addRow(title: string) {
      ;[...section(title).querySelectorAll<HTMLElement>('.more')].at(-1)!.click()
      await settle()
    },
  }
}

it('saves a section alone, and leaves out only rows that nobody has touched', async () => {
  const { tap, write, addRow, stored, said, sentTo } = await openEditor()
  await addRow('新闻动态')
  await tap('保存新闻动态')
  expect([said(), stored(9).length]).toEqual(['保存成功', 4])

  await addRow('新闻动态')
  // With one field filled the row is begun and no longer left out, so its missing content is
  // refused.
  await write('新闻动态', '行业新闻', '钢价')
  await tap('保存新闻动态')
  expect([said(), stored(9).length]).toEqual(['请输入新闻内容', 4])
  await write('新闻动态', '新闻内容', '又跌了')
  await tap('保存新闻动态')
  expect(stored(9).at(-1)).toMatchObject({ productName: '钢价', remarks: '又跌了' })
  expect(sentTo('/compStation/insertCompanyStation')).toHaveLength(2)
})

it('stores new rows once, whatever is tapped twice and whichever answers are lost', async () => {
  const { tap, write, stored, platform, settle, said } = await openEditor({
    as: 'companyNew',
    // Takes away the company's records, so that the first save has to insert. void drops the
    // assignment's value.
    seed: db => void (db.stations = db.stations.filter(({ companyNo }) => companyNo !== '2004')),
  })
  await tap('保存关于我们')
  expect(said()).toBe('请输入公司介绍')
  await write('关于我们', '公司介绍', '我们做模具')

  // The server stores it, but its answer gets lost.
  const { call } = platform
  platform.call = async (path, ...rest) => {
    // The real call runs first, so the record exists although the screen gets a 502.
    const answer = await call(path, ...rest)
    return path === '/compStation/insertCompanyStation' ? { status: 502, body: '' } : answer
  }
  await tap('保存关于我们')
  expect(stored(10)).toHaveLength(1)
  platform.call = call
  await write('关于我们', '公司介绍', '我们做精密模具')
  const save = [...document.querySelectorAll('button')].find(each => each.textContent.includes('保存关于我们'))!
  // The second click comes before the first save has had time to finish; neither may insert a
  // second record.
  save.click()
  save.click()
  await settle()
  expect(stored(10).map(({ remarks }) => remarks)).toEqual(['我们做精密模具'])
})

it('stores a new row once, though the server refuses to tell whether it has that', async () => {
  const { tap, write, stored, platform, losing } = await openEditor({
    as: 'companyNew',
    seed: db => void (db.stations = db.stations.filter(({ companyNo }) => companyNo !== '2004')),
  })
  await write('关于我们', '公司介绍', '我们做模具')
  expectError('Failed to fetch')
  losing.push('/compStation/insertCompanyStation')
  await tap('保存关于我们')
  losing.length = 0
  expectError('The server refused')
  // The query fails once. A save that can't learn whether its row exists must not insert it; the
  // next tap, with the records at hand, finds it.
  platform.delays.push({ path: '/compStation/queryUsrCompanyStationList', answer: { code: 0 }, times: 1 })
  await tap('保存关于我们')
  await tap('保存关于我们')
  expect(stored(10)).toHaveLength(1)
})

it('stores a new row once, though the answer names none and the records get lost', async () => {
  const { tap, write, stored, platform } = await openEditor({
    as: 'companyNew',
    seed: db => void (db.stations = db.stations.filter(({ companyNo }) => companyNo !== '2004')),
  })
  await write('关于我们', '公司介绍', '我们做模具')
  const { call } = platform
  platform.call = async (path, ...rest) => {
    const answer = await call(path, ...rest)
    if (path !== '/compStation/insertCompanyStation') return answer
    // Queued only after the insert, so that it hits the reading that follows and not an earlier
    // one.
    platform.delays.push({ path: '/compStation/queryUsrCompanyStationList', status: 500, times: 1 })
    // Success without an id leaves the row new on the screen; the second tap then has to find it
    // in the records.
    return { status: 200, body: { code: 1 } }
  }
  await tap('保存关于我们')
  await tap('保存关于我们')
  expect(stored(10)).toHaveLength(1)
})

it('keeps what a colleague has stored since the editor was opened', async () => {
  const { tap, write, addRow, stored, said, platform } = await openEditor()
  const { db } = platform
  const titles = () => stored(9).map(({ productName }) => productName)
  const [first, second] = titles()
  db.stations = db.stations.filter(({ productName }) => productName !== second)
  // With the second record gone, index 1 is the former third. The editor was filled before and
  // knows of neither change.
  Object.assign(stored(9)[1]!, { productName: '同事改过的' })
  await write('新闻动态', '行业新闻', '钢价')
  await tap('保存新闻动态')
  // Of four records three are left: the deleted one isn't brought back, and the changed one isn't
  // overwritten by the older text on the screen.
  expect([said(), ...titles()]).toEqual(['保存成功', first, '同事改过的', '钢价'])

  // A new row that got lost on its way isn't taken for one of his.
  await addRow('新闻动态')
  await write('新闻动态', '行业新闻', '油价')
  await write('新闻动态', '新闻内容', '又跌了')
  // This time nothing is stored. The colleague's record is then the new one in the list, and
  // taking it for the lost row would write over it.
  platform.delays.push({ path: '/compStation/insertCompanyStation', status: 500, times: 1 })
  await tap('保存新闻动态')
  db.stations.push({ ...stored(9)[0]!, stationId: '999999', productName: '同事新加的' })
  await tap('保存新闻动态')
  expect(titles().slice(3)).toEqual(['同事新加的', '油价'])
})

it('lets nobody write before the sections have been read', async () => {
  const { tap, said, sentTo, text, settle, app } = await openEditor({
    // Only the first reading fails; the tap on save then sends nothing, and a later reading fills
    // the sections.
    seed: (_, { delays }) => delays.push({ path: '/compStation/queryUsrCompanyStationList', status: 500, times: 1 }),
  })
  await tap('保存关于我们')
  expect([said(), sentTo('/compStation/insertCompanyStation').length]).toEqual(['获取信息失败', 0])
  await settle()
  expect(text()).toContain('恒拓精密在深圳光明')
  await tap('保存关于我们')
  expect(said()).toBe('保存成功')
  expect(app.inputBox.isOpen).toBe(false)
})

it('takes long stored texts up to their second limit', async () => {
  const { write, text, app, tap } = await openEditor()
  await write('公司介绍', '图片描述', '长'.repeat(100))
  expect(text()).toContain('长'.repeat(100))
  // One character over: 100 were taken, 101 are refused and the field keeps its former text.
  await write('公司介绍', '图片描述', '超'.repeat(101))
  expect(app.confirmBox.request!.content).toContain('图片描述过长，最多100个字')
  await tap('确定')
  expect(text()).not.toContain('超超')
})

it('deletes rows after a question, and adds none below an unfinished one', async () => {
  const { tap, addRow, stored, said, platform } = await openEditor()
  await tap('删除')
  await tap('确定')
  expect([said(), stored(9).length]).toEqual(['删除成功', 3])

  // Where the answer got lost, the records tell.
  const { call } = platform
  platform.call = async (path, ...rest) => {
    // Deletes first and then hides the success, so 删除成功 has to come from reading the records
    // again.
    const answer = await call(path, ...rest)
    return path === '/compStation/deleteUsrCompanyStationById' ? { status: 502, body: '' } : answer
  }
  await tap('删除')
  await tap('确定')
  expect([said(), stored(9).length]).toEqual(['删除成功', 2])
  await addRow('产品展示')
  // The row just added is still empty, and its first gap, the name, stops a second one.
  await addRow('产品展示')
  expect(said()).toBe('产品名称未填写，无法添加')
})

it('warns of what is unsaved, and leads on only once every part has something', async () => {
  const { tap, write, leave, text, route, router, app, phone, settle } = await openEditor()
  await write('客户案例', '客户行业', '玩具')
  // Three ways out, the button in the head, the phone's back key and the router, have to ask the
  // same question.
  for (const goBack of [leave, phone.pressBack, () => router.back()]) {
    await goBack()
    await settle()
    expect(text()).toContain('客户案例数据未保存')
    await tap('取消')
    expect(route()).toBe('editInfo')
  }
  await tap('保存客户案例（客户应用案例）')
  phone.pressBack()
  await settle()
  expect([route(), app.storage.get('accountReadyStatus')]).toEqual(['eIndexTwo', '1'])

  const begun = await openEditor({ as: 'companyNew' })
  // The button in the head insists on content in each part, while the phone's back key below
  // leaves for selectIdentifier.
  await begun.leave()
  expect([begun.route(), begun.said(), begun.app.storage.get('accountReadyStatus')]).toEqual([
    'editInfo',
    '信息未填写完成，每部分至少有一条内容',
    '0',
  ])
  begun.phone.pressBack()
  await begun.settle()
  expect(begun.route()).toBe('selectIdentifier')
})

it('takes a video out that is still on its way', async () => {
  const screen = await openEditor({ as: 'companyNew' })
  const mark = () => document.querySelector<HTMLElement>('[aria-label="删除视频"]')
  // The delay keeps the upload under way until the mark is tapped; for the same reason the arrival
  // is awaited only after that.
  screen.platform.delays.push({ path: '/usrCenter/uploadfileName', ms: 100 })
  const arrival = chooseFile(screen, '添加视频', new File(['film'], 'press.MP4'))
  await screen.until(mark)
  mark()!.click()
  await arrival
  expect(screen.sentTo('/usrCenter/uploadfileName')).toHaveLength(1)
  // The late answer may not put the video back: the place to add one is free again.
  expect(document.querySelector('[aria-label="添加视频"]')).not.toBeNull()
})

it('previews what is unsaved, and says what is missing', async () => {
  const { tap, write, text, phone, settle, route } = await openEditor({ as: 'companyNew' })
  await write('新闻动态', '公司新闻', '开业')
  await tap('预览')
  const preview = () => document.querySelector('.preview')?.textContent
  for (const part of ['开业', '未填写内容', '未选择图片', '选择我们的1个理由']) expect(preview()).toContain(part)
  // Closes the preview alone; the editor stays beneath it.
  phone.pressBack()
  await settle()
  expect([preview(), route()]).toEqual([undefined, 'editInfo'])
  await tap('预览')
  await tap('关于我们')
  expect(preview()).toBeUndefined()
  expect(text()).toContain('添加轮播图')
})

it('sends new pictures under the number of their row on the screen', () => {
  const row = (fields: Partial<SiteRow>): SiteRow => ({ productName: '', remarks: '', pictures: [], ...fields })
  const file = new Blob(['x'])
  const content: SiteContent = {
    texts: Object.fromEntries(kindNames.map(name => [name, ''])) as SiteContent['texts'],
    rows: {
      ...(Object.fromEntries(kindNames.map(name => [name, []])) as unknown as SiteContent['rows']),
      products: [
        row({
          id: '7',
          remarks: '齿轮',
          pictures: [
            { src: '', name: 'a.png' },
            { src: '', file },
          ],
        }),
        row({}),
        row({
          remarks: '镶件',
          pictures: [
            { src: '', file },
            { src: '', file },
          ],
        }),
      ],
    },
  }
  const form = batchOf({ companyNo: '2002', moduleNo: 'vazaduz1002' }, content, sections[1]!)
  // The middle row is untouched and sends nothing, yet the third keeps index 2 and so fileName2.
  expect(Object.keys(form).sort()).toEqual(['fileName0', 'fileName2', 'jsonData'])
  expect(form.fileName2!.map(({ name }) => name)).toEqual(['tmep0.png', 'tmep1.png'])
  const common = { productVideo: '', companyId: '2002', subtitle: 'null', moduleNo: 'vazaduz1002', stationType: '1' }
  // updateImage names just the stored pictures; new ones are reached through the key in fileName
  // instead.
  expect(JSON.parse(form.jsonData)).toEqual([
    { updateImage: 'a.png', fileName: 'fileName0', stationId: '7', productName: '', remarks: '齿轮', ...common },
    { updateImage: '', fileName: 'fileName2', stationId: 'null', productName: '', remarks: '镶件', ...common },
  ])
})
