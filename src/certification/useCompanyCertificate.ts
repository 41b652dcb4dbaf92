/*
 * Runs the two-step application of a company, with a picture and a row form for each step. One
 * reading of the own company suggests values to both forms and, after a refusal, tells the
 * reasons. The page gets the steps with their completeness checks, while submit gathers both into
 * a single request. An answer that gets lost is settled by asking for the audit state.
 */
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { checkMobile, verifyLetterNumber } from '@/helpers/validators'
import { readOwnCompany } from '@/services/ownAccount'
import { atMost, must } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { takesTwoLines } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { pictureFormat } from '@/ui/pickers/outputSize'
import licenceDrawing from './art/licence.svg'
import { identityCard } from './identityCard'
import { credential, fixed, pastDay, realName, typed } from './rows'
import { usePapers } from './usePapers'
import { useReasons } from './useReasons'

/** A company shows its certificate, then the identity card of its legal representative. */
export function useCompanyCertificate() {
  const app = useApp()
  const tellReasons = useReasons()
  const companyId = app.me.companyNo

  // No format or file name is given, so the picture goes out under the name of the chosen file.
  const licence = usePapers([
    {
      field: 'upd_file_businessLicense',
      caption: '上传证件',
      drawing: licenceDrawing,
      missing: '请选择证件图片',
    },
  ])
  const company = useRowForm(
    [
      {
        rows: [
          credential(app, 'papers_type'),
          typed('证件号码', 'papers_num', [must(verifyLetterNumber, '证件号码只能是数字和字母组合')]),
          {
            ...typed('企业全称', 'companyNameCn', [atMost(20, '企业全称在20个字以内')]),
            long: takesTwoLines(app.me.name),
          },
          pastDay('成立时间', 'registDate', '你选择的时间不能大于当前时间'),
          regionRow('企业地址', 'cityName', '请选择'),
          typed('详细地址', 'addr', [atMost(50, '请输入详细地址，不超过50个字')], {
            panelTitle: '请输入详细地址',
            panel: '请输入详细地址',
          }),
        ],
      },
    ],
    { checkFirst: ['papers_type', 'papers_num', 'companyNameCn', 'cityName'] },
  )

  // The field is spelled `varso` in this request, whereas the investor forms send `verso`.
  const card = usePapers(
    identityCard(['id_images_front', 'id_images_varso'], '法人身份证', {
      format: { ...pictureFormat, aspectRatio: 1.6 },
      // The sides count from 0: the front becomes farenzhengjian0.png, the back
      // farenzhengjian1.png.
      fileName: side => `farenzhengjian${side}.png`,
    }),
  )
  const person = useRowForm(
    [
      {
        rows: [
          fixed('证件类型', 'cardKind'),
          typed('证件号码', 'papersNum', [must(({ length }) => length === 18, '请输入18位的身份证号')], {
            panelTitle: '身份证号',
          }),
          typed('法人姓名', 'owner', [realName('法人姓名在5个字以内')]),
          typed('手机号码', 'ownerTelphone', [must(checkMobile, '你输入的手机号码不正确')], { keyboard: 'tel' }),
        ],
      },
    ],
    { missing: ({ field, title }) => `请输入${field === 'papersNum' ? '身份证号' : title}` },
  )
  // The row is required but can't be edited, so it needs its value from here; it is shown and not
  // sent.
  person.fill({ cardKind: '居民身份证' })

  // The reading belongs to the first form but fills the second as well.
  void company.read(async () => {
    const record = await readOwnCompany(app, { stationType: 11 })
    if (!record) return undefined
    const { cityName, companyNameCn, usrCompanyStation: station } = record
    company.suggest({ cityName: cityName ? { text: cityName } : undefined, companyNameCn })
    // A missing station gives NaN and skips this branch, so the station exists wherever it is
    // asserted below.
    if (Number(station?.auditState) === 2) {
      // Two similar names: `papers_num` is the number of the certificate, `papersNum` in the
      // person's form that of the identity card. The kind, founding day and detailed address
      // aren't suggested and must be given again.
      company.suggest({ papers_num: station!.papersNum ?? '' })
      person.suggest({
        owner: record.owner ?? '',
        ownerTelphone: record.ownerTelphone ?? '',
        papersNum: record.papersNum ?? '',
      })
      tellReasons(station!.reason)
    }
    // The values were already handed over by suggest; an object, unlike the undefined above, tells
    // that the record could be read.
    return {}
  })

  async function submit() {
    // Both steps go out in one request, so nothing is sent while either lacks a valid answer.
    const about = company.collect()
    const owner = person.collect()
    if (!about || !owner) return
    // The order of the keys is the order of the sent fields, which the tests compare.
    const fields = {
      ...licence.chosen(),
      cityName: about.cityName,
      addr: about.addr,
      companyNameCn: about.companyNameCn,
      papers_type: about.papers_type,
      papers_num: about.papers_num,
      companyId,
      ...card.chosen(),
      owner: owner.owner,
      ownerTelphone: owner.ownerTelphone,
      papersNum: owner.papersNum,
      auditState: 0,
      stationType: 11,
      registDate: about.registDate,
    } as const
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: 'certificate of a company',
        content: fields,
        takesCorrections: true,
        // State 0 means in review, which shows that papers have arrived even if the answer was
        // lost. A reply without data doesn't count as arrived.
        async isSo() {
          const { data } = await app.post('/compStation/queryAuditState', { companyNo: companyId })
          return data && Number(data.auditState) === 0
        },
        send: () => app.post('/y1023/fileBatchUploadPublish', fields),
      }),
    )
    // A refusal keeps the form open with its answers for another attempt.
    if (!isDone(answer)) return app.$toast.show('提交失败')
    // The name shown for the account follows the application at once, without waiting for the
    // review, but only after it was accepted.
    app.storage.set('companyNameCn', about.companyNameCn)
    app.back()
  }

  return {
    title: '企业认证',
    steps: [
      {
        name: '企业信息',
        form: company,
        papers: licence,
        needs: ['拍摄证件要求：', '正规的营业执照；', '拍摄时确保营业执照'],
        // Pictures are checked first, and the rows aren't looked at while one is missing, so the
        // user is told of one gap at a time.
        isComplete: () => licence.areComplete() && !!company.collect(),
      },
      {
        name: '法人信息',
        form: person,
        papers: card,
        needs: ['身份证图片要求：', '大陆公民持有的本人有效二代身份证；', '拍摄时确保身份证'],
        isComplete: () => card.areComplete() && !!person.collect(),
      },
    ],
    submit,
  } as const
}
