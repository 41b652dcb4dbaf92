import type { InvestorProfile } from '@/certification/calls'
import { findCompany, findPerson } from '../account/accounts'
import { companies } from '../chain/companies'
import { newNumber } from '../numbers'
import { answering, done, refuse, type Area, type Call, type Db, type Written } from '../platform'
import { certificates } from './certificates'

export interface Investor extends Written<InvestorProfile> {
  /** 1: an institution. */
  organType: 0 | 1
  companyNo?: string
  craftsmanId?: string
  listCase: Written<NonNullable<InvestorProfile['listCase']>>
  listTeam: Written<NonNullable<InvestorProfile['listTeam']>>
}

declare module '../platform' {
  interface Db {
    investors: Investor[]
  }
}

const waits = 5
const passed = 10
const refused = 0

const ownerOf = ({ companyNo, craftsmanId }: { companyNo?: string; craftsmanId?: string }) => companyNo || craftsmanId
const findInvestor = (db: Db, owner: Parameters<typeof ownerOf>[0]) =>
  db.investors.find(investor => ownerOf(investor) === ownerOf(owner))

export function reviewInvestors({ form, db }: Call) {
  const waiting = db.investors.filter(
    investor => investor.authenticationState === waits && (!form.ownerNo || ownerOf(investor) === form.ownerNo),
  )
  for (const investor of waiting) investor.authenticationState = form.cause ? refused : passed
  return waiting.length
}

/** Takes a case or a member out of its profile. */
function forget(
  { form, db, caller }: Pick<Call<{ id: string }>, 'form' | 'db' | 'caller'>,
  list: 'listCase' | 'listTeam',
) {
  const id = Number(form.id)
  const investor = db.investors.find(
    profile => caller.owns(ownerOf(profile) ?? '') && profile[list].some(row => row.id === id),
  )
  const at = investor?.[list].findIndex(row => row.id === id)
  if (at === undefined) return refuse('记录不存在')
  investor![list].splice(at, 1)
  return done()
}

function addRows({ form, uploads, db, platform }: Call, investor: Investor) {
  for (const { project, stockNum, speciality, investTime } of JSON.parse(form.usrCaseStr || '[]')) {
    const time = new Date(`${investTime}T00:00`).getTime()
    investor.listCase.push({ id: newNumber(db), project, stockNum, speciality, investTime: time })
  }
  const heads = uploads('headImage')
  for (const [at, { usrName, position, profile }] of JSON.parse(form.teamStr || '[]').entries()) {
    const usrImage = platform.files.save('durazad/usrCraftsman/image', [heads[at]!])
    investor.listTeam.push({ id: newNumber(db), usrName, position, profile, usrImage })
  }
}

const folders = {
  input_image: ['cardImage', 'usrCompany/businessLicense'],
  id_images_front: ['idImagesFront', 'usrCompany/IDCard'],
  id_images_verso: ['idImagesVerso', 'usrCompany/IDCard'],
} as const

function keepPictures({ uploads, platform }: Call, investor: Investor) {
  for (const [part, [field, folder]] of Object.entries(folders)) {
    const files = uploads(part)
    const place = investor.organType ? folder : 'usrCraftsman/IDCard'
    if (files.length) investor[field] = platform.files.save(`durazad/${place}`, files)
  }
}

const texts = {
  0: ['usrName', 'companyName', 'position', 'address', 'speciality'],
  1: ['companyName', 'address', 'speciality', 'cardType', 'cardMunber', 'owner', 'userCardid', 'telephone'],
} as const

function submit(call: Call) {
  const { form, uploads, db } = call
  const organType = form.organType === '1' ? 1 : 0
  const owner = organType ? findCompany(db, form.companyNo!) : findPerson(db, form.craftsmanId!)
  const stored = findInvestor(db, form)
  if (!owner?.remarks || texts[organType].some(field => !form[field])) return refuse('资料不完整')
  if (stored ? String(stored.id) !== form.id : form.id) return refuse('每个账号只能有一份投资资料')
  const pictures = organType ? Object.keys(folders) : ['input_image']
  if (!stored && pictures.some(part => !uploads(part).length)) return refuse('请上传证件图片')
  if (stored?.authenticationState === waits) return refuse('正在审核中')

  const investor = stored ?? {
    id: newNumber(db),
    organType,
    authenticationState: waits,
    ...(organType ? { companyNo: form.companyNo } : { craftsmanId: form.craftsmanId }),
    listCase: [],
    listTeam: [],
  }
  if (!stored) db.investors.push(investor)
  for (const field of texts[organType]) Object.assign(investor, { [field]: form[field] })
  addRows(call, investor)
  keepPictures(call, investor)
  const staysPassed = organType && investor.authenticationState === passed && form.reCheck !== '1'
  if (!staysPassed) investor.authenticationState = waits
  return done()
}

