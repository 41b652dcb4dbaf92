/*
 * Adds investors to the database, first persons and then institutions. Each gets two records that
 * share a number: an account in db.people or db.companies, and a board entry in db.investors. Both
 * loops append to these lists and build the common part of the entry with profile, which draws its
 * ids from one counter.
 */
import type { Seed } from '../../platform'
import { applicationStates } from '../../reviews'
import { midnightOf } from '../../times'
import { investors } from '../certification/investors'
import { posts } from '../circles/posts'
import { fans } from '../courses/fans'
import { seededCompany, seededPerson } from '../seededAccounts'
import { institutionSeeds, personSeeds } from './investorProfiles'

export const investorBoard = {
  needs: [investors, fans, posts],
  seed(db) {
    // One counter serves entries, cases and team members, so no id occurs twice among them. With
    // two cases and one team member, the first entry takes 1001, its cases 1002 and 1003, the
    // member 1004, and the next entry 1005.
    let lastRow = 1000
    const profile = ({ address, speciality, cases, team = [] }: (typeof personSeeds)[number]) => ({
      id: ++lastRow,
      authenticationState: applicationStates.passed,
      address,
      speciality,
      listCase: cases.map(([project, stockNum, field, date]) => ({
        id: ++lastRow,
        project,
        stockNum: String(stockNum),
        speciality: field,
        investTime: midnightOf(date),
      })),
      listTeam: team.map(([usrName, position, face, about]) => ({
        id: ++lastRow,
        usrName,
        position,
        profile: about,
        usrImage: `person-${face}.svg`,
      })),
    })
    for (const [index, seed] of personSeeds.entries()) {
      const craftsmanId = String(1401 + index)
      // A person's seed must have work, although the type leaves it optional; without it this
      // destructuring throws.
      const [companyName, position] = seed.work!
      // Every fourth person, at index 3, 7 and so on, has no email, so that case can be seen as
      // well.
      const email = index % 4 === 3 ? '' : `investor${index + 1}@invest.example`
      const about = { address: seed.address, remarks: seed.remarks, mainBusiness: seed.speciality, email }
      db.people.push(seededPerson(craftsmanId, seed.name, seed.picture, about))
      db.investors.push({ ...profile(seed), organType: 0, craftsmanId, usrName: seed.name, companyName, position })
    }
    for (const [index, seed] of institutionSeeds.entries()) {
      const companyNo = String(3101 + index)
      const about = { industryTypeName: '投资机构', cityName: seed.address, remarks: seed.remarks, linker: seed.linker }
      const contact = { phone: `1390000${companyNo}`, email: `bp${index + 1}@invest.example` }
      db.companies.push(seededCompany(companyNo, seed.name, seed.picture, { ...about, ...contact }))
      db.investors.push({ ...profile(seed), organType: 1, companyNo, companyName: seed.name })
    }
  },
} satisfies Seed
