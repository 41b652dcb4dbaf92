/*
 * Builds the form on which a company's profile is shown and edited row by row. One read of the
 * company fills the rows, brings the name and logo in storage up to date and sets the review
 * states that lock some rows. Later each entered row goes to the server by itself through
 * `saveRow`, and its `changed` hook then carries the stored value on to storage or to what the row
 * shows.
 */
import { ref } from 'vue'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { useScreen } from '@/core/screen'
import { loadIndustryTypePicker, loadRegions } from '@/data/load'
import { townOf } from '@/data/regions'
import { fmtDay } from '@/helpers/dates'
import { plainText } from '@/helpers/markup'
import { userClassOf } from '@/helpers/texts'
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { readOwnCompany } from '@/services/ownAccount'
import { atMost, must } from '@/ui/forms/checks'
import { takesTwoLines, type Chosen } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import { foundingDate } from './foundingDate'
import { asText, lineOf } from './rowsOfTexts'
import { useFieldStore } from './useFieldStore'

/**
 * The form's name for the picture differs from the record's `companyLogo`: the row holds a full
 * address, the record and storage just the file's name.
 */
const picture = 'upd_file_company_logo_new'
/**
 * These two states lock rows. Another one, such as 2, locks nothing by itself.
 */
const [inReview, passed] = [0, 1]
/**
 * Takes the place of a missing state. Without it `Number(null)` would give 0, which is `inReview`,
 * and lock the rows.
 */
const neverAsked = 9

/** A text of several lines, behind "点击查看". */
const linesOf = <const Field extends string>(title: string, field: Field) =>
  ({
    kind: 'lines',
    title,
    field,
    required: true,
    prompt: '点击查看',
    shows: '',
    panel: `请输入${title}`,
    missing: `请输入${title}`,
  }) as const

/** "<0.01mm" begins no tag. */
const withoutMarkup = (text: string) => text.replace(/<\/?[a-z][^>]*>/gi, '')

