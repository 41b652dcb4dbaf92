/*
 * Holds the rows and texts of a site while they are edited, and saves them section by section.
 * Beside content, the working copy, stands read, the state as last fetched; the difference between
 * them is what was changed here, and what others stored is merged around it. A save checks the
 * section, catches up with the server, sends the section and takes over the stored records, in
 * this order. New rows whose sending brought no answer are remembered in unsure, so that they
 * aren't stored twice.
 */
import { computed, reactive, ref } from 'vue'
import { useApp } from '@/core/app'
import { createBusy } from '@/core/busy'
import { useToast } from '@/core/presence'
import type { InputRequest } from '@/core/questions'
import { useReading } from '@/core/reading'
import { isDone, Refusal } from '@/core/reply'
import { chooseFiles } from '@/helpers/chooseFiles'
import { checkInputFile } from '@/helpers/files'
import type { StationRecord } from '@/services/calls'
import { pictureFormat } from '@/ui/pickers/outputSize'
import { batchOf } from './batch'
import { isUntouched, refusalToAdd, refusalToSave } from './checks'
import { readContent, videoAddress, type SiteContent, type SiteRow, type SiteVideo } from './content'
import { kindNames, kindOf, sections, type KindName, type Section } from './kinds'
import { mergeRows } from './merge'
import type { SitePlace } from './places'
import type { usePictureChooser } from './usePictureChooser'

const emptyRow = (): SiteRow => ({ productName: '', remarks: '', pictures: [] })

