/*
 * Seeds four investors, one person and three companies, covering the passed, waiting and refused
 * states. The companies' entries are built from the company and certificate records already in db,
 * so names, owners and paper numbers agree with those. Cases and team members are made by small
 * helpers that share one counter for their ids.
 */
import type { Seed } from '../../platform'
import { findCompany } from '../../records/account/accounts'
import type { Investor } from '../../records/certification/investors'
import { applicationStates } from '../../reviews'
import { midnightOf } from '../../times'
import { companies } from '../chain/companies'
import { certificates } from './certificates'

const { refused, inReview, passed } = applicationStates

export const investors = {
  needs: [certificates, companies],
  seed(db) {
    // Counts investments and members together, in the order they are evaluated: the first
    // investor's cases get 1 and 2, the second's cases 3 to 5 and its members 6 and 7, and the
    // third's case 8. Adding a row shifts the ids after it.
    let lastRow = 0
    const investment = (project: string, stockNum: string, speciality: string, date: string) => ({
      id: ++lastRow,
      project,
      stockNum,
      speciality,
      investTime: midnightOf(date),
    })
    const member = (usrName: string, position: string, face: number, profile: string) => ({
      id: ++lastRow,
      usrName,
      position,
      profile,
      usrImage: `person-${face}.svg`,
    })
    // Builds a company investor with empty lists. A caller that has cases or members spreads the
    // result first and sets the lists after it; the other way round the empty ones would win.
    const institution = (
      id: number,
      companyNo: string,
      authenticationState: number,
      speciality: string,
      address: string,
    ): Investor => {
      // The company must be there already, and its owner is written by the certificates seed.
      const company = findCompany(db, companyNo)!
      // Fails if the company has no certificates, so a new institution needs a certify call first.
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

    // The person has organType 0 and a craftsmanId; the institutions have organType 1 and a
    // companyNo.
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
        ...institution(3, '2002', inReview, '医疗模具', '广东省 深圳市 宝安区 长圳路88号恒拓工业园3栋'),
        listCase: [investment('微流控芯片注塑', '1', '医疗器械', '2024-02-27')],
      },
      institution(4, '2003', refused, '日用品模具', '浙江省 宁波市 北仑区 大碶模具园'),
    ]
  },
} satisfies Seed
