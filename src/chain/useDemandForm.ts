/*
 * Describes the form of a purchase demand as groups of rows and hands them to useRowForm. Each row
 * carries its own field, checks and visibility, and a send or format function where the form's
 * value differs from what is sent or shown. The company rows are read-only and send nothing, the
 * switch for the chain is visible to members only, and the four condition rows take their titles
 * and choices from the settings. The settings must therefore be filled before the form is built.
 */
import { useApp } from '@/core/app'
import { checkMobile, checkNum, checkNum2 } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { takesTwoLines } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import { chainClassRow } from './chainClasses'
import { markupOf, readAnnex } from './demand'

/**
 * The date counts from its first minute in local time, so today is already over: on 10 May at
 * noon, 10 May is refused and 11 May is the earliest accepted. Without the time part, the string
 * would be read as midnight UTC and the limit would shift with the time zone. The end date row
 * uses this in both checks and lastChecks, because a date that was fine when chosen can run out
 * while the form stays open.
 */
const isOver = (date: string) => new Date(`${date}T00:00`).getTime() <= Date.now()
const documents = ['.doc', '.docx', '.xls', '.xlsx', '.ppt', '.pptx']
/**
 * Adds no field to what is sent, for rows that only display something.
 */
const notSent = () => ({})

/** What a purchase demand says; only members of the edition's industry choose a class and whether the chain lists it. */
export function useDemandForm(isMember: () => boolean) {
  const app = useApp()
  const { settings, me } = app
  /** What its profile says. */
  const ofCompany = { kind: 'text', readonly: true, visible: () => me.isCompany, send: notSent } as const

  // The const type parameter keeps the field name as a literal type, so that the row is tied to
  // that one field and not to any string.
  const condition = <const Field extends string>(field: Field) => {
    // Each field passed in must have an entry of the same name in the settings. Without one, the
    // destructuring throws and the whole form fails to build.
    const { title, textList } = settings.purchasConditionsList.find(({ name }) => name === field)!
    return { kind: 'options', title, field, required: true, choices: textList } as const
  }

  return useRowForm([
    {
      title: '基本信息',
      rows: [
        { ...ofCompany, title: '企业名称', field: 'companyNameCn', long: takesTwoLines(me.name) },
        { ...ofCompany, title: '企业地址', field: 'cityName' },
        { ...ofCompany, title: '详细地址', field: 'addr' },
        {
          kind: 'text',
          title: '联系人',
          field: 'contactPerson',
          required: true,
          checks: [atMost(10, '联系人姓名过长,最多10个字')],
        },
        {
          kind: 'text',
          title: '联系电话',
          field: 'contactNumber',
          required: true,
          keyboard: 'tel',
          checks: [must(checkMobile, '电话格式不对，请重新输入！')],
        },
      ],
    },
    {
      title: '采购说明',
      rows: [
        {
          kind: 'text',
          title: '产品名称',
          field: 'materialName',
          required: true,
          checks: [atMost(20, '产品名称过长,最多20个字')],
        },
        {
          kind: 'number',
          title: '采购数量',
          field: 'materailQty',
          required: true,
          checks: [
            atMost(15, '采购数量过长,最多15个字'),
            must(text => checkNum(text) || checkNum2(text), '采购数量只能是数字，小数最多两位，请重新输入'),
            must(text => Number(text) > 0, '采购数量不能小于0，请重新输入'),
          ],
        },
        {
          kind: 'lines',
          title: '产品描述',
          field: 'productDescription',
          required: true,
          shows: '查看内容',
          checks: [must(text => text.trim() !== '', '请输入产品描述')],
          // Missing text becomes an empty string before it is turned into markup, so markupOf gets
          // a string in either case.
          send: lines => ({ productDescription: markupOf(lines ?? '') }),
        },
        chainClassRow(app, isMember),
        regionRow('收货地址', 'receiptCode'),
        {
          kind: 'file',
          title: '上传附件',
          field: 'annex',
          suffixes: documents,
          refusal: '你选择的文件不支持，支持.doc、.xls、.ppt文件',
          upload: 'upd_file_Bp',
          // The stored value holds more than a name; the row shows just the name taken from it.
          format: stored => readAnnex(stored).name,
        },
      ],
    },
    {
      title: '采购要求',
      rows: [
        {
          kind: 'text',
          title: '加工工艺',
          field: 'processingTechnology',
          checks: [atMost(100, '加工工艺过长,最多100个字')],
        },
        {
          kind: 'text',
          title: '验收标准',
          field: 'acceptanceCriteria',
          checks: [atMost(100, '验收标准过长,最多100个字')],
        },
        {
          kind: 'date',
          title: '截止日期',
          field: 'endDate',
          required: true,
          picker: { beginYear: new Date().getFullYear(), endYear: new Date().getFullYear() + 5 },
          checks: [date => isOver(date) && '截止日期要大于当前时间'],
          lastChecks: [date => isOver(date) && '请重新选择截止日期'],
        },
      ],
    },
    {
      rows: [
        condition('quotationRequest'),
        condition('contractingRequirements'),
        condition('sampleNeeds'),
        condition('shippingRequirements'),
      ],
    },
    {
      rows: [
        {
          kind: 'switch',
          title: '进入到产业链',
          field: 'isChain',
          visible: isMember,
          // The server takes letters instead of a boolean. A switch that was left unset counts as
          // off and gives 'F'.
          send: isOn => ({ isChain: isOn ? ('T' as const) : ('F' as const) }),
        },
      ],
    },
    {
      rows: [
        {
          kind: 'pictures',
          title: '产品图片',
          field: 'purchaseImage',
          folder: app._const.img_url_122,
          max: 6,
          full: '最多添加6张产品图片',
          format: { ...pictureFormat, aspectRatio: 4 / 3 },
          upload: 'upd_file_image',
        },
      ],
    },
  ])
}
