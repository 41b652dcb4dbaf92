/*
 * Builds the state behind a company's application to be listed as an investment institution: two
 * row forms, two sets of papers, and lists of members and investment cases. Opening it reads the
 * company's own account first and offers its data as suggestions, then reads the stored profile
 * and fills it in over them. Each step checks its pictures and its form through isComplete, and
 * submit gathers everything into one request. A snapshot of the reviewed fields, taken after
 * filling, lets submit tell whether an existing applicant must confirm a new review.
 */
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { checkIdentity, checkMobile, checkWord } from '@/helpers/validators'
import { readOwnCompany } from '@/services/ownAccount'
import { atMost, must } from '@/ui/forms/checks'
import { takesTwoLines } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { useSubRows } from '@/ui/forms/useSubRows'
import { fitting } from '@/ui/pickers/outputSize'
import licenceDrawing from './art/licence.svg'
import type { InvestorProfile } from './calls'
import { identityCard } from './identityCard'
import { credential, credentialOf, fixed, realName, typed } from './rows'
import { useInvestorProfile } from './useInvestorProfile'
import { usePapers } from './usePapers'

/**
 * The fields named here match what submit tests: both sets of pictures plus the values in watched.
 * Keep the two in step when either changes. The span needs the text to be shown as markup.
 */
const reviewedAgain =
  '由于您修改了工商相关的信息(<span style="color: var(--red)">证件图片、证件类型、证件号码、企业地址、法人身份证照片、法人姓名、法人身份证号码</span>)，本次提交将会重新进行审核，确认提交？'

