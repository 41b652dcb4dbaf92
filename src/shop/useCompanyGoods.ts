/*
 * Holds the form with which a company adds or edits a goods, and gathers what is sent of it. The
 * rows keep the plain fields, while dimensions, combinations and tiers lie in the refs of
 * useGoodsSpecs and are set up on the pages that `page` picks. With an id, the stored goods is
 * read once at the start and fills both. collect() checks the rows, then the details, then the
 * specs, and joins them into one record; stockFields() brings the stock up to date and gives the
 * spec fields alone.
 */
import { ref, watch, watchEffect } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { namesIn } from '@/helpers/storedFiles'
import { atMost } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import type { CompanyGoodsForm, EditedGoods } from './calls'
import { storedClass } from './goodsClass'
import { hiddenFields, useClassRow, useTemplateRow } from './goodsRows'
import { useGoodsSpecs } from './specs/useGoodsSpecs'

const isSet = { text: '已设置' }

/** The form of a company's goods, a stored one or a new one. */
export function useCompanyGoods(id?: string) {
  const app = useApp()
  const { companyNo } = app.me
  const { img_url_149: pictures, img_url_150: detailPictures } = app._const
  const specs = useGoodsSpecs()
  const { dimensions, skus, tiers } = specs
  const template = useTemplateRow(app, {
    title: '运费模板',
    prompt: '请选择',
    missing: '请选择运费模板',
    noChoices: '正在获取模板信息，请稍后',
  })
  /** What is set up on a page of its own. */
  const page = ref<'specs' | 'tiers'>()
  // Set by load() and sent back by collect(); it stays undefined for a new goods.
  let goodsNo: string | undefined

  // A tier holds a price for each combination, so there must be combinations before tiers can be
  // set. Rows that are left out of sale count here too.
  function openTiers() {
    if (skus.value.length) page.value = 'tiers'
    else app.$toast.show('请先设置商品规格明细')
  }

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '商品名称',
            field: 'goodsName',
            required: true,
            prompt: '请输入商品名称',
            missing: '请输入商品名称',
            panel: '请输入商品名称',
            long: true,
            checks: [atMost(50, '商品名称过长，最多50个字')],
          },
          {
            kind: 'pictures',
            title: '商品主图',
            field: 'goodsImage',
            required: true,
            missing: '请选择商品主图',
            marked: true,
            max: 8,
            folder: pictures,
            format: { ...pictureFormat, aspectRatio: 1 },
            upload: 'goods_image',
            fileName: position => `${position}goodsMainImg.png`,
          },
          {
            kind: 'file',
            title: '商品视频',
            field: 'goodsVides',
            prompt: '请选择(mp4格式)',
            suffixes: '.mp4',
            refusal: '只支持mp4视频文件上传，请重新选择',
            maxMB: 100,
            tooLarge: '视频文件过大，最大支持100MB',
            upload: 'goods_vides',
            // A File has just been picked and goes along under goods_vides, with its own name in
            // goodsVides. Otherwise the value is the name that load() filled in, or nothing, which
            // is sent as ''.
            send: (video): { goodsVides: string; goods_vides?: File } =>
              video instanceof File ? { goodsVides: video.name, goods_vides: video } : { goodsVides: video ?? '' },
          },
          useClassRow(app, { prompt: '请选择', noChoices: '没有分组可供选择', confirm: true }),
          {
            kind: 'other',
            title: '商品规格',
            field: 'specs',
            prompt: '去设置',
            open: () => (page.value = 'specs'),
            // Adds nothing to what the form collects: collect() takes these fields from
            // specs.fields().
            send: () => ({}),
          },
          { kind: 'other', title: '批发数值', field: 'tiers', prompt: '去设置', open: openTiers, send: () => ({}) },
        ],
      },
      {
        rows: [
          {
            kind: 'lines',
            title: '商品详情',
            field: 'detailsContent',
            inPlace: true,
            prompt: '请输入',
            lastChecks: [atMost(300, excess => `商品详情过长，超出${excess}个字`)],
            send: text => ({ detailsContent: text ?? '' }),
          },
          {
            kind: 'pictures',
            title: '',
            field: 'detailsImage',
            marked: true,
            folder: detailPictures,
            upload: 'details_image',
            fileName: position => `${position}goodsDetialImg.png`,
          },
        ],
      },
      {
        rows: [
          { kind: 'text', title: '配送方式', field: 'delivery', readonly: true, send: () => ({}) },
          template.row,
          {
            kind: 'switch',
            title: '七天无理由退换',
            field: 'sevenDay',
            // load() takes whatever isn't 'F' for on, so a goods stored without a value shows as
            // on and is saved as 'T'.
            send: isOn => ({ sevenDay: isOn ? 'T' : 'F' }) as const,
          },
        ],
      },
      {
        rows: [
          {
            kind: 'text',
            title: '备注',
            field: 'remarks',
            prompt: '去添加',
            panel: '请输入备注',
            checks: [atMost(120, excess => `备注过长,超出${excess}字`)],
            send: text => ({ remarks: text ?? '' }),
          },
        ],
      },
    ],
    { checkFirst: ['goodsName', 'templateId', 'goodsImage'], typed: { dimensions, skus, tiers } },
  )
  // What a new goods starts with. load() brings a sevenDay of its own for a stored one, but no
  // delivery, which is mere text and isn't sent.
  form.fill({ delivery: '快递发货', sevenDay: true })
  // Runs at once and again when either list is replaced, so after forget() the tiers lose their
  // mark while the dimensions keep theirs.
  watchEffect(() =>
    form.fill({
      specs: dimensions.value.length ? isSet : undefined,
      tiers: tiers.value.length ? isSet : undefined,
    }),
  )

  // The refs are shallow: a change counts when a new array is assigned, not when a row is altered
  // in place. The sync flush runs this within the assignment itself, so isHeld is read as it
  // stands at that moment and not some ticks later.
  watch([dimensions, skus, tiers], () => form.isHeld.value || form.setUnsaved(true), { flush: 'sync' })

  async function load(id: string) {
    const answer = await app.post('/yUsr1014/queryShopGoods', { id })
    if (!isDone(answer)) return undefined
    const { data } = answer
    goodsNo = data.goodsNo
    // Fills the specs directly, beside the record returned below, which holds the values of the
    // rows alone. It comes after the check of the answer, so a failed reading leaves the specs as
    // they were.
    specs.restore(data.comShopSpecList, data.usrGoodsSpecBatchList)
    template.find(data.templateId, templateId => form.fill({ templateId }))
    return {
      goodsName: data.goodsName,
      goodsVides: data.goodsVides ?? '',
      goodsClass: data.typeIdCom
        ? storedClass(data.topTypeCom, data.midTypeCom, data.typeIdCom, data.typeNameCom)
        : undefined,
      goodsImage: namesIn(data.goodsImage),
      detailsImage: namesIn(data.detailsImages),
      detailsContent: data.detailsContent ?? '',
      sevenDay: data.sevenDay !== 'F',
      remarks: data.remarks ?? '',
    }
  }
  // Without an id nothing is read and the form keeps its starting values.
  if (id) void form.read(() => load(id), '获取商品信息失败')

  /** The whole goods, or nothing when something is missing, which the user is told. */
  function collect(): CompanyGoodsForm | undefined {
    template.want()
    const entered = form.collect()
    if (!entered) return undefined
    const { detailsContent, detailsImage } = form.values
    // Either text or one picture is enough, and text of mere spaces counts as none. The form's own
    // checks can't tell this, as it concerns two rows at once.
    if (!detailsContent?.trim() && !detailsImage?.length) return void form.refuse('detailsContent', '商品详情不能为空')
    const fault = specs.fault()
    if (fault) return void form.refuse('specs', fault)
    // Later parts win over earlier ones of the same name: what was entered over hiddenFields, and
    // the spec fields over both. For a new goods id and goodsNo are undefined.
    return { ...hiddenFields, companyNo, ...entered, ...specs.fields(), id, goodsNo }
  }

  /** What the rows hold once what was bought meanwhile is taken off. */
  function stockFields({ comShopSpecList }: EditedGoods) {
    // Has to come before fields(), which writes the rows as they are then. With a stock read as 10
    // and 7 on the server by now, an untouched row becomes 7, while one that the merchant set to
    // 20 stays 20.
    specs.takeStock(comShopSpecList)
    return specs.fields()
  }

  return { form, specs, page, collect, stockFields }
}