/** The profile of the company that the user acts for. */
export function useCompanyProfile() {
  const app = useApp()
  const { storage, _const } = app
  const isHere = usePresence()
  // Taken once at setup, so the edits sent from this form keep naming the same company.
  const companyId = app.me.companyNo
  /** Of the company's information and of its certification. */
  const reviews = ref([neverAsked, neverAsked])

  // Without a name there is no address at all, rather than one that ends in the bare folder.
  const logoOf = (name?: string | null) => (name ? _const.img_url_126 + name : undefined)

  /** While either review runs, and after it was passed, the rows that name the company are fixed. */
  const fixed = (what: string, named = what) => ({
    // One of the two reviews is enough: with the states 2 and 1 the rows are locked by the second.
    isLocked: () => reviews.value.some(state => state === inReview || state === passed),
    mayChange() {
      // A running review is named before a passed one, so the states 0 and 1 give the text about
      // waiting. With neither, the `&&` leaves false and the change is allowed.
      const reason = reviews.value.includes(inReview)
        ? `你提交的认证信息正在审核，审核期间无法修改${named}`
        : reviews.value.includes(passed) &&
          `你提交的认证信息已通过审核，无法修改${named}，如需修改请重新到认证页面重新提交认证信息`
      if (reason) void app.zarnAlertShow({ content: `<div>${reason}</div>` })
      return !reason
    },
  })

  // Serves the first filling and also `saveRow`, which looks into the record when an answer was
  // lost.
  const read = () => readOwnCompany(app)
  const saveRow = useFieldStore({
    picture: 'companyLogo',
    read,
    edit: fields => app.post('/y1012/editUsrCompany', { companyId, ...fields }),
    editPicture: file => app.post('/y1012/editUsrCompanyLogoNew', { ...file, companyId }),
  })

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'picture',
            title: '企业头像',
            field: picture,
            starred: true,
            format: { ...pictureFormat, aspectRatio: 1 },
            fileName: 'eImg.png',
            // `saveRow` has put the name given by the server into storage before this runs, so the
            // address is built from that name and not from the picked file.
            changed: values => (values[picture] = logoOf(storage.get('companyLogo'))),
          },
          {
            ...lineOf('企业全称', 'companyNameCn'),
            ...fixed('企业全称'),
            long: takesTwoLines(app.me.name),
            starred: true,
            changed: ({ companyNameCn }) => storage.set('companyNameCn', String(companyNameCn)),
          },
          { ...lineOf('企业法人', 'owner'), ...fixed('法人信息'), starred: true },
          { ...foundingDate(), ...fixed('成立时间'), prompt: '请选择', starred: true },
          {
            ...linesOf('企业简介', 'remarks'),
            checks: [atMost(1000, '企业简介最多可输1000个字')],
            // Strips tags from what is sent, while `changed` does the same to the row, so both
            // hold the same text. "<b>CNC</b>" becomes "CNC".
            send: (text: string | undefined) => ({ remarks: withoutMarkup(text ?? '') }),
            changed: values => (values.remarks = withoutMarkup(String(values.remarks))),
          },
          {
            kind: 'choice',
            title: '企业地址',
            field: 'cityName',
            prompt: '请选择',
            starred: true,
            choices: loadRegions,
            take: asText,
            ...fixed('企业地址'),
          },
          { kind: 'text', title: '详细地址', field: 'addr', long: true, prompt: '请选择', open: choosePoint },
        ],
      },
      {
        rows: [
          linesOf('经营性质', 'factoryNature'),
          lineOf('企业网站', 'webAddr'),
          {
            ...linesOf('主营业务', 'mainBusiness'),
            starred: true,
            checks: [atMost(300, '主营业务最多可输300个字')],
          },
          { ...linesOf('次营业务', 'subBusiness'), checks: [atMost(300, '次营业务最多可输300个字')] },
          {
            kind: 'choice',
            title: '所属行业',
            field: 'industryTypeName',
            long: true,
            prompt: '请选择',
            starred: true,
            choices: loadIndustryTypePicker,
            take: asText,
            // The class is cut from the chosen path: "工业产品 刀具类 材料" gives "工业产品 刀具类 ". The menu
            // compares this key with its chain type.
            changed: ({ industryTypeName }) => storage.set('userClass', userClassOf((industryTypeName as Chosen).text)),
          },
        ],
      },
      {
        rows: [
          { ...lineOf('联系人', 'linker'), starred: true },
          {
            ...lineOf('电话号码', 'phone', '电话'),
            keyboard: 'tel',
            checks: [must(checkMobile, '手机号格式错误，请检查！')],
          },
          {
            ...lineOf('邮箱', 'email'),
            starred: true,
            keyboard: 'email',
            checks: [must(verifyEmail, '邮箱格式不正确')],
          },
          lineOf('传真', 'fax'),
          lineOf('微信公众号', 'wxAppid'),
        ],
      },
    ],
    { saveRow },
  )

  // The map needs a town to start from, which comes from the city row. The chosen point comes back
  // through `selectMapSucc`, not as a result of this call.
  function choosePoint() {
    const town = townOf(form.values.cityName?.text ?? '')
    if (town) app.selectMapNavigation(town)
    else app.$toast.show('请先选择城市')
  }

  // The point isn't typed in a panel, so it is saved here by hand, and the row changes after the
  // server has taken it. The kind "text" sends it as a plain field; an empty address is ignored.
  useScreen({
    async selectMapSucc({ address }) {
      if (address && (await saveRow({ addr: address }, { kind: 'text' }))) form.fill({ addr: address })
    },
  })

  void form.read(async () => {
    const company = await read()
    if (!company) return undefined
    const { companyNameCn, companyLogo } = company
    // Storage must follow the record before a picture is sent: after a lost answer `saveRow` takes
    // a difference between the two as proof that the new picture was stored. An outdated key would
    // make it report success.
    if (isHere()) storage.setAll({ companyNameCn, companyLogo })
    // The company's own review comes first, its certification's second. A company without
    // `usrCompanyStation` gets 9 there, and a state sent as "0" becomes the number 0.
    reviews.value = [company, company.usrCompanyStation].map(review => Number(review?.auditState ?? neverAsked))
    // An empty text means that nothing was chosen, so it must not become a choice with an empty
    // name.
    const chosen = (text?: string | null) => (text ? { text } : undefined)
    return {
      [picture]: logoOf(companyLogo),
      companyNameCn,
      owner: company.owner ?? '',
      registDate: fmtDay(company.registDate),
      remarks: plainText(company.remarks),
      cityName: chosen(company.cityName),
      addr: company.addr ?? '',
      factoryNature: plainText(company.factoryNature),
      webAddr: company.webAddr ?? '',
      mainBusiness: plainText(company.mainBusiness),
      subBusiness: plainText(company.subBusiness),
      industryTypeName: chosen(company.industryTypeName),
      linker: company.linker ?? '',
      phone: company.phone ?? '',
      email: company.email ?? '',
      fax: company.fax ?? '',
      wxAppid: company.wxAppid ?? '',
    }
  }, '获取信息失败！')

  return form
}