/** A company asks to be listed as an investment institution. */
export function useInstitution() {
  const app = useApp()
  const { companyNo } = app.me
  const investor = useInvestorProfile({ companyNo, organType: 1 }, '你选择的时间有误')
  const { profile } = investor

  // Without a format the chosen file is sent as it is, whereas the identity card below is cut
  // first.
  const licence = usePapers([
    { field: 'input_image', caption: '上传证件', drawing: licenceDrawing, missing: '请选择证件图片' },
  ])
  const institution = useRowForm([
    {
      rows: [
        credential(app, 'cardType'),
        typed('证件号码', 'cardMunber', [must(text => !checkWord(text), '不是有效的证件号码')]),
        { ...fixed('企业全称', 'companyName'), long: takesTwoLines(app.me.name) },
        typed('企业地址', 'address', [atMost(50, '企业地址在50个字以内')], { panel: '请输入详细地址' }),
        typed('投资领域', 'speciality', [atMost(50, '投资领域在50个字以内')]),
      ],
    },
  ])
  const members = useSubRows(
    [
      {
        rows: [
          {
            kind: 'picture',
            title: '头像',
            field: 'usrImage',
            isFace: true,
            required: true,
            prompt: '请选择',
            missing: '请选择成员头像',
            format: fitting(500, 500, 1),
            fileName: 'headImage.png',
          },
          typed('姓名', 'usrName', [realName('姓名在5个字以内')]),
          typed('职位', 'position', [atMost(10, '职位名称在10个字以内')]),
          { ...typed('简介', 'profile', [atMost(200, '成员简介在200个字以内')]), kind: 'lines' },
        ],
      },
    ],
    { name: '成员', forget: id => investor.forget('listTeam', id) },
  )

  const card = usePapers(
    identityCard(['id_images_front', 'id_images_verso'], '法人身份证', {
      format: fitting(500, 500, 1.6),
      // The side number keeps two pictures cut in the same millisecond apart: at time
      // 1700000000000, side 0 gives 17000000000001.png and side 1 gives 17000000000002.png.
      fileName: side => `${Date.now()}${side + 1}.png`,
    }),
  )
  const person = useRowForm([
    {
      rows: [
        typed('法人姓名', 'owner', [realName('法人姓名在5个字以内')]),
        typed('身份证号', 'userCardid', [must(checkIdentity, '请输入18位的身份证号')]),
        typed('手机号码', 'telephone', [must(checkMobile, '你输入的手机号码不正确')], {
          panelTitle: '联系电话',
          keyboard: 'tel',
        }),
      ],
    },
  ])

  /** What the platform compares with the authorities' records. */
  const watched = () => {
    const { cardType, cardMunber, address } = institution.values
    const { owner, userCardid } = person.values
    // Only the value of the card type counts, so a differing label is no change. Telephone and
    // investment field are left out, so editing them alone asks for no new review.
    return JSON.stringify([cardType?.value, cardMunber, address, owner, userCardid])
  }
  // Stays empty until show has run. Without a stored profile submit never looks at it.
  let baseline = ''

  function show(stored: InvestorProfile) {
    // The company name is handed back from the form itself, so the account's name stays and the
    // profile's doesn't replace it.
    institution.fill({
      cardType: credentialOf(app, stored.cardType),
      cardMunber: stored.cardMunber ?? '',
      companyName: institution.values.companyName,
      address: stored.address ?? '',
      speciality: stored.speciality ?? '',
    })
    person.fill({
      owner: stored.owner ?? '',
      userCardid: stored.userCardid ?? '',
      telephone: stored.telephone ?? '',
    })
    const { img_url_175, img_url_129, img_url_130 } = app._const
    // Stored addresses go into stored and not into files, so isChanged stays false and chosen
    // sends nothing until a new picture is picked.
    licence.stored.set('input_image', img_url_175 + (stored.cardImage ?? ''))
    card.stored.set('id_images_front', img_url_129 + (stored.idImagesFront ?? ''))
    card.stored.set('id_images_verso', img_url_129 + (stored.idImagesVerso ?? ''))
    // The id marks a member as stored already, and newMembers skips it. The picture is an address
    // here, but a Blob for members added on this visit.
    members.rows.value = (stored.listTeam ?? []).map(({ id, usrImage, usrName, position, profile }) => ({
      id,
      values: { usrImage: img_url_130 + usrImage, usrName, position, profile },
    }))
    // Must come after both fills. Taken earlier, it would hold the values from before them, and an
    // untouched form would look changed.
    baseline = watched()
  }

  const isHere = usePresence()
  async function sendToBrief() {
    if (!isHere()) return
    const goOn = await app.ask('你尚未填写企业简介，无法认证投资机构，是否立即跳转该页填写？')
    // An undefined answer is neither yes nor no and leaves the user on this screen.
    if (goOn) await app.replace('eInfo')
    else if (goOn === false) app.back()
  }

  void institution.read(async () => {
    const company = await readOwnCompany(app)
    if (!company) return undefined
    // Without a brief the stored profile isn't read at all. The question isn't awaited, so this
    // read can end while it is still open.
    if (!company.remarks) {
      void sendToBrief()
      return {}
    }
    const { cityName, addr, companyNameCn, owner, papersNum, ownerTelphone } = company
    // Empty parts are dropped before joining, so a city without a street address gets no trailing
    // blank.
    institution.suggest({ address: [cityName, addr].filter(Boolean).join(' '), companyName: companyNameCn })
    person.suggest({ owner: owner ?? '', userCardid: papersNum ?? '', telephone: ownerTelphone ?? '' })
    const stored = await investor.read()
    if (stored) show(stored)
    return {}
  })

  /** New members with their pictures, which are named by their places in the whole list. */
  function newMembers() {
    // With no members neither key is sent. With stored members only, the result is an empty
    // headImage list and the text "[]".
    if (!members.rows.value.length) return {}
    // The place is taken before stored members are dropped: two stored members followed by a new
    // one give headImage2.png. Pictures and teamStr both come from this array, so they keep the
    // same order.
    const added = members.rows.value.flatMap(({ id, values }, at) => (id === undefined ? [{ ...values, at }] : []))
    return {
      headImage: added.map(({ usrImage, at }) => new File([usrImage as Blob], `headImage${at}.png`)),
      teamStr: JSON.stringify(
        added.map(({ usrName, position, profile }) => ({
          usrName,
          position,
          profile,
          usrType: 0,
          eId: 0,
          investId: companyNo,
        })),
      ),
    }
  }

  async function submit() {
    // Both forms are collected before either result is tested, so a refusal by the first doesn't
    // keep the second from being checked.
    const about = institution.collect()
    const owner = person.collect()
    if (!about || !owner) return
    const stored = profile.value
    // Undefined on a first application, which therefore goes out without a question and with an
    // empty reCheck.
    const isReviewed = stored && (licence.isChanged() || card.isChanged() || watched() !== baseline)
    if (isReviewed && !(await app.zarnAlertShow({ content: `<div>${reviewedAgain}</div>` }))) return
    await investor.submit({
      id: stored?.id,
      authenticationState: stored?.authenticationState,
      reCheck: isReviewed ? 1 : '',
      ...licence.chosen(),
      organType: 1,
      companyNo,
      companyName: about.companyName,
      address: about.address,
      speciality: about.speciality,
      cardType: about.cardType,
      cardMunber: about.cardMunber,
      ...card.chosen(),
      owner: owner.owner,
      userCardid: owner.userCardid,
      telephone: owner.telephone,
      usrCaseStr: investor.newCases(),
      ...newMembers(),
    })
  }

  return {
    title: '投资机构认证',
    isWaiting: investor.isWaiting,
    cases: investor.cases,
    members,
    steps: [
      {
        name: '机构信息',
        form: institution,
        papers: licence,
        needs: ['拍摄证件要求：', '拍摄时确保证件图片'],
        // Pictures are checked first; if one is missing, its message is shown and the form isn't
        // collected.
        isComplete: () => licence.areComplete() && !!institution.collect(),
      },
      {
        name: '法人信息',
        form: person,
        papers: card,
        needs: ['身份证图片要求：', '确保图片'],
        isComplete: () => card.areComplete() && !!person.collect(),
      },
    ],
    submit,
  } as const
}
