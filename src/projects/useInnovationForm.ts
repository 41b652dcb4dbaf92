/*
 * Builds the form for an R&D demand, fills it from the server when there is a number, and saves
 * it. Save collects the fields, settles the class number and hands app.saveRecord one prepared
 * content, along with a way to find a new demand by its title and a way to write it. Sizes of
 * letters are removed from the formatted text on the way out.
 */
import { useApp } from '@/core/app'
import { contentOf } from '@/core/deed'
import { rowsIn, type Reply } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import { noFile } from '@/helpers/files'
import { atMost } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { chainRow, chosenClassId, classRow, large, richRow, small, videoRow, withoutSizes } from './rows'

const prompt = `您可以从这些方面去写哦
①开发背景
②能解决什么问题
③用了什么技术
④竞争状况
⑤开发团队`

/** What an R&D demand says; without a number it is a new one. */
export function useInnovationForm(id: string) {
  const app = useApp()
  const { _const, me, post } = app
  const content = richRow('研发内容', 'innovateContent', prompt)
  const form = useRowForm([
    {
      rows: [
        {
          kind: 'picture',
          title: '研发封面',
          field: 'innovate_cover_img',
          required: true,
          missing: '请选择研发封面图片',
          format: small,
          fileName: 'innovateimg.png',
        },
        {
          kind: 'text',
          title: '研发名称',
          field: 'innovateTitle',
          required: true,
          checks: [atMost(50, excess => `研发名称过长,超出${excess}字`)],
        },
        content.row,
        classRow('patentTypeName'),
        {
          kind: 'lines',
          title: me.isCompany ? '企业介绍' : '个人介绍',
          field: 'remarks',
          required: true,
          inPlace: true,
        },
      ],
    },
    { rows: [chainRow, videoRow('strVideo', 'innovate_video')] },
    {
      rows: [
        {
          kind: 'pictures',
          title: '上传图片',
          field: 'strImage',
          folder: _const.img_url_157,
          max: 3,
          full: '最多添加3张研发图片',
          format: large,
          upload: 'innovate_img',
          // Each picture goes up under the same file name.
          fileName: () => 'innovateimg.png',
        },
      ],
    },
  ])

  // Turns the stored record into form values: the cover gets its folder in front, the
  // comma-separated pictures become a list, and isChain becomes true only for 1. Filtering drops
  // the empty entry that splitting an empty text leaves, so no pictures gives an empty list.
  async function read() {
    const { data } = await post('/usrInnovate/queryUsrInnovate', { id, ...me.owner('companyNo', 'craftsmanId') })
    if (!data) return undefined
    return {
      innovate_cover_img: _const.img_url_156 + data.innovateCoverImg,
      innovateTitle: data.innovateTitle,
      innovateContent: data.innovateContent,
      patentTypeName: { text: data.patentTypeName, value: data.patentTypeId },
      remarks: data.remarks ?? '',
      isChain: Number(data.isChain) === 1,
      strVideo: data.innovateVideo ?? '',
      strImage: (data.innovateImg ?? '').split(',').filter(Boolean),
    }
  }
  // A new demand starts with the switch on; for an existing one the stored value is read
  // afterwards.
  form.fill({ isChain: true })
  if (id) void form.read(read)

  // Searching and writing name a person by usrNo, whereas read above uses craftsmanId.
  const owner = me.owner('companyNo', 'usrNo')

  /** A demand that the server has taken although its answer was lost. */
  async function findNew(innovateTitle: string, since: number) {
    // Only the first page of results is looked through.
    const rows = rowsIn(await post('/usrInnovate/query', { ...owner, searchText: innovateTitle, page: 1 }))
    // The title must be equal, not just contain the searched text, and the time rules out older
    // demands of the same title.
    const made = rows.find(row => isSince(row.createTime, since) && row.innovateTitle === innovateTitle)
    return made && { code: 1, id: made.innovateId }
  }

  async function save(): Promise<Reply | undefined> {
    const fields = form.collect()
    if (!fields) return undefined
    const patentTypeId = await chosenClassId(app, form.values.patentTypeName!)
    // Without a class number the save stops at that row and nothing is written.
    if (patentTypeId === undefined) return void form.refuse('patentTypeName', '请选择所属行业')
    // The stored video's name is held back here, because write sends it only along with a demand
    // number.
    const { strVideo = '', strImage = '', ...entered } = fields
    // The order of the spreads matters: a video chosen in the form replaces the noFile value set
    // before it.
    const content = {
      innovate_video: noFile(),
      ...entered,
      ...owner,
      strImage,
      innovateContent: withoutSizes(fields.innovateContent),
      patentTypeId,
      patentTypeName: form.values.patentTypeName!.text,
    }
    return app.saveRecord({
      id,
      name: `new R&D demand ${contentOf(content)}`,
      entry: form,
      list: 'innovateListUpdate',
      find: since => findNew(fields.innovateTitle, since),
      write: innovateId => post('/usrInnovate/insert', { ...content, ...(innovateId && { innovateId, strVideo }) }),
    })
  }

  return { form, page: content.page, save }
}
