/*
 * Checks five kinds of saving against the same misfortune: the platform handles the write, its
 * answer is lost, and the lookup that could tell what became of it is refused. Each row names the
 * write, the lookup and a way to begin. The first try fails on the lost answer, the second ends in
 * a Refusal after 取消, and the third goes through. Over all three, just one request without an id
 * may reach the write path.
 */
import { expect, it } from 'vitest'
import { createPublishing } from '@/circles/publish'
import { saveArticle } from '@/circles/saveArticle'
import type { Path } from '@/core/calls'
import { isDone, Refusal, type Reply } from '@/core/reply'
import { drawPrize } from '@/points/drawPrize'
import { saveResume } from '@/recruitment/saveResume'
import { useShopClasses } from '@/shop/useShopClasses'
import { openApp } from './openApp'

type Client = Awaited<ReturnType<typeof openApp>>
const entry = {}
const article = {
  companyNo: '',
  craftsmanId: '1002',
  craftsmanName: '',
  contentType: 4,
  title: '热嘴',
  authors: '陈师傅',
  classTypeId: '31',
  classTypeName: '模具设计',
  lowerTypeId: '',
  lowerTypeName: '',
  introduce: '<p>一</p>',
  input_image: new File(['x'], 'exampleLogo.png'),
} as const

// begin runs once per client and the function it returns three times, so what a row builds outside
// that function is shared by its tries.
it.each<[write: Path, look: Path, begin: (client: Client) => () => Promise<Reply>]>([
  [
    '/yUsr1015/insertData',
    '/yUsr1011/queryAdbCollege',
    ({ app }) =>
      () =>
        saveArticle(app, article, entry),
  ],
  [
    '/usrResume/insert',
    '/usrResume/queryList',
    ({ app }) =>
      () =>
        saveResume(app, '', { resumeName: '钳工' }, entry),
  ],
  [
    '/yUsr1003/publishInsert',
    '/yUsr1002/socialExt',
    ({ app }) => {
      const publish = createPublishing(app)
      const pictures: [] = []
      return () => publish('试模', pictures)
    },
  ],
  [
    '/usrGoodsType/insert',
    '/usrGoodsType/queryUsrGoodsType',
    ({ use }) => {
      const { create } = use(useShopClasses)
      return () => create('油石', [], entry, '')
    },
  ],
  [
    '/sysLuckUser/queryWheelLottery',
    '/sysLuckUserProduct/query',
    ({ app }) =>
      () =>
        drawPrize(app, '1', []),
  ],
])('sends nothing to %s again unasked as long as %s is refused', async (write, look, begin) => {
  const client = await openApp('helpCenter', { as: 'friend' })
  const { platform, losing, sentTo } = client
  const { call } = platform
  platform.call = (path, ...form) => {
    // Queued when the write reaches the platform, so the lookups that follow it are the ones
    // refused.
    if (path === write) platform.delays.push({ path: look, answer: { code: 0, msg: '系统繁忙' }, times: 2 })
    return call(path, ...form)
  }
  const save = begin(client)
  losing.push(write)
  await expect(save()).rejects.toThrow()
  losing.length = 0
  // Not awaited yet, since the save goes on only after the tap on 取消 below.
  const refused = expect(save()).rejects.toThrow(Refusal)
  await client.settle()
  await client.tap('取消')
  await refused
  expect(isDone(await save())).toBe(true)
  // What is there may be brought up to date.
  expect(sentTo(write).filter(({ id }) => !id)).toHaveLength(1)
})
