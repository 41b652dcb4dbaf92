import { computed, proxyRefs, ref, shallowReactive, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { downloadFailure } from '@/helpers/files'
import type { Download } from '@/phone/phone'
import { keptLesson, readKept, type KeptLesson, type LessonCopy } from './copies'

export type RunningState = 'starting' | 'running' | 'pausing' | 'paused'

/** A lesson on its way to the phone. */
export interface RunningLesson extends KeptLesson {
  state: RunningState
  percent: number
  /** Gone once it has failed: a tap begins anew. */
  task?: Download
}

/** Finished lessons of one directory. */
export interface KeptFolder {
  id: string
  /** Empty for a single lesson. */
  seriesId: string
  lessons: KeptLesson[]
}

const table = 'user_download'
const isMeant = 'serverFileId = ? AND userId = ?'
const wordsOf = (error: unknown) => JSON.stringify({ message: String(error) })

/** Lessons that are kept on the phone. They come in as long as the client runs, whatever is shown. */
export function useDownloads() {
  const app = useApp()
  const { phone, settings } = app
  const { saveUrl: folder } = settings.tableList[1]
  const running = shallowRef<RunningLesson[]>([])
  const kept = shallowRef<KeptLesson[]>([])
  const isReady = ref(false)

  /** Begins from the first byte. An event counts only for the row that still holds its task. */
  async function fetchFile(row: RunningLesson) {
    Object.assign(row, { state: 'starting', percent: 0 })
    const isCurrent = () => row.task === task
    const task = phone.downloads.start(row.link, folder + row.file, {
      onChange(state) {
        if (isCurrent()) row.state = state
      },
      onProgress(received, total) {
        if (isCurrent()) row.percent = Math.floor((received / total) * 100)
      },
    })
    row.task = task
    const status = await task.ended
    if (!isCurrent()) return
    row.task = undefined
    if (status === 200) return finish(row)
    row.state = 'paused'
    app.$toast.show(`下载失败:${downloadFailure(status)}`)
  }

  function add(lesson: KeptLesson) {
    const row = shallowReactive<RunningLesson>({ ...lesson, state: 'starting', percent: 0 })
    running.value = [row, ...running.value]
    void fetchFile(row)
  }

  /** Kept documents are read without a network, too. */
  async function fetchReader(lessons: KeptLesson[]) {
    if (!lessons.some(({ suffix }) => suffix.toLowerCase() === '.pdf')) return
    const { keepReader } = await import('./pdfReader')
    await keepReader()
  }

  async function finish(row: RunningLesson) {
    fetchReader([row]).catch(console.error)
    running.value = running.value.filter(other => other !== row)
    // Beside the others of its directory, else at the top.
    const at = kept.value.findLastIndex(({ seriesId }) => seriesId && seriesId === row.seriesId)
    kept.value = kept.value.toSpliced(at + 1, 0, row)
    app.$toast.show('下载成功')
    try {
      await app.useTable(table, ({ execute }) =>
        execute(`UPDATE ${table} SET status = 1, endDate = ? WHERE ${isMeant}`, [Date.now(), row.id, row.userId]),
      )
    } catch (error) {
      app.$toast.show(`记录更新失败--${wordsOf(error)}`)
    }
  }

  /** Shows what an earlier run has left, and fetches anew what it hadn't finished. */
  async function load() {
    try {
      const rows = await app.useTable(table, ({ select }) => select(`SELECT * FROM ${table}`))
      isReady.value = true
      kept.value = rows.filter(({ status }) => status === 1).map(readKept)
      fetchReader(kept.value).catch(console.error)
      for (const lesson of rows.filter(({ status }) => status !== 1).map(readKept)) {
        await phone.files.remove(folder + lesson.file).catch(console.error)
        add(lesson)
      }
    } catch (error) {
      console.error(error)
      app.$toast.show(`打开数据库失败${wordsOf(error)}`)
    }
    if (!isReady.value) loading = undefined
    return isReady.value
  }
  /** What reads the table takes a while to come: the user may have left and come back by then. */
  let loading: Promise<boolean> | undefined
  const prepare = () => (loading ??= load())

  async function insert(copy: LessonCopy) {
    const { serverFileId, userId, imgUrl, fileName, fileTempName, fileSuffix } = copy
    const { createDate, resourceType, fileUrl, status, downloadLink, fileGatherId } = copy
    const values = [
      serverFileId,
      userId,
      imgUrl,
      fileName,
      fileTempName,
      fileSuffix,
      createDate,
      null,
      resourceType,
      fileUrl,
      status,
      downloadLink,
      fileGatherId,
    ]
    const places = values.map(() => '?').join(', ')
    await app.useTable(table, ({ execute }) => execute(`INSERT INTO ${table} VALUES (NULL, ${places})`, values))
  }

  async function drop({ id, userId, file }: KeptLesson) {
    // On a full phone this makes the room that the table needs.
    await phone.files.remove(folder + file).catch(console.error)
    await app
      .useTable(table, ({ execute }) => execute(`DELETE FROM ${table} WHERE ${isMeant}`, [id, userId]))
      .catch(console.error)
  }

  async function remove(lessons: KeptLesson[]) {
    kept.value = kept.value.filter(lesson => !lessons.includes(lesson))
    for (const lesson of lessons) await drop(lesson)
  }

  const folders = computed(() => {
    const folders: KeptFolder[] = []
    for (const lesson of kept.value) {
      const { id, seriesId } = lesson
      const known = folders.find(folder => seriesId && folder.seriesId === seriesId)
      if (known) known.lessons.push(lesson)
      else folders.push({ id: seriesId ? `series ${seriesId}` : id, seriesId, lessons: [lesson] })
    }
    return folders
  })

  return proxyRefs({
    running,
    folders,
    isReady,
    prepare,
    /** Takes over a lesson; false when it is there already. */
    async take(copy: LessonCopy) {
      const isIn = (lessons: KeptLesson[]) => lessons.some(({ id }) => id === String(copy.serverFileId))
      if (isIn(kept.value)) return app.$toast.show('该任务已下载完成')
      if (isIn(running.value)) return app.$toast.show('该任务已存在列表')
      try {
        await insert(copy)
        add(keptLesson(copy))
      } catch (error) {
        app.$toast.show(`文件下载记录写入失败--${wordsOf(error)}`)
      }
    },
    /** Stops it, or goes on. */
    toggle(row: RunningLesson) {
      if (!row.task) return void fetchFile(row)
      if (row.state === 'running') {
        row.state = 'pausing'
        row.task.pause()
      } else if (row.state === 'paused') {
        row.state = 'starting'
        row.task.resume()
      }
    },
    stop(rows: RunningLesson[]) {
      running.value = running.value.filter(row => !rows.includes(row))
      for (const row of rows) {
        row.task?.abort()
        row.task = undefined
      }
      // Some may have been completed while the user was asked whether they should go.
      return remove(rows)
    },
    remove,
    addressOf: ({ file }: KeptLesson) => phone.files.addressOf(folder + file),
  })
}
