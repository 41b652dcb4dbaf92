/*
 * Keeps the carousel pictures in step with the server: the reading fills the list and the
 * permitted number, and add, replace and remove then change one tile and send that change. A tile
 * shows its new picture before the server has it; picId tells whether it is stored, and state what
 * is under way. When an answer is bad or lost, the pictures are read again to learn what really
 * happened.
 */
import { reactive, ref } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { pictureFormat } from '@/ui/pickers/outputSize'
import type { SitePlace } from './places'
import type { usePictureChooser } from './usePictureChooser'

interface CarouselTile {
  /** Missing while the server doesn't have it. */
  picId?: string
  /** Its name there. */
  picPath?: string
  /**
   * Either the server's folder plus picPath, or the local address of a picture that was just
   * chosen.
   */
  src: string
  state?: 'loading' | 'failed' | 'leaving'
}

const wide = { ...pictureFormat, aspectRatio: 2 }

/** The pictures at the head of a site; each goes to the server at once. */
export function useCarouselTiles(
  site: { companyNo: string; moduleNo: string },
  choosePicture: ReturnType<typeof usePictureChooser>,
  changedLast: { value: SitePlace },
) {
  const app = useApp()
  const toast = useToast()
  const tiles = ref<CarouselTile[]>([])
  const most = ref(0)

  async function readPictures() {
    const answer = await app.post('/usrMainPic/queryUsrMainPic', site)
    return isDone(answer) ? answer.rows : undefined
  }

  const reading = useReading(async () => {
    const [number, pictures] = await Promise.all([app.post('/usrMainPic/queryUsrMainPicNum', site), readPictures()])
    // Both answers are needed: without the number, add would have no limit to compare with.
    if (!isDone(number) || !pictures) return void toast('获取信息失败')
    most.value = Number(number.map.picNum)
    tiles.value = pictures.map(({ picId, picPath }) => ({ picId, picPath, src: app._const.img_url_145 + picPath }))
    return true
  })

  const drop = (tile: CarouselTile) => (tiles.value = tiles.value.filter(each => each !== tile))

  /** A picture whose answer got lost may have arrived all the same. */
  async function findArrived({ picId, picPath }: CarouselTile) {
    // A new picture can only be recognised as the one that no tile knows: with 5 known here and 5
    // and 8 on the server, it is 8. If two new ones are loading, 8 could belong to either, so
    // nothing is looked up and the upload counts as failed.
    const isOnlyNew = tiles.value.filter(tile => tile.state === 'loading' && !tile.picId).length === 1
    const pictures = picId || isOnlyNew ? await readPictures().catch(console.error) : undefined
    // A replaced picture is looked for under its old picId, so only a changed picPath proves that
    // the new file got there.
    return picId
      ? pictures?.find(picture => picture.picId === picId && picture.picPath !== picPath)
      : pictures?.find(picture => tiles.value.every(tile => tile.picId !== picture.picId))
  }

  /** What couldn't be sent leaves the stored picture where it was. */
  async function upload(tile: CarouselTile, picture: { src: string; file: Blob }) {
    // Kept aside for the way back, since the tile shows the new picture before it is stored.
    const { src } = tile
    Object.assign(tile, { src: picture.src, state: 'loading' })
    const file = new File([picture.file], 'temp0.png', { type: 'image/png' })
    const answer = await app.post('/y1022/insertUsrMainPic', { ...site, file, picId: tile.picId }).catch(console.error)
    const stored = answer && isDone(answer) ? answer.data : await findArrived(tile)
    if (stored) return void Object.assign(tile, { picId: stored.picId, picPath: stored.picPath, state: undefined })
    app.$toast.show('图片上传失败')
    Object.assign(tile, tile.picId ? { src, state: undefined } : { state: 'failed' })
  }

  async function add() {
    // Failed tiles count towards the limit as well, because they are still in the list.
    if (tiles.value.length >= most.value) return app.$toast.show(`最多添加${most.value}张轮播图`)
    const picture = await choosePicture(wide)
    if (!picture) return
    // Made reactive before the push, so that the screen notices what upload later changes on this
    // same object.
    const tile: CarouselTile = reactive({ src: picture.src })
    tiles.value.push(tile)
    changedLast.value = 'top'
    await upload(tile, picture)
  }

  async function replace(tile: CarouselTile) {
    // A new tile that is still loading has no picId yet that a second upload could name.
    if (tile.state === 'loading') return app.$toast.show('图片正在上传')
    const picture = await choosePicture(wide)
    if (!picture) return
    changedLast.value = 'top'
    await upload(tile, picture)
  }

  async function remove(tile: CarouselTile) {
    if (tile.state === 'leaving') return
    changedLast.value = 'top'
    if (!tile.picId) return drop(tile)
    tile.state = 'leaving'
    const answer = await app.post('/y1022/deleteMainPic', { picId: tile.picId }).catch(console.error)
    // After a good answer the list is empty, and every holds for an empty list, so the tile goes.
    // Otherwise it goes only if a fresh reading lacks its picId; if that fails too, left is
    // undefined and the tile stays.
    const left = answer && isDone(answer) ? [] : await readPictures().catch(console.error)
    if (left?.every(({ picId }) => picId !== tile.picId)) return drop(tile)
    tile.state = undefined
    app.$toast.show('删除失败')
  }

  return { tiles, most, reading, add, replace, remove }
}
