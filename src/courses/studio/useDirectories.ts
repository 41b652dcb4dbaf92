/*
 * Fits the calls for lesson directories and their chapters to the shape of a NameBook, with a
 * price on each directory. Directories and chapters have separate server calls, so renaming and
 * deleting first work out which of the two a name is. One call serves to create a directory,
 * rename it and set its price, depending on the fields sent.
 */
import { useApp } from '@/core/app'
import { isDone, rowsIn, sure, type Reply } from '@/core/reply'
import type { NameBook, TopName } from '@/shop/names/book'
import { createChanging, createOnce } from '@/shop/names/once'
import { directoryWords } from '@/shop/names/words'
import type { Directory } from './studioCalls'

/**
 * The price is brought to one spelling: "12.50" becomes "12.5" and a missing one "0". The list of
 * chapters is present even when empty, which delete relies on.
 */
const topOf = ({ seriesId, seriesName, price, zrClassChapterList }: Directory): TopName => ({
  id: seriesId,
  name: seriesName,
  price: String(Number(price ?? 0)),
  below: zrClassChapterList?.map(({ id, chapterName }) => ({ id, name: chapterName })) ?? [],
})

/** The directories that a teacher gathers lessons in, with their chapters. */
export function useDirectories(): NameBook {
  const app = useApp()
  const owner = app.me.owner('companyNo', 'craftsmanId')

  const changing = createChanging(app, 'coursesDirectoryListUpdate')
  /** Lessons are listed with the names of their directory and chapter. */
  const renaming = createChanging(app, 'coursesDirectoryListUpdate', 'coursesManagementListUpdate')

  const requests: Pick<NameBook, 'list' | 'read' | 'rename'> = {
    list: async () => rowsIn(await app.post('/zrClassSeries/queryMsgForPageApp', owner)).map(topOf),
    async read() {
      const { SeriesId: seriesId } = app.handed('coursesDirectoryDetail')
      const answer = await app.post('/zrClassSeries/selectDetails', { seriesId })
      // The server's message is shown here, before the answer goes on to sure.
      if (!isDone(answer)) app.$toast.show(answer.msg)
      // The number that was handed over is put last, so it holds whatever the answer carries.
      return topOf({ ...sure(answer).data, seriesId })
    },
    // A name with the id of its top is the directory itself; any other is a chapter and needs the
    // directory's number beside its own.
    rename: ({ id }, name, top) =>
      renaming<Reply>(
        id === top.id
          ? app.post('/zrClassSeries/insertZrClassSeriesApp', { ...owner, seriesId: id, seriesName: name })
          : app.post('/zrClassChapter/saveZrClassChapterApp', {
              seriesId: top.id,
              id,
              chapterName: name,
            }),
      ),
  }

  return {
    words: directoryWords,
    longest: 16,
    mostAtOnce: Infinity,
    needsFirst: true,
    isFolded: true,
    isKept: true,
    ...requests,
    setPrice: ({ id }, price) =>
      app.makeSure({
        name: `directory ${id} for ${price}`,
        // Compared as text against the spelling that topOf gives, so a stored "12.50" matches
        // "12.5".
        isSo: async () => (await requests.list()).some(top => top.id === id && top.price === price),
        send: () => changing(app.post('/zrClassSeries/insertZrClassSeriesApp', { ...owner, seriesId: id, price })),
      }),
    ...createOnce(app, {
      kind: 'directory',
      ...requests,
      insert(seriesName, below, price) {
        // A name marked as first also carries sId 0; for the others the spread adds nothing. Two
        // names A (first) and B give [{"sId":0,"chapterName":"A"},{"chapterName":"B"}].
        const chapterList = JSON.stringify(
          below.map(({ name, isFirst }) => ({ ...(isFirst && { sId: 0 }), chapterName: name })),
        )
        const form = { ...owner, price: price || 0, seriesName, chapterList }
        return changing(app.post('/zrClassSeries/insertZrClassSeriesApp', form))
      },
      async insertBelow(top, chapterName) {
        // Without an id the call adds a chapter, where rename passes one to change it.
        const form = { seriesId: top.id, chapterName }
        const answer = await changing(app.post('/zrClassChapter/saveZrClassChapterApp', form))
        return isDone(answer) ? { code: 1, id: answer.data.id } : { code: answer.code, msg: answer.msg }
      },
      delete(name) {
        // Only directories carry a list below, so its presence, even when empty, picks the call.
        const path =
          'below' in name ? '/zrClassSeries/deleteZrClassSeriesApp' : '/zrClassChapter/deleteZrClassChapterApp'
        return changing(app.post(path, { id: name.id }))
      },
    }),
    openNew: () => app.push('coursesDirectoryCreate'),
    openDetail: ({ id, name }) => app.open('coursesDirectoryDetail', { SeriesId: id, Name: name }),
  }
}