/** The sections of a site while they are being written. */
export function useSections(
  site: { companyNo: string; moduleNo: string },
  choosePicture: ReturnType<typeof usePictureChooser>,
  changedLast: { value: SitePlace },
) {
  const app = useApp()
  const toast = useToast()
  const content = ref(readContent(app, []))
  /** The same as it was read. */
  let read = readContent(app, [])
  // Gives each list without rows a blank one to write in; addTo runs only when the length is 0.
  const fillUp = () => kindNames.forEach(name => content.value.rows[name].length || addTo(name))
  const addTo = (name: KindName) => content.value.rows[name].push(emptyRow())
  fillUp()

  const unsaved = reactive(new Set<Section>())
  const saving = new Map(sections.map(section => [section, createBusy(app)]))
  /** New rows that were sent and haven't come back yet: the server may have them, with these texts. */
  const unsure: { name: KindName; row: SiteRow; texts: string }[] = []
  // JSON keeps the border between the two texts: "ab" and "c" give another string than "a" and
  // "bc".
  const textsOf = ({ productName, remarks }: Omit<SiteRow, 'id'>) => JSON.stringify([productName, remarks])

  // Each kind stands in the lists of exactly one section, so the search can't come back empty. A
  // new kind needs a place in sections too.
  const sectionOf = (name: KindName) => sections.find(({ lists }) => lists.includes(name))!
  function touch(name: KindName) {
    const section = sectionOf(name)
    // Changes are noted under the section's first list: one in trade counts as news, which is a
    // place that the site's links know.
    changedLast.value = section.lists[0]
    unsaved.add(section)
  }

  async function readRecords() {
    const answer = await app.post('/compStation/queryUsrCompanyStationList', site)
    return isDone(answer) ? answer.listData : undefined
  }

  const reading = useReading(async () => {
    const records = await readRecords()
    if (!records) return void toast('获取信息失败')
    // The records are read into two separate objects, because content is edited in place and read
    // must not change with it.
    content.value = readContent(app, records)
    read = readContent(app, records)
    fillUp()
    return true
  })

  /** Finds the numbers that the server has given to such rows. */
  function identify(now: SiteContent) {
    // Numbers already in use here are ruled out, and each one found is added below, so two new
    // rows with equal texts don't get the same number.
    const known = new Set(kindNames.flatMap(name => content.value.rows[name].map(({ id }) => id)))
    // The splice empties the list while handing over its entries. A row without a match stays
    // without a number and is sent as a new one again.
    for (const { name, row, texts } of unsure.splice(0)) {
      row.id = now.rows[name].find(({ id, ...each }) => !known.has(id) && textsOf(each) === texts)?.id
      known.add(row.id)
    }
  }

  /** Takes over what colleagues have stored meanwhile: a section is saved whole, and not at all with a deleted row. */
  async function catchUp() {
    const records = await readRecords()
    // Sending an unsure row again without knowing the records could store it twice, so everything
    // stops here. Without such rows the work goes on with what is known.
    if (!records && unsure.length) throw new Refusal()
    if (!records) return
    const { rows, texts } = content.value
    const now = readContent(app, records)
    // This must come before the merge: a row without its number would be taken for a new one and
    // put beside its stored twin.
    identify(now)
    for (const name of kindNames) {
      rows[name] = mergeRows(rows[name], read.rows[name], now.rows[name])
      // A text changed here wins, an unchanged one follows the server. If "A" was read and the
      // server now has "B", then "A" becomes "B", but an own "C" stays.
      if (texts[name] === read.texts[name]) texts[name] = now.texts[name]
    }
    // Later changes are measured against this newer state. It is read anew because rows of now are
    // part of content by this point and will be edited there.
    read = readContent(app, records)
    fillUp()
  }

  function takeOver(section: Section, records: StationRecord[]) {
    for (const held of [content.value, read]) {
      const stored = readContent(app, records)
      for (const name of section.lists) held.rows[name] = stored.rows[name]
      held.texts[section.lists[0]] = stored.texts[section.lists[0]]
    }
    unsaved.delete(section)
    unsure.length = 0
  }

  function refusalOf({ lists, text }: Section) {
    if (text && !content.value.texts[lists[0]]) return text.missing
    for (const name of lists) {
      // Blank rows after the first are left out, but the first is checked even when blank. Of a
      // blank, a filled and a blank row, the first two are checked.
      const rows = content.value.rows[name].filter((row, index) => !index || !isUntouched(row))
      const refusal = rows.map(row => refusalToSave(name, row)).find(Boolean)
      if (refusal) return refusal
    }
    return undefined
  }

  async function send(section: Section) {
    await catchUp()
    // Noted before the call, because a call that throws leaves the entries for the next catchUp,
    // which looks for the rows by these texts. A refusal clears them, and after a success takeOver
    // does.
    for (const name of section.lists)
      for (const row of content.value.rows[name])
        if (!row.id && !isUntouched(row)) unsure.push({ name, row, texts: textsOf(row) })
    const answer = await app.post('/compStation/insertCompanyStation', batchOf(site, content.value, section))
    if (!isDone(answer)) unsure.length = 0
    return answer
  }

  async function save(section: Section) {
    const refusal = refusalOf(section)
    if (refusal) return app.$toast.show(refusal)
    const answer = await send(section)
    if (!isDone(answer)) return app.$toast.show('保存失败')
    // An answer may come without records; then they are fetched, since the new rows get their
    // numbers from them.
    const records = answer.listData?.length ? answer.listData : await readRecords()
    if (records) takeOver(section, records)
    app.$toast.show('保存成功')
  }

  /** Asks for a text; a stored one may be longer than what can be typed, up to a point. */
  async function askText(question: InputRequest, lines = false, most = question.maxLength) {
    const text = await (lines ? app.textareaShowAction(question) : app.inputShowAction(question))
    // A news text of 1500 characters passes, as its limits are 200 for typing and 2000 here.
    // Callers take undefined as no change, which is also what a text beyond the limit gives.
    if (text === undefined || text.length <= most) return text
    const content = `<div style="color: var(--red)">${question.title}过长，最多${most}个字</div>`
    return void app.confirmShowAction({ content })
  }

  async function editText({ lists: [name], text }: Section) {
    const { texts } = content.value
    const answer = await askText({ title: '描述', value: texts[name], maxLength: text!.max })
    if (answer === undefined) return
    texts[name] = answer
    touch(name)
  }

  async function editField(name: KindName, row: SiteRow, at: number) {
    // Where a field sets no most, as with the name of a product, no length is refused: 20
    // characters pass, though 8 can be typed.
    const { name: field, title, lines, typed, most = Infinity } = kindOf(name).fields[at]!
    const question = { title, value: row[field], maxLength: typed, placeholder: '请输入' }
    const answer = await askText(question, lines, most)
    if (answer === undefined) return
    row[field] = answer
    touch(name)
  }

  async function addPicture(name: KindName, row: SiteRow) {
    const { pictures, ratio } = kindOf(name)
    const picture = await choosePicture({ ...pictureFormat, aspectRatio: ratio })
    if (!picture) return
    row.pictures = pictures === 'one' ? [picture] : [...row.pictures, picture]
    touch(name)
  }

  function removePicture(name: KindName, row: SiteRow, at: number) {
    row.pictures.splice(at, 1)
    touch(name)
  }

  async function addVideo(row: SiteRow) {
    const [file] = await chooseFiles('video/mp4,.mp4')
    if (!file) return
    if (!checkInputFile(file, '.mp4')?.isSuffix) return app.$toast.show('请上传mp4格式的文件')
    // The row has its video at once, with an empty name until the upload is answered; being
    // reactive, it shows the name when that is set.
    const video: SiteVideo = reactive({ name: '' })
    row.video = video
    const form = { product_video: file, filePath: '173', fileName: 'product_video' } as const
    const answer = await app.post('/usrCenter/uploadfileName', form).catch(console.error)
    if (answer && isDone(answer)) return void (video.name = answer.data)
    // During the upload the video may have been removed or replaced, and a late failure must not
    // clear its successor.
    if (row.video !== video) return
    row.video = undefined
    app.$toast.show('文件上传失败')
  }

  function removeVideo(name: KindName, row: SiteRow) {
    row.video = undefined
    touch(name)
  }

  function addRow(name: KindName) {
    const refusal = refusalToAdd(name, content.value.rows[name].at(-1)!)
    if (refusal) app.$toast.show(refusal)
    else addTo(name)
  }

  /** Without a good answer the records tell whether it is gone. */
  async function deleteRecord(stationId: string) {
    const answer = await app.post('/compStation/deleteUsrCompanyStationById', { stationId }).catch(console.error)
    if (answer && isDone(answer)) return true
    const records = await readRecords()
    // Row numbers are strings here, so the record's is converted before comparing. Without records
    // the result is undefined, which counts as not deleted.
    return records?.every(record => String(record.stationId) !== stationId)
  }

  const deleting = createBusy(app)
  async function deleteRow(name: KindName, row: SiteRow) {
    if (!(await app.confirmShowAction({ content: '<div style="color: var(--red)">确认删除!</div>' }))) return
    changedLast.value = sectionOf(name).lists[0]
    // A row that was sent without an answer has no number yet. Catching up may give it one, so the
    // id is read only afterwards and the row is deleted on the server too, not just here.
    if (unsure.length) await catchUp()
    const { id } = row
    if (id && !(await deleteRecord(id))) return app.$toast.show('删除失败')
    // Compared by number where there is one, since catching up may have put the server's object in
    // the row's place; a row without a number is found by identity.
    content.value.rows[name] = content.value.rows[name].filter(each => (id ? each.id !== id : each !== row))
    app.$toast.show(id ? '删除成功' : '已删除')
  }

  return {
    content,
    reading,
    /** The first section that has something to lose. */
    unsaved: computed(() => sections.find(section => unsaved.has(section))),
    save: (section: Section) => saving.get(section)!.attempt(() => save(section), { caption: '正在保存' }),
    editText,
    editField,
    addPicture,
    removePicture,
    addVideo,
    removeVideo,
    playVideo: (video: SiteVideo) => app.openVideoWD(videoAddress(app, video)),
    addRow,
    deleteRow: (name: KindName, row: SiteRow) => deleting.attempt(() => deleteRow(name, row), { caption: '' }),
  }
}

export type SectionsEditor = ReturnType<typeof useSections>