const day = (date: string) => new Date(`${date}T00:00`).getTime()

export const investors = {
  needs: [certificates, companies],
  seed(db) {
    let lastRow = 0
    const investment = (project: string, stockNum: string, speciality: string, date: string) => ({
      id: ++lastRow,
      project,
      stockNum,
      speciality,
      investTime: day(date),
    })
    const member = (usrName: string, position: string, face: number, profile: string) => ({
      id: ++lastRow,
      usrName,
      position,
      profile,
      usrImage: `person-${face}.svg`,
    })
    const institution = (
      id: number,
      companyNo: string,
      authenticationState: number,
      speciality: string,
      address: string,
    ): Investor => {
      const company = findCompany(db, companyNo)!
      const { legal, station } = db.companyCertificates[companyNo]!
      return {
        id,
        organType: 1,
        companyNo,
        authenticationState,
        companyName: company.companyNameCn,
        address,
        speciality,
        cardType: station.papersType,
        cardMunber: station.papersNum,
        cardImage: `licence-${companyNo}.svg`,
        owner: company.owner,
        userCardid: legal.papersNum,
        telephone: legal.ownerTelphone,
        idImagesFront: `identity-${companyNo}.svg`,
        idImagesVerso: 'identity-back.svg',
        listCase: [],
        listTeam: [],
      }
    }

    findPerson(db, '1002')!.remarks ??= '<p>模具采购与供应链管理，熟悉长三角注塑厂。</p>'
    db.investors = [
      {
        id: 1,
        organType: 0,
        craftsmanId: '1001',
        authenticationState: passed,
        usrName: '林建国',
        companyName: '东莞精锐模具有限公司',
        position: '总经理',
        address: '广东省 东莞市',
        speciality: '精密模具、自动化装备',
        cardImage: 'name-card.svg',
        listCase: [
          investment('模流云仿真平台', '1', '工业软件', '2022-04-18'),
          investment('华南模具共享加工中心二期扩建', '2', '智能制造', '2024-09-05'),
        ],
        listTeam: [],
      },
      {
        ...institution(2, '2001', passed, '精密模具、新材料、工业软件', '广东省 东莞市 长安镇 振安路88号模具城A区'),
        listCase: [
          investment('随形冷却金属3D打印', '2', '增材制造', '2021-06-22'),
          investment('热流道温控芯片国产化', '3', '半导体', '2023-03-14'),
          investment('可降解注塑材料中试线', '0', '新材料', '2025-01-09'),
        ],
        listTeam: [
          member('林建国', '总经理', 1, '从业十八年，主导过六十余个汽车内饰模具项目。'),
          member('许文静', '投资总监', 2, '曾任产业基金合伙人，专注制造业早期项目，参与投资的企业中有三家已经上市。'),
        ],
      },
      {
        ...institution(3, '2002', waits, '医疗模具', '广东省 深圳市 宝安区 长圳路88号恒拓工业园3栋'),
        listCase: [investment('微流控芯片注塑', '1', '医疗器械', '2024-02-27')],
      },
      institution(4, '2003', refused, '日用品模具', '浙江省 宁波市 北仑区 大碶模具园'),
    ]
  },

  calls: answering({
    '/usrInvestType/queryAuditState'({ form, db }) {
      const investor = findInvestor(db, form)
      return done({ data: investor ? { authenticationState: investor.authenticationState } : null })
    },
    '/usrInvestType/insert': call => submit(call as unknown as Call),
    '/usrCase/delete': call => forget(call, 'listCase'),
    '/usrInvestTeam/delete': call => forget(call, 'listTeam'),
  }),
} satisfies Area
