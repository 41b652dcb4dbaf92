/*
 * Builds the form for a new company and the data to send for it. While rows are checked, the
 * server is asked about the name, the city and the industry, and what it answers is kept in
 * variables beside the form. The last check of the name and the collected data read these, so the
 * rows have to be checked before the codes are right. isBrief decides which rows are shown and
 * which must be filled in.
 */
import { useApp } from '@/core/app'
import type { Fields } from '@/core/request'
import { loadIndustryTypePicker, loadRegions } from '@/data/load'
import { townOf } from '@/data/regions'
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { foundingDate } from '@/personal/profile/foundingDate'
import { asText, lineOf } from '@/personal/profile/rowsOfTexts'
import { useMapPoint } from '@/services/mapPoint'
import { atMost, must } from '@/ui/forms/checks'
import type { Chosen, FormRow } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { fitting } from '@/ui/pickers/outputSize'

const taken = '企业名称重复！请重新输入'

/** The form that creates a company; with the second template it asks for less, but for whom to call. */
export function useNewCompany(isBrief: boolean) {
  const app = useApp()
  // Set by isFree and read by the last check of the name row, which is a function so that it sees
  // the value of that moment.
  let isNameTaken = false
  // This and the industry's number are empty until a lookup succeeds; a later one that finds
  // nothing leaves the last value in place.
  let cityCode = ''
  let industryTypeId = ''

  // Makes a typed row with its usual prompt. Must keeps a literal true, or false when it is left
  // out, in the type of required; with !isBrief it is a plain boolean.
  const enter = <const Field extends string, Must extends boolean = false>(title: string, field: Field, must?: Must) =>
    ({
      ...lineOf(title, field),
      prompt: `点击此处输入${title}`,
      required: (must ?? false) as Must,
      starred: must,
    }) as const

  async function isFree(companyName: string) {
    const answer = await app.withMask('正在检测公司名称可用性', () =>
      app.post('/usrCompany/queryCompanyName', { companyName }),
    )
    // The data may be missing, a single record or a list, and flattening makes a list of each:
    // nothing gives length 0, one record 1, an empty list 0. Any entry means that the name is
    // taken.
    isNameTaken = [answer.data ?? []].flat().length > 0
    if (isNameTaken) app.$toast.show('公司名称重复，请重新输入')
    return !isNameTaken
  }

  async function findCity(region: string) {
    // The server looks a place up by its full name, joined with commas: "广东省 东莞市" becomes
    // "中国,广东省,东莞市".
    const mergerName = ['中国', ...region.split(' ')].join()
    const found = await app.withMask('', () => app.post('/y1004/getCityIdByMergerName', { mergerName }))
    cityCode = found?.cityCd ?? cityCode
    if (!found?.cityCd) app.$toast.show('获取信息失败')
    // A code is what counts as found; an answer without one fails the row just like no answer.
    return !!found?.cityCd
  }

  async function findIndustry(industryName: string) {
    // Unlike the other two lookups, this one catches a failed call, which then ends in the toast
    // below and a false instead of a rejection.
    const answer = await app
      .withMask('', () => app.post('/y1004/getIndustryTypeId', { industryName }))
      .catch(console.error)
    industryTypeId = answer?.data?.industryId ?? industryTypeId
    if (!answer?.data) app.$toast.show('获取分类信息失败')
    return !!answer?.data
  }

  /** Names, cities and industries count once the server knows them. */
  async function checkRow(fields: Fields, { field }: FormRow) {
    // Fields other than these three have nothing to ask the server and give undefined.
    const text = String(fields[field])
    if (field === 'companyNameCn') return isFree(text)
    if (field === 'cityName') return findCity(text)
    if (field === 'industryTypeName') return findIndustry(text)
  }

  // Rows spread enter first, so that what follows can replace its defaults, as phone does with the
  // prompt and remarks with the kind. checkFirst names the fields that the chosen variant
  // requires, except the picture; a row that becomes required belongs there too.
  const form = useRowForm(
    [
      {
        rows: [
          {
            ...enter('联系人', 'linker', true),
            visible: () => isBrief,
            checks: [atMost(6, '联系人字数不能超过6个字')],
          },
          {
            ...enter('电话号码', 'phone', true),
            visible: () => isBrief,
            prompt: '点击此处输入手机号码',
            missing: '请输入手机号码',
            keyboard: 'tel',
            checks: [must(checkMobile, '手机号格式错误，请检查！')],
          },
          {
            kind: 'picture',
            title: '企业头像',
            field: 'upd_file_logo',
            required: true,
            starred: true,
            prompt: '点击此处选择头像',
            missing: '请选择企业头像',
            format: fitting(888, 888, 1),
            fileName: 'exampleLogo.png',
          },
          { ...enter('企业全称', 'companyNameCn', true), lastChecks: [() => isNameTaken && taken] },
          {
            ...enter('企业简介', 'remarks'),
            kind: 'lines',
            checks: [atMost(1000, '企业简介最多可输1000个字')],
          },
          enter('企业法人', 'owner', !isBrief),
        ],
      },
      {
        rows: [
          {
            kind: 'choice',
            title: '所在城市',
            field: 'cityName',
            required: true,
            starred: true,
            prompt: '点击此处选择所在城市',
            choices: loadRegions,
            take: asText,
            // Street and map point were those of the former one.
            changed: values => (values.addr = values.point = undefined),
          },
          {
            kind: 'other',
            title: '地图选点',
            field: 'point',
            required: !isBrief,
            starred: !isBrief,
            prompt: '请选择',
            missing: '请完成地图选点',
            open: choosePoint,
            // One row is sent as two fields, lng and lat. Without a point the empty object adds
            // neither, and collect below puts empty strings for both.
            send: (point: Chosen | undefined) => (point?.value ?? {}) as { lng?: number; lat?: number },
          },
          enter('详细街道', 'addr'),
        ],
      },
      {
        rows: [
          { ...foundingDate(), required: !isBrief, starred: !isBrief, prompt: '点击此处选择成立时间' },
          {
            ...enter('主营业务', 'mainBusiness', true),
            kind: 'lines',
            checks: [atMost(300, '主营业务最多可输300个字')],
          },
          { ...enter('次营业务', 'subBusiness'), kind: 'lines', checks: [atMost(300, '次营业务最多可输300个字')] },
          {
            kind: 'choice',
            title: '所属行业',
            field: 'industryTypeName',
            required: true,
            starred: true,
            prompt: '点击此处选择行业',
            missing: '请选择行业',
            choices: loadIndustryTypePicker,
            take: asText,
          },
          {
            ...enter('邮箱', 'email', !isBrief),
            keyboard: 'email',
            checks: [must(verifyEmail, '邮箱格式不正确')],
          },
          enter('传真', 'fax'),
        ],
      },
    ],
    {
      checkRow,
      checkFirst: [
        ...(isBrief ? ['linker', 'phone'] : ['owner', 'registDate', 'email', 'point']),
        'companyNameCn',
        'cityName',
        'mainBusiness',
        'industryTypeName',
      ],
    },
  )

  function choosePoint() {
    // The map is opened for the town of the chosen city, so the city has to come first; changing
    // it later clears the point again.
    const region = form.values.cityName?.text
    if (region) app.selectMapNavigation(townOf(region))
    else app.$toast.show('请选择先选择所在城市')
  }

  useMapPoint(form)

  /** What the server wants to know of the company, when the form is complete. */
  function collect() {
    // Optional fields that the form leaves out are sent as empty strings, so both variants send
    // the same set of keys. The city's code and the industry's number come from the lookups and
    // not from the form, which only knows their names.
    const sent = form.collect()
    if (!sent) return undefined
    return {
      linker: sent.linker ?? '',
      phone: sent.phone ?? '',
      upd_file_logo: sent.upd_file_logo,
      lng: sent.lng ?? '',
      lat: sent.lat ?? '',
      companyNameCn: sent.companyNameCn,
      owner: sent.owner ?? '',
      addr: sent.addr ?? '',
      mainBusiness: sent.mainBusiness,
      subBusiness: sent.subBusiness ?? '',
      registDate: sent.registDate ?? '',
      email: sent.email ?? '',
      fax: sent.fax ?? '',
      remarks: sent.remarks ?? '',
      industryTypeId,
      industryTypeName: String(sent.industryTypeName),
      cityCode,
      cityName: String(sent.cityName),
      craftsmanId: app.me.craftsmanId,
    } as const
  }

  return { form, collect }
}
