/*
 * Holds the form with which a person adds or edits a goods, and gathers what is sent of it. The
 * spec rows lie beside the form in `rows`, and `namesRead` keeps their titles as the server last
 * had them, by which stockFields() finds renamed rows again. The store and the least fee are read
 * apart from the goods: they decide whether the fee row shows and which fee will do. collect()
 * goes no further until both are known, then checks the form, the pictures, the description and
 * the spec rows in turn.
 */
import { ref, watch } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { fmtDay } from '@/helpers/dates'
import { namesIn } from '@/helpers/storedFiles'
import { inList, isBlank } from '@/helpers/texts'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { fitting } from '@/ui/pickers/outputSize'
import type { EditedGoods, PersonGoodsForm } from './calls'
import { withBlocks } from './description'
import { storedClass } from './goodsClass'
import { hiddenFields, useClassRow, useTemplateRow } from './goodsRows'
import { editedRows, emptyRow, rowsFault, rowsSent, type EditedRow } from './specRows'
import { withStockOfNow } from './stockOfNow'

/**
 * One to seven digits, then at most two decimals: '0' and '12.5' pass, while '12.', '.5' and '-1'
 * don't.
 */
const isFee = (text: string) => /^\d{1,7}(\.\d{1,2})?$/.test(text)
const badFee = '请正确填写核销费用，只能是数字，小数最多精确两位'
/**
 * Order counts as well as wording: a row that is renamed, added, removed or moved gives another
 * text.
 */
const namesOf = (rows: EditedRow[]) => rows.map(({ title }) => title).join()

