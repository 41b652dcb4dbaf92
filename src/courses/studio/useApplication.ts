/*
 * Gathers what an account enters to be allowed to teach and sends it as one application, with one
 * set of forms for a company and another for a person. Both sets hand out the same shape: a read,
 * a list of blocks that pair a form with its pictures, and a submit. They share the code that
 * fetches an earlier application, fills it in through a callback and remembers its number. Reading
 * has to come before submitting, because that number goes out with the fields and marks them as an
 * application sent again. Submitting gives undefined as soon as one check fails.
 */
import cardDrawing from '@/certification/art/licence.svg'
import { identityCard } from '@/certification/identityCard'
import { fixed, typed } from '@/certification/rows'
import { usePapers, type Paper } from '@/certification/usePapers'
import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { sure } from '@/core/reply'
import { noFile } from '@/helpers/files'
import { isBlank } from '@/helpers/texts'
import { checkMobile } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { useRowForm } from '@/ui/forms/useRowForm'
import type { TeachingApplication } from '../calls'

/**
 * The value is the position counted from one, so 专业证书 at index 2 is sent as "3". Reordering the
 * names would change what already stored numbers stand for.
 */
const certificates = ['教师资格证', '高学历证书', '专业证书', '其他'].map((text, at) => ({
  text,
  value: String(at + 1),
}))
const paperNeeds = ['拍摄要求：', '请提供正规且在有效期的资质证书；', '拍摄时确保证书']
const cardNeeds = ['拍摄身份证要求：', '大陆公民持有的本人有效二代身份证；', '拍摄时确保身份证']

const certificate = (caption: string, missing: string): Paper<'certificate_image'> => ({
  field: 'certificate_image',
  caption,
  drawing: cardDrawing,
  missing,
})

/** What both kinds of accounts have in common: `show` fills in what was sent before. */
function useSending(show: (known: TeachingApplication) => void) {
  const app = useApp()
  const owner = app.me.owner('companyNo', 'craftsmanId')
  // Stays empty until read finds a record; an empty one means that no number is sent.
  let id = ''
  const ask = () => app.post('/zrClassCertification/selectZrClassCertification', owner)

  return {
    /** Any answer without a record is that of somebody who has never applied. */
    async read() {
      const { data } = (await ask()) as { data?: TeachingApplication | null }
      if (!data) return {}
      id = data.id
      show(data)
      // Number treats 0 and "0" alike, and a state that is undefined becomes NaN and shows no
      // alert. The form is already filled by then, so the user can correct the refused
      // application.
      if (Number(data.authenticationState) === 0) {
        const { causeOfFailure } = data
        const content = isBlank(causeOfFailure ?? '') ? '<div>审核已拒绝，请重新认证</div>' : causeOfFailure!
        void app.zarnAlertShow({ title: '拒绝原因', content })
      }
      // Nothing is left to hand back, since show has already put the known values into the forms.
      return {}
    },
    // A function rather than a value, because the number is known only after read and has to be
    // looked up at the moment of sending.
    knownId: () => (id ? { id } : {}),
    send: (entry: object, fields: FormOf<'/zrClassCertification/insertZrClassCertificationApp'>) =>
      app.makeSure({
        name: 'application to teach',
        entry,
        content: fields,
        // State 5 is what counts as arrived. Asking merely whether a record exists would not do,
        // as a refused application in state 0 is also a record.
        isSo: async () => Number(sure(await ask()).data?.authenticationState) === 5,
        send: () => app.post('/zrClassCertification/insertZrClassCertificationApp', fields),
      }),
  }
}

function useTeacher() {
  const app = useApp()
  const papers = usePapers([certificate('上传证书', '请上传证书图片')])
  const form = useRowForm(
    [
      {
        rows: [
          fixed('用户信息', 'standing'),
          typed('手机号码', 'applicantTelephone', [must(checkMobile, '请输入正确的手机号码')], { keyboard: 'tel' }),
          {
            kind: 'choice',
            title: '资格证书',
            field: 'certificateType',
            prompt: '请选择',
            required: true,
            missing: '请选择证书类型',
            choices: () => certificates,
            picker: { title: '证书类型' },
          },
        ],
      },
    ],
    {},
  )
  form.fill({ standing: '已实名' })
  const sending = useSending(known => {
    // The stored type is turned into text to match the values "1" to "4"; an unknown type leaves
    // the choice open.
    form.fill({
      applicantTelephone: known.applicantTelephone ?? '',
      certificateType: certificates.find(({ value }) => value === String(known.certificateType)),
    })
    keepPicture(papers.stored, 'certificate_image', app.settings.serverIpAndPort, known)
  })
  // The empty files come first so that a chosen picture replaces its own. A person is asked only
  // for the certificate, so both card pictures go out empty. The assertions on phone and type rely
  // on submit having collected the form before.
  const fields = () => ({
    certificate_image: noFile(),
    id_images_front: noFile(),
    id_images_verso: noFile(),
    ...papers.chosen(),
    craftsmanId: app.me.craftsmanId,
    organType: 0 as const,
    applicantTelephone: form.values.applicantTelephone!,
    certificateType: form.values.certificateType!.value as string,
    ...sending.knownId(),
  })
  return {
    read: sending.read,
    blocks: [{ form, papers, needs: paperNeeds, isCard: false }],
    submit: () => (form.collect() && papers.areComplete() ? sending.send(form, fields()) : undefined),
  }
}

