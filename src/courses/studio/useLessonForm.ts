/*
 * Holds the form in which a teacher writes a new lesson or changes a stored one, and saves it
 * together with its homework. An existing lesson is read first and kept, because saving compares
 * against it to tell which files were removed. Saving collects the rows, adds files and homework,
 * and posts everything in one call. If an answer gets lost, a finder looks for the lesson on the
 * server, and what it finds makes the next write a correction that leaves out files already sent.
 */
import { useApp } from '@/core/app'
import { contentOf } from '@/core/deed'
import { isDone, rowsIn, type Reply } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import { noFile } from '@/helpers/files'
import { atMost } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { isSet } from '../lesson'
import type { EditedLesson } from './studioCalls'
import { placeIn, readOwnClasses, readOwnDirectories } from './trees'
import { priceCheck, useHomework } from './useHomework'

const media = ['.mp4', '.pdf', '.mp3', '.m4a', '.xlsx', '.docx', '.pptx', '.xls', '.doc', '.ppt']
const anyMedium = {
  kind: 'file',
  suffixes: media,
  prompt: '(mp4/mp3/m4a/pdf/xlsx/docx/pptx)',
  refusal: '请上传mp4、mp3、m4a、pdf、xlsx、docx、pptx格式的文件',
} as const

/** The numbers of an entry on the first level and of one below it. */
function twoIds<const Upper extends string, const Lower extends string>(
  chosen: { value?: unknown } | undefined,
  upper: Upper,
  lower: Lower,
) {
  // A path of ["7", "12"] for a class gives classTypeId "7" and lowerTypeId "12". With only an
  // upper entry the second is empty, and with nothing chosen both are.
  const [first = '', second = ''] = (chosen?.value ?? []) as string[]
  return { [upper]: first, [lower]: second } as { [Name in Upper | Lower]: string }
}
type Text = string | null | undefined
const storedPlace = (...entries: [id: Text, name: Text][]) => {
  // Levels without a number are dropped, so a lesson with just an upper class gets a path of one;
  // with none at all the row stays unchosen.
  const path = entries.filter(([id]) => isSet(id)).map(([id, name]) => ({ value: id!, text: name ?? '' }))
  return path.length ? placeIn(path) : undefined
}

/** Each file field of the form, and what the stored lesson calls its file. */
const storedNames = {
  videos_file: 'videosFile',
  preview_videos_file: 'previewVideosFile',
  focus_file: 'focusFile',
  free_work: 'freeWork',
  toll_work: 'tollWork',
} as const
type FileField = keyof typeof storedNames
type Saved = Reply & { courseId: string }