/** The form of a person's goods, a stored one or a new one. */
export function usePersonGoods(id?: string) {
  const app = useApp()
  const toast = useToast()
  const { craftsmanId } = app.me
  const rows = ref([emptyRow()])
  const namesRead = ref('')
  let goodsNo: string | undefined
  // No row shows it; load() keeps it as a day and collect() sends it back.
  let produDate: string | undefined
  // The name of the video that the server has, sent along when a new file takes its place.
  let storedVideo = ''

  const shop = useReading(async () => {
    const answer = await app.post('/usrShop/queryMyShop', { shopId: craftsmanId })
    if (isDone(answer)) return answer.data
    toast('获取店铺信息失败')
  })
  /** The least that a pick-up point gets for handing a goods over. */
  const leastFee = useReading(async () => {
    const answer = await app.post('/sysAgreement/selectSysAgreement', { moduleNo: 'app049' })
    if (isDone(answer)) return answer.data.price
    toast('获取核销信息失败')
  })
  const template = useTemplateRow(app, { title: '包邮模板', prompt: '请选择包邮模板', missing: '请选择包邮模板' })

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '商品名称',
            field: 'goodsName',
            required: true,
            starred: true,
            prompt: '请输入商品名称',
            missing: '请输入商品名称',
            lastChecks: [atMost(60, excess => `商品名称过长,超出${excess}字`)],
          },
          useClassRow(app, {
            prompt: '请选择商品分类',
            noChoices: '没有分类可供选择，请返回上一页点击‘分类管理’进行添加',
          }),
          template.row,
          {
            kind: 'text',
            title: '核销费用',
            field: 'writeOffPricle',
            required: true,
            prompt: '请输入核销费用',
            missing: badFee,
            keyboard: 'decimal',
            // The entries are compared whole, so '13' wouldn't count as '3'. As the store may be
            // read after the form is built, this is worked out from the reading each time.
            visible: () => inList(shop.value.value?.postMode).includes('3'),
            lastChecks: [
              must(isFee, badFee),
              fee => Number(fee) < Number(leastFee.value.value) && `核销费用不能低于${leastFee.value.value}元`,
            ],
            // Gives the number its shortest form: '05.50' passes the check and is sent as '5.5'.
            send: fee => ({ writeOffPricle: String(Number(fee)) }),
          },
          {
            kind: 'text',
            title: '备注',
            field: 'remarks',
            prompt: '请输入备注信息',
            lastChecks: [atMost(120, excess => `备注过长,超出${excess}字`)],
            send: text => ({ remarks: text ?? '' }),
          },
          {
            kind: 'file',
            title: '商品视频',
            field: 'goodsVides',
            prompt: '请选择(mp4格式)',
            suffixes: '.mp4',
            refusal: '你选择的文件不支持，支持.mp4视频文件',
            upload: 'goods_vides',
            // Unlike a name, a new file doesn't replace goodsVides: the name stored before goes
            // with it.
            send: (video): { goodsVides: string; goods_vides?: File } =>
              video instanceof File ? { goodsVides: storedVideo, goods_vides: video } : { goodsVides: video ?? '' },
          },
        ],
      },
      { rows: [{ kind: 'other', title: '商品规格', field: 'specs', send: () => ({}) }] },
      {
        rows: [
          {
            kind: 'pictures',
            title: '商品图片',
            field: 'goodsImage',
            starred: true,
            max: 6,
            full: '最多添加6张商品图片',
            alerts: true,
            folder: app._const.img_url_149,
            format: fitting(1000, 1000, 1),
            upload: 'goods_image',
            fileName: position => `goods${position}.png`,
          },
        ],
      },
      {
        rows: [
          {
            kind: 'lines',
            title: '商品详情',
            field: 'goodsDescribe',
            send: html => ({ goodsDescribe: withBlocks(html ?? '') }),
          },
        ],
      },
    ],
    { checkFirst: ['writeOffPricle', 'goodsName', 'templateId', 'remarks'], typed: { rows, namesRead } },
  )
  watch(
    () => form.values.goodsVides,
    video => {
      // Once the video is removed its name is forgotten, so a file picked later goes with an empty
      // goodsVides. A file picked straight over the stored video still goes with the old name.
      if (!video) storedVideo = ''
    },
  )

  // Deep, because changes within a row count as well as a new list. The sync flush reads isHeld at
  // the moment of the change, not after it may have been let go.
  watch(rows, () => form.isHeld.value || form.setUnsaved(true), { deep: true, flush: 'sync' })

  /** The name of a template that the list may lack. */
  async function readTemplate(id: string) {
    // Holds the id at once, with a blank for its name, so the row has a value while the name is
    // looked up in two ways: in the list of templates and by a request of its own.
    const unnamed = { text: ' ', value: id }
    form.fill({ templateId: unnamed })
    template.find(id, templateId => form.fill({ templateId }))
    const answer = await app.post('/usrFareTemplate/queryDetails', { id })
    if (!isDone(answer)) toast('获取商品模板失败')
    // Another object here means that the list had the template or that the user chose one
    // meanwhile; a late answer mustn't overwrite that.
    if (form.values.templateId !== unnamed) return
    // If the name can't be read, the row is emptied instead of keeping a template without a name.
    form.fill({ templateId: isDone(answer) ? { text: answer.data.templateName, value: id } : undefined })
  }

  async function load(id: string) {
    const answer = await app.post('/yUsr1014/queryShopGoods', { id })
    if (!isDone(answer)) return undefined
    const { data } = answer
    goodsNo = data.goodsNo
    produDate = data.produDate ? fmtDay(data.produDate) : undefined
    storedVideo = data.goodsVides ?? ''
    rows.value = editedRows(data.shopSpecType)
    // Taken from the same record as the rows: stockFields() later compares the server's titles
    // with these.
    namesRead.value = namesOf(rows.value)
    // Not waited for, so the form can be shown before the template has its name.
    if (data.templateId) readTemplate(data.templateId).catch(console.error)
    return {
      goodsName: data.goodsName,
      goodsClass: storedClass(data.topTypeCom, data.midTypeCom, data.typeIdCom, data.typeNameCom),
      writeOffPricle: data.writeOffPricle ?? '',
      remarks: data.remarks ?? '',
      goodsVides: storedVideo,
      goodsImage: namesIn(data.goodsImage),
      goodsDescribe: data.goodsDescribe ?? '',
    }
  }
  // What the store says decides about a row in the midst of the others.
  void form.read(async () => {
    // A failure to read the store is swallowed here, so it doesn't pass for a failure to read the
    // goods; knowsStore() deals with it on saving. A new goods gives an empty record, whereas
    // load() gives undefined when it fails.
    const [record] = await Promise.all([id ? load(id) : {}, shop.need().catch(() => {})])
    return record
  }, '获取商品信息失败')

  /** Whether it is known what the store asks of its goods; if not, that is read again. */
  function knowsStore() {
    // Both are asked for before either is looked at, so one attempt renews both. An unknown least
    // fee would let each well-formed fee through, since a comparison with NaN is false.
    const isKnown = [shop.want(), leastFee.want()].every(value => value !== undefined)
    if (!isKnown) app.$toast.show('开店信息查询失败，无法保存当前商品')
    return isKnown
  }

  function specFields() {
    const { text, price, stock } = rowsSent(rows.value)
    return { shopUserQty: stock, shopPrice: price, shopSpecType: text }
  }

  /** What the rows hold once what was bought meanwhile is taken off. */
  function stockFields({ shopSpecType }: EditedGoods) {
    const now = editedRows(shopSpecType)
    // A save whose answer was lost has given them their new names.
    if (namesOf(now) !== namesRead.value) {
      // Say a row was read as A and renamed to B. While the server still has A, titleRead finds
      // it; once the server has B, titleRead must become B too, or the row would match nothing and
      // keep an old stock. This has to happen before the rows are matched below.
      namesRead.value = namesOf(now)
      for (const row of rows.value) row.titleRead = row.title
    }
    // Compares with the title as it was read, not as it is typed now, so a renamed row still gets
    // its stock.
    rows.value = withStockOfNow(rows.value, now, (row, { title }) => title === row.titleRead)
    return specFields()
  }

  /** The whole goods, or nothing when something is missing, which the user is told. */
  function collect(): PersonGoodsForm | undefined {
    // Tells a reading under way from one that failed: the user is asked to wait, and nothing is
    // read anew.
    if (shop.isReading.value) return void app.$toast.show('正在查询开店信息，请稍后')
    if (!knowsStore()) return undefined
    template.want()
    const entered = form.collect()
    if (!entered) return undefined
    // The picture row isn't marked as required, so this is checked here, once the other rows have
    // passed.
    if (!form.values.goodsImage?.length) return void app.tell('请添加商品图片')
    if (isBlank(entered.goodsDescribe)) return void form.refuse('goodsDescribe', '请输入商品详情')
    const fault = rowsFault(rows.value, '商品价格不能小于或等于0', 9999)
    if (fault) return void form.refuse('specs', fault)
    // Later parts win over earlier ones of the same name, so what was entered replaces
    // hiddenFields, and the spec fields replace both.
    return {
      ...hiddenFields,
      ...entered,
      // Not sent by a row that is hidden.
      writeOffPricle: entered.writeOffPricle ?? '',
      id,
      goodsNo,
      ...specFields(),
      usrNo: craftsmanId,
      produDate,
    }
  }

  return { form, rows, collect, stockFields }
}
