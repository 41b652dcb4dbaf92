/*
 * Builds the form on which a person's own profile is shown and edited. The read fills the rows and
 * the keys `usrName` and `headImg`, then a second call looks up the name of the person's company.
 * Each entered row is sent by itself through `saveRow`, after which its `changed` hook updates
 * storage or the shown picture.
 */
import { useApp } from '@/core/app'
import { usePresence, useToast } from '@/core/presence'
import { unlessRefused } from '@/core/reply'
import { useUnread } from '@/core/unread'
import { loadIndustryTypePicker, loadRegions } from '@/data/load'
import { defaultHead } from '@/helpers/art'
import { plainText } from '@/helpers/markup'
import { userClassOf } from '@/helpers/texts'
import { checkMobile, verifyEmail, verifyInteger } from '@/helpers/validators'
import { readOwnPerson } from '@/services/ownAccount'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import { asText, lineOf } from './rowsOfTexts'
import { useFieldStore } from './useFieldStore'

const picture = 'upd_file_craftsman_logo'

/** The profile of the person who is signed in. */
export function usePersonProfile() {
  const app = useApp()
  const toast = useToast()
  const isHere = usePresence()
  const { storage, _const } = app
  const { craftsmanId } = app.me
  // The screen that opens this one hands over whether the person is attested, and the row with the
  // real name depends on it. `Number` lets a 1 that arrives as text count too.
  const isNamed = Number(app.handed('pInfo').TrueName) === 1

  // Unlike a company's logo, a missing portrait is replaced by a default picture, so the row has
  // something to show.
  const headOf = (name?: string | null) => (name ? _const.img_url_130 + name : defaultHead)

  // Shared by the first filling and by the check that `saveRow` makes after a lost answer.
  const read = () => readOwnPerson(app)
  const saveRow = useFieldStore({
    picture: 'headImg',
    read,
    edit: fields => app.post('/y1012/editUsrCraftsman', { craftsmanId, ...fields }),
    editPicture: file => app.post('/y1012/editUsrCraftsmanLogo', { ...file, craftsmanId }),
  })

  const { tryRead } = useUnread()
  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'picture',
            title: '头像',
            field: picture,
            isFace: true,
            format: { ...pictureFormat, aspectRatio: 1 },
            fileName: 'pImg.png',
            // Reads storage, not the picked file: `saveRow` has already set `headImg` there to the
            // name that the server gave.
            changed: values => (values[picture] = headOf(storage.get('headImg'))),
          },
          {
            ...lineOf('昵称', 'usrName'),
            checks: [atMost(8, '昵称不能超过8个字符')],
            changed: ({ usrName }) => storage.set('usrName', String(usrName)),
          },
          { kind: 'text', title: '真实姓名', field: 'realName', readonly: true, visible: () => isNamed },
          {
            kind: 'choice',
            title: '性别',
            field: 'sex',
            prompt: '请选择',
            choices: () => _const.sexList,
            take: asText,
          },
          { ...lineOf('年龄', 'age'), keyboard: 'numeric', checks: [must(verifyInteger, '年龄只能是整数')] },
        ],
      },
      {
        rows: [
          {
            kind: 'choice',
            title: '所在城市',
            field: 'address',
            prompt: '请选择',
            choices: loadRegions,
            take: asText,
          },
          {
            kind: 'choice',
            title: '所属行业',
            field: 'mainBusiness',
            long: true,
            prompt: '请选择',
            choices: loadIndustryTypePicker,
            take: asText,
            // For a person `mainBusiness` holds the chosen industry, while for a company the same
            // name holds a typed text and `industryTypeName` the industry. Both profiles write the
            // same key `userClass`.
            changed: ({ mainBusiness }) =>
              storage.set('userClass', userClassOf((mainBusiness as { text: string }).text)),
          },
          {
            kind: 'lines',
            title: '个人简介',
            field: 'remarks',
            prompt: '点击查看',
            shows: '',
            panel: '请输入个人简介',
          },
          {
            kind: 'other',
            title: '所在企业',
            field: 'company',
            prompt: '请选择',
            // Leads to another screen instead of a panel, so this row sends nothing through
            // `saveRow`.
            open: () => app.push('companyList'),
          },
        ],
      },
      {
        rows: [
          lineOf('微信号', 'openid'),
          { ...lineOf('邮箱', 'email'), keyboard: 'email', checks: [must(verifyEmail, '邮箱格式不正确')] },
          {
            ...lineOf('联系方式', 'contactNumber', '联系电话'),
            keyboard: 'tel',
            checks: [must(checkMobile, '联系电话输入不正确')],
          },
        ],
      },
    ],
    { saveRow },
  )

  // The form takes the company's name from this second call. When the reply is refused or empty
  // the user is told, and the row keeps what it had.
  async function showCompany(companyId: string) {
    const company = unlessRefused(await app.post('/usrCompany/searchOneNew', { companyId }))
    if (company) form.fill({ company: { text: company.companyNameCn } })
    else toast('获取信息失败！')
  }

  void form.read(async () => {
    const person = await read()
    if (!person) return undefined
    const { companyNo, usrName, headImg } = person
    // `saveRow` compares `headImg` in storage with the record when the answer to a picture was
    // lost. A key left from an earlier picture would pass for a successful upload.
    if (isHere()) storage.setAll({ usrName, headImg })
    // Not awaited, so the other rows needn't wait for the company's name. Until it arrives the row
    // holds a single space, which marks it as chosen; a person without a company gets no such
    // call.
    if (companyNo) void tryRead(() => showCompany(companyNo))
    // Keeps an empty text from counting as a choice.
    const chosen = (text?: string | null) => (text ? { text } : undefined)
    return {
      [picture]: headOf(headImg),
      usrName,
      realName: person.realName ?? '',
      sex: chosen(person.sex),
      age: String(person.age ?? ''),
      address: chosen(person.address),
      mainBusiness: chosen(person.mainBusiness),
      remarks: plainText(person.remarks),
      openid: person.openid ?? '',
      email: person.email ?? '',
      contactNumber: person.contactNumber ?? '',
      // Its name follows.
      company: person.companyNo ? { text: ' ' } : undefined,
    }
  })

  return form
}