/** A lesson that its teacher writes or changes; 0 is a new one. */
export function useLessonForm(id: string) {
  const app = useApp()
  const { _const, post, me } = app
  const owner = me.owner('companyNo', 'craftsmanId')
  // The callback uses the form declared further down, which works because it runs only when the
  // homework page is left. Unsaved homework marks the lesson as unsaved too, as its own row shows
  // just that something is chosen.
  const homework = useHomework(hasAny => {
    form.fill({ homework: hasAny ? { text: '已选择' } : undefined })
    if (homework.form.isUnsaved()) form.setUnsaved(true)
  })
  // The lesson as it was read, before any change; undefined for a new one. Both write and
  // findChanged compare with it.
  let stored: EditedLesson | undefined

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '课程标题',
            field: 'courseName',
            panel: '请输入课程标题',
            required: true,
            missing: '请输入课程名称',
            checks: [atMost(50, excess => `课程标题过长,超出${excess}字`)],
          },
          {
            kind: 'picture',
            title: '课程封面',
            field: 'images_file',
            required: true,
            prompt: '请上传',
            missing: '请选择课程封面',
            fileName: 'courseImg.png',
            format: {
              aspectRatio: 4 / 3,
              width: 800,
              height: 600,
              minWidth: 400,
              minHeight: 300,
              maxWidth: 1600,
              maxHeight: 1200,
            },
          },
          {
            kind: 'choice',
            title: '科目类别',
            field: 'subject',
            choices: () => readOwnClasses(app),
            noChoices: '没有科目可供选择',
            picker: { confirm: true },
            take: placeIn,
            send: chosen => twoIds(chosen, 'classTypeId', 'lowerTypeId'),
          },
          {
            kind: 'choice',
            title: '课程目录',
            field: 'directory',
            choices: () => readOwnDirectories(app),
            noChoices: '没有目录可供选择',
            picker: { confirm: true },
            take: placeIn,
            send: chosen => twoIds(chosen, 'seriesId', 'chapteId'),
          },
          {
            kind: 'number',
            title: '课程价格',
            field: 'price',
            panel: '请输入课程价格',
            missing: '请输入内容',
            checks: [priceCheck],
          },
        ],
      },
      {
        rows: [
          {
            ...anyMedium,
            title: '上传课件',
            field: 'videosFile',
            upload: 'videos_file',
            main: true,
            required: true,
            missing: '请选择要上传的课件',
          },
          {
            kind: 'file',
            title: '试看课程',
            field: 'previewVideosFile',
            upload: 'preview_videos_file',
            suffixes: '.mp4',
            prompt: '请上传(mp4)',
            refusal: '请上传mp4格式的文件',
          },
          { ...anyMedium, title: '重点归纳', field: 'focusFile', upload: 'focus_file' },
          {
            kind: 'other',
            title: '上传作业',
            field: 'homework',
            prompt: '去上传',
            open: () => (homework.isOpen.value = true),
            // The row contributes no fields: write takes the homework from its own form.
            send: () => ({}),
          },
        ],
      },
      { rows: [{ kind: 'lines', title: '课程介绍', field: 'Introduction' }] },
    ],
    { checkFirst: ['courseName', 'images_file', 'videosFile'] },
  )

  async function read() {
    const answer = await post('/zrClassCourse/selectClassDetails', { courseId: id })
    if (!isDone(answer)) return undefined
    // Kept before anything is filled in, so that later comparisons see the server's file names.
    const lesson: EditedLesson = (stored = answer.data)
    const isToll = lesson.isToll === 'T'
    // File and price for sale are taken over only if the lesson is marked "T"; otherwise both
    // start empty, even if the record still has them.
    homework.form.fill({
      freeWork: lesson.freeWork ?? '',
      isToll,
      tollWork: (isToll && lesson.tollWork) || '',
      workPrice: isToll ? String(Number(lesson.workPrice ?? 0)) : '',
    })
    return {
      courseName: lesson.courseName,
      price: isSet(lesson.price) ? String(Number(lesson.price)) : '0',
      Introduction: lesson.introduction ?? '',
      images_file: lesson.imagesFile ? _const.img_url_164 + lesson.imagesFile : '',
      videosFile: lesson.videosFile,
      previewVideosFile: lesson.previewVideosFile ?? '',
      focusFile: lesson.focusFile ?? '',
      subject: storedPlace([lesson.classTypeId, lesson.classTypeName], [lesson.lowerTypeId, lesson.lowerTypeName]),
      directory: storedPlace([lesson.seriesId, lesson.seriesName], [lesson.chapteId, lesson.chapterName]),
      homework: lesson.freeWork || (isToll && lesson.tollWork) ? { text: '已选择' } : undefined,
    }
  }
  // An empty id is a new lesson, for which there is nothing to read.
  if (id) void form.read(read, '获取数据失败')

  /** What the rows send, without the names of files: those go by what is new of them. */
  function collect() {
    const fields = form.collect()
    if (!fields) return undefined
    // These three rows hold either a stored name or a new File. They are taken out here because an
    // empty previewVideosFile or focusFile in the request is an order to delete.
    const { videosFile, previewVideosFile, focusFile, ...entered } = fields
    return entered
  }

  /** What came with the lesson itself: the server has it when it has the lesson. Of a lost correction nobody knows. */
  let sentFiles: Partial<Record<FileField, unknown>> = {}

  // Without made this is a first try; with it the server is known to have the lesson, and its
  // number turns the call into a change.
  function write(entered: NonNullable<ReturnType<typeof collect>>, made?: Saved) {
    const courseId = made?.courseId ?? id
    const { videosFile, previewVideosFile, focusFile } = form.values
    const { freeWork, tollWork, isToll, workPrice } = homework.form.values
    const files = {
      focus_file: focusFile,
      preview_videos_file: previewVideosFile,
      videos_file: videosFile,
      free_work: freeWork,
      toll_work: isToll ? tollWork : undefined,
    }
    // A first try records its files; a follow-up skips those that are still the same. If the video
    // was sent and the teacher then picks another focus file, only the focus file goes out again.
    const known = made ? sentFiles : {}
    if (!made) sentFiles = files
    const fileOf = (field: FileField) => {
      const file = files[field]
      // A stored file is held as its name, not as a File, so it is posted as an empty one and
      // stays. The comparison is by identity, so a file picked anew is sent.
      return file instanceof File && file !== known[field] ? file : noFile()
    }
    // Tells when a file has to be deleted: the field is empty now, but the lesson as read had one.
    // After a lost answer the first try may have delivered a file that stored does not know of, so
    // any empty field then counts as gone.
    const isGone = (kept: unknown, present: unknown) => (kept || made) && !present
    return post('/zrClassCourse/insertZrClassCourseApp', {
      ...entered,
      focus_file: fileOf('focus_file'),
      preview_videos_file: fileOf('preview_videos_file'),
      videos_file: fileOf('videos_file'),
      free_work: fileOf('free_work'),
      toll_work: fileOf('toll_work'),
      ...(courseId && { courseId }),
      ...(isGone(stored?.previewVideosFile, previewVideosFile) && { previewVideosFile: '' }),
      ...(isGone(stored?.focusFile, focusFile) && { focusFile: '' }),
      ...(isGone(stored?.freeWork, freeWork) && { freeWork: '' }),
      isChain: 'F',
      isToll: isToll ? 'T' : 'F',
      ...(isToll && { workPrice }),
      price: entered.price ?? 0,
      Introduction: entered.Introduction ?? '',
      ...owner,
    })
  }

  /** A lesson that the server has taken although its answer was lost; it waits for its review. */
  async function findNew(courseName: string, since: number): Promise<Saved | undefined> {
    // Narrowed to the owner's lessons in audit state 0 that match the title, and to the first page
    // of them.
    const waiting = { ...owner, searchText: courseName, auditState: 0, page: 1 } as const
    const rows = rowsIn(await post('/zrClassCourse/queryMsgForPageApp', waiting))
    // The search alone is not enough: the title has to be exactly the same and the lesson
    // published since the try began, or an older one with that title would be taken for it.
    const made = rows.find(row => row.courseName === courseName && isSince(row.publishDate, since))
    return made && { code: 1, courseId: made.courseId }
  }

  /** The stored lesson, when it has got all files that the last try has sent. */
  async function findChanged(): Promise<Saved | undefined> {
    // File names are the only evidence used here. A correction that sent no file leaves nothing to
    // compare, so it counts as not found.
    const sent = Object.entries(storedNames).filter(([field]) => sentFiles[field as FileField] instanceof File)
    if (!sent.length) return undefined
    const answer = await post('/zrClassCourse/selectClassDetails', { courseId: id })
    // A file counts as arrived when the server's name for it differs from the one read at the
    // start. With two files sent and one name unchanged, the lesson is not found.
    const hasAll = isDone(answer) && sent.every(([, name]) => answer.data[name] !== stored?.[name])
    return hasAll ? { code: 1, courseId: id } : undefined
  }

  async function save(): Promise<Reply | undefined> {
    const entered = collect()
    if (!entered) return undefined
    // A new lesson has no number, so its whole content, homework included, serves as its name; an
    // existing one goes by its id. The finder follows the same split, by title and time or by
    // changed files.
    return app.doOnce<Reply, Saved>({
      name: id ? `lesson ${id}` : `new lesson ${contentOf({ ...entered, ...homework.form.values })}`,
      entry: form,
      list: 'coursesManagementListUpdate',
      find: id ? findChanged : since => findNew(entered.courseName, since),
      // Whatever the finder returned arrives here as made and decides between a first write and a
      // follow-up.
      send: made => write(entered, made),
    })
  }

  return { form, homework, save }
}