/**
 * For each picture field, the folder it is stored under and the name that the application record
 * gives it.
 */
const folders = {
  certificate_image: ['certification/images', 'certificateImage'],
  id_images_front: ['course/idImagesFront', 'idImagesFront'],
  id_images_verso: ['course/idImagesVerso', 'idImagesVerso'],
} as const

function keepPicture<Field extends keyof typeof folders>(
  stored: Map<Field, string>,
  field: Field,
  server: string,
  known: TeachingApplication,
) {
  // A front picture a.png, for example, becomes the server followed by
  // /images/durazad/course/idImagesFront/a.png. Without a name in the record nothing is set, so
  // the picture still counts as not stored.
  const [folder, name] = folders[field]
  if (known[name]) stored.set(field, `${server}/images/durazad/${folder}/${known[name]}`)
}

function useSchool() {
  const app = useApp()
  const licence = usePapers([certificate('上传许可证', '请上传许可证')])
  // The messages go by position: index 0 is the front (正) and index 1 the back (反), so the order
  // of the two fields matters.
  const card = usePapers(
    identityCard(['id_images_front', 'id_images_verso'], '').map((side, at) => ({
      ...side,
      missing: `请上传${at ? '反' : '正'}面身份证图片`,
    })),
  )
  const school = useRowForm([
    {
      title: '机构信息',
      rows: [
        fixed('企业信息', 'standing'),
        typed('机构名称', 'mechanismName', [atMost(60, '机构名称在60个字以内')]),
        { ...regionRow('机构地址', 'cityName', '请选择'), required: false, send: undefined },
        typed('详细地址', 'address', [atMost(60, '详细地址在60个字以内')]),
        fixed('资格证书', 'paper'),
      ],
    },
  ])
  const person = useRowForm([
    {
      title: '申请人信息',
      rows: [
        typed('申请人', 'applicantName', [atMost(15, '申请人在15个字以内')]),
        typed('联系电话', 'applicantTelephone', [must(checkMobile, '请输入正确的联系电话')], { keyboard: 'tel' }),
        fixed('证件类型', 'paper'),
        typed('证件号码', 'cardMunber', [must(text => text.length === 18, '请输入正确的身份证号码')]),
      ],
    },
  ])
  school.fill({ standing: '已认证', paper: '办学许可证' })
  person.fill({ paper: '身份证' })
  const sending = useSending(known => {
    const { mechanismName, address, cityName, applicantName, applicantTelephone, cardMunber } = known
    // Only the text of the region is stored, so the choice is rebuilt from that alone; this is
    // enough, as fields reads nothing but its text.
    school.fill({
      mechanismName: mechanismName ?? '',
      address: address ?? '',
      cityName: cityName ? { text: cityName } : undefined,
    })
    person.fill({
      applicantName: applicantName ?? '',
      applicantTelephone: applicantTelephone ?? '',
      cardMunber: cardMunber ?? '',
    })
    const { serverIpAndPort } = app.settings
    keepPicture(licence.stored, 'certificate_image', serverIpAndPort, known)
    for (const side of ['id_images_front', 'id_images_verso'] as const) {
      keepPicture(card.stored, side, serverIpAndPort, known)
    }
  })
  /** Asked for last of what is entered. */
  function hasPlace() {
    // The region row is set to not required and sends nothing by itself, so this check and fields
    // do both jobs for it.
    if (!school.values.cityName) school.refuse('cityName', '请选择机构地址')
    return Boolean(school.values.cityName)
  }
  // Both forms and both sets of pictures merge into one request. The asserted cityName holds only
  // after hasPlace has passed.
  function fields() {
    const { mechanismName = '', address = '', cityName } = school.values
    const { applicantName = '', applicantTelephone = '', cardMunber = '' } = person.values
    return {
      certificate_image: noFile(),
      id_images_front: noFile(),
      id_images_verso: noFile(),
      ...licence.chosen(),
      ...card.chosen(),
      companyNo: app.me.companyNo,
      organType: 1 as const,
      cityName: cityName!.text,
      mechanismName,
      address,
      applicantName,
      applicantTelephone,
      cardMunber,
      ...sending.knownId(),
    }
  }
  return {
    read: sending.read,
    blocks: [
      { form: school, papers: licence, needs: paperNeeds, isCard: false },
      { form: person, papers: card, needs: cardNeeds, isCard: true },
    ],
    // The chain stops at the first part that fails, so the user is told of one part at a time:
    // school, person, region, licence, then card.
    submit: () =>
      school.collect() && person.collect() && hasPlace() && licence.areComplete() && card.areComplete()
        ? sending.send(school, fields())
        : undefined,
  }
}

/** What a person or a company tells to be allowed to teach. */
export const useApplication = () => (useApp().me.isCompany ? useSchool() : useTeacher())
