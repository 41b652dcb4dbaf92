/*
 * Runs the carousel tiles against a faked post, without a server, and reads the outcome from the
 * tiles shown and the calls made. Uploads fail in two ways here: a refusal with code 0, or a
 * thrown error, after which the pictures queried again decide whether the upload arrived.
 */
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { expectError } from '../../../tests/console'
import { mountScreen } from '../../../tests/mountScreen'
import { useCarouselTiles } from './useCarouselTiles'

type Tiles = ReturnType<typeof useCarouselTiles>

const done = (gives: object = {}) => ({ code: 1, ...gives })

/**
 * Answers given by path override the defaults, which hold three pictures; a path in neither makes
 * the call fail.
 */
async function openTiles(answers: Record<string, () => unknown>) {
  let tiles!: Tiles
  let count = 0
  const post = vi.fn(async (path: string, _form: object) =>
    ({
      '/usrMainPic/queryUsrMainPicNum': () => done({ map: { picNum: 5 } }),
      '/usrMainPic/queryUsrMainPic': () => done({ rows: ['1', '2', '3'].map(picId => ({ picId, picPath: picId })) }),
      '/y1022/deleteMainPic': () => done(),
      ...answers,
    })[path]!(),
  )
  const screen = mountScreen(() => {
    Object.assign(useApp(), { post, _const: { img_url_145: '/' } })
    const choose = async () => ({ src: `new${++count}`, file: new Blob() })
    tiles = useCarouselTiles({ companyNo: '2002', moduleNo: 'vazaduz1002' }, choose, ref('top'))
    return () => null
  })
  await screen.settle()
  // Shows a tile as its source and, if it has one, its state, such as /1 or new1 failed.
  const shown = () => tiles.tiles.value.map(({ src, state }) => src + (state ? ` ${state}` : ''))
  return { ...screen, post, tiles, shown }
}

it('keeps the stored picture when its replacement is refused, and can still delete it', async () => {
  const { tiles, shown, app, post } = await openTiles({ '/y1022/insertUsrMainPic': () => ({ code: 0 }) })
  await tiles.replace(tiles.tiles.value[1]!)
  expect([shown(), app.$toast.text.value]).toEqual([['/1', '/2', '/3'], '图片上传失败'])
  await tiles.remove(tiles.tiles.value[1]!)
  expect([shown(), post.mock.lastCall]).toEqual([
    ['/1', '/3'],
    ['/y1022/deleteMainPic', { picId: '2' }],
  ])
})

it('marks a new picture whose upload got lost, and lets it go', async () => {
  expectError('lost')
  const { tiles, shown, post } = await openTiles({
    '/y1022/insertUsrMainPic': () => {
      throw new Error('lost')
    },
  })
  await tiles.add()
  expect(shown()).toEqual(['/1', '/2', '/3', 'new1 failed'])
  // The failed picture was never stored, so removing it may not send a request.
  const before = post.mock.calls.length
  await tiles.remove(tiles.tiles.value[3]!)
  expect([shown(), post.mock.calls.length]).toEqual([['/1', '/2', '/3'], before])
})

it('keeps a new picture that arrived though its answer got lost', async () => {
  expectError('lost')
  const pictures = ['1', '2', '3']
  const { tiles, shown } = await openTiles({
    '/usrMainPic/queryUsrMainPic': () => done({ rows: pictures.map(picId => ({ picId, picPath: picId })) }),
    '/y1022/insertUsrMainPic': () => {
      // The picture is stored before the error, so the next query lists a fourth; its number goes
      // to the new tile, which keeps its own source.
      pictures.push('4')
      throw new Error('lost')
    },
  })
  await tiles.add()
  expect([shown().at(-1), tiles.tiles.value.at(-1)!.picId]).toEqual(['new1', '4'])
})

it('takes a replacement that arrived though its answer got lost', async () => {
  expectError('lost')
  const pictures = ['1', '2', '3'].map(picId => ({ picId, picPath: picId }))
  const { tiles, shown } = await openTiles({
    '/usrMainPic/queryUsrMainPic': () => done({ rows: structuredClone(pictures) }),
    '/y1022/insertUsrMainPic': () => {
      pictures[1]!.picPath = 'other'
      throw new Error('lost')
    },
  })
  await tiles.replace(tiles.tiles.value[1]!)
  expect(shown()).toEqual(['/1', 'new1', '/3'])
})

it('takes away the pictures that were meant, however fast, and each once', async () => {
  const { tiles, shown, post } = await openTiles({})
  const [first, second] = tiles.tiles.value
  await Promise.all([tiles.remove(first!), tiles.remove(first!), tiles.remove(second!)])
  // Two reads at opening and one delete each for the first two pictures make four; the repeated
  // call adds none.
  expect([shown(), post.mock.calls.length]).toEqual([['/3'], 4])
})
