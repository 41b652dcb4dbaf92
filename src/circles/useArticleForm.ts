/*
 * Builds the form for an article and the record to be sent from it. With an `id` the stored
 * article is read first; its answer fills the fields and is also kept in `stored`, from which a
 * cleared video or audio comes back. `collect` lets the form check its rows, then checks the text
 * itself and adds who publishes. Sending is left to the caller.
 */
import { reasonLines } from '@/certification/useReasons'
import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { isDone, rowsIn } from '@/core/reply'
import { pathText, type TreeNode } from '@/data/tree'
import { isBlank } from '@/helpers/texts'
import { atMost } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { fitting } from '@/ui/pickers/outputSize'
import type { ArticleClass, ArticleForm, ArticleRecord } from './calls'

/**
 * Calls itself for the classes below; one without a list gets no `son` and ends its branch.
 */
const nodeOf = ({ typeId: value, classTypeName: text, zrClassTypeList }: ArticleClass): TreeNode => ({
  value,
  text,
  son: zrClassTypeList?.map(nodeOf),
})

/** The server keeps its stored file when it is sent none. */
const newFile = (file?: string | File) => (file instanceof File ? file : undefined)

/** Writes an article, or brings a refused one to another review; `id` is empty for a new one. */
export function useArticleForm(id: string) {
  const app = useApp()
  const { me } = app
  // Stays undefined for a new article, so there is nothing to bring back when its files are
  // cleared.
  let stored: Pick<ArticleRecord, 'videos' | 'audios'> | undefined
  const classes = useReading(async () => {
    const answer = await app.post('/zrClassType/queryClassType')
    return rowsIn(answer, answer.listData).map(nodeOf)
  })

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'picture',
            title: '封面',
            field: 'input_image',
            starred: true,
            required: true,
            missing: '请选择封面图片',
            format: fitting(800, 600, 1.5),
            fileName: 'exampleLogo.png',
          },
          {
            kind: 'text',
            title: '标题',
            field: 'title',
            starred: true,
            required: true,
            prompt: '请输入标题',
            lastChecks: [atMost(50, excess => `标题过长,超出${excess}字`)],
          },
          {
            kind: 'text',
            title: '作者',
            field: 'authors',
            starred: true,
            required: true,
            prompt: '请输入作者',
            lastChecks: [atMost(13, excess => `作者名字过长,超出${excess}字`)],
          },
          {
            kind: 'choice',
            title: '类别',
            field: 'classTypeId',
            starred: true,
            required: true,
            prompt: '点击选择类别',
            choices: () => classes.need(),
            noChoices: '没有分类可供选择，请返回上一页点击右上角‘管理’-分类管理进行添加',
            picker: { confirm: true },
            take: classAt,
            // The row is required, so a choice is there by the time it is sent.
            send: chosen => classFields(chosen!.value as TreeNode[]),
          },
        ],
      },
      {
        rows: [
          {
            kind: 'file',
            title: '视频',
            field: 'videos',
            prompt: '点击选择视频',
            suffixes: '.mp4',
            refusal: '你选择的文件不支持，支持.mp4视频文件',
            upload: 'input_videos',
            isKept: true,
            // Fills only a field that is null or undefined: a newly chosen file stays, and a
            // cleared one falls back to the stored file. An empty stored name becomes undefined.
            changed: values => (values.videos ??= stored?.videos || undefined),
            // The field may hold the name of the stored file, which is not to be sent back; only a
            // new `File` goes out, under the name for uploads.
            send: file => ({ input_videos: newFile(file) }),
          },
          {
            kind: 'file',
            title: '音频',
            field: 'audios',
            prompt: '点击选择音频',
            suffixes: '.mp3',
            refusal: '你选择的文件不支持，支持.mp3音频文件',
            upload: 'input_audios',
            isKept: true,
            changed: values => (values.audios ??= stored?.audios || undefined),
            send: file => ({ input_audios: newFile(file) }),
          },
        ],
      },
      { rows: [{ kind: 'lines', title: '文章内容', field: 'introduce' }] },
    ],
    { checkFirst: ['title', 'authors', 'classTypeId'] },
  )

  async function read() {
    const answer = await app.post('/yUsr1015/selectAdbCollege', { id })
    if (!isDone(answer) || !answer.data) return undefined
    // `stored` gets the whole answer, before the values reach the form, while `article` goes on
    // without the two fields of the review.
    const { remarks, auditState, ...article } = (stored = answer.data)
    // State 2 is a refusal, and its reasons are shown while the form fills.
    if (Number(auditState) === 2) void app.zarnHintShow({ title: '未通过原因', content: reasonLines(remarks) })
    // From the top class down. An article without a lower class has an empty second step, which
    // the filter drops, so the path has one node; with no class at all the field stays undefined
    // and its prompt shows.
    const path = [
      { value: article.classTypeId, text: article.classTypeName },
      { value: article.lowerTypeId ?? '', text: article.lowerTypeName ?? '' },
    ].filter(({ value }) => value)
    return {
      input_image: article.images ? app._const.img_url_101 + article.images : undefined,
      title: article.title,
      authors: article.author,
      classTypeId: path.length ? classAt(path) : undefined,
      videos: article.videos ?? undefined,
      audios: article.audios ?? undefined,
      introduce: article.introduce ?? '',
    }
  }
  // A new article has nothing to read.
  if (id) void form.read(read)

  /** What is to be sent, or nothing when something is missing, which the user is told. */
  function collect(): ArticleForm | undefined {
    const entered = form.collect()
    if (!entered) return undefined
    const { introduce } = form.values
    // The text has no check in its row, so it is judged here, once the other rows have passed.
    // `refuse` tells the user, and `void` turns its result into the undefined that stops the
    // caller.
    if (isBlank(introduce ?? '')) return void form.refuse('introduce', '请输入文章内容')
    // Either the company or the person is named, and the other is sent empty. An empty `id`
    // becomes undefined, which marks the article as new. The entered fields come after the fixed
    // ones and would win over them.
    return {
      companyNo: me.isCompany ? me.companyNo : '',
      craftsmanId: me.isCompany ? '' : me.craftsmanId,
      id: id || undefined,
      craftsmanName: app.storage.get('usrName'),
      contentType: 4,
      ...entered,
      introduce: introduce!,
    }
  }

  return { form, collect }
}

/**
 * Used for a choice in the picker and for a stored article alike, so that both give the field the
 * same shape.
 */
const classAt = (path: TreeNode[]) => ({ text: pathText(path), value: path })

/**
 * Splits a path into the flat fields of the record: values 3 and 12 give "3" and "12", while 3
 * alone leaves both lower fields empty. Nodes below the second are ignored. The path must not be
 * empty.
 */
function classFields([top, lower]: TreeNode[]) {
  return {
    classTypeId: String(top!.value),
    classTypeName: top!.text,
    lowerTypeId: String(lower?.value ?? ''),
    lowerTypeName: lower?.text ?? '',
  }
}
