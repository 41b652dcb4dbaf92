/*
 * Turns the demand texts into rows for demands, applications and talk. The three are linked by one
 * rule, id = 851 + index, which is worked out separately in each step, so a change to it has to be
 * made in all of them. Owners are looked up by name, so the accounts must be there first.
 */
import { fmtDate_two } from '@/helpers/dates'
import type { Seed } from '../../platform'
import { classIdOf } from '../../projects/classes'
import { findCompany, findPerson } from '../../records/account/accounts'
import { hour } from '../../times'
import { ownerNamed } from '../seededAccounts'
import { seedTalk } from '../talk'
import { innovationSeeds } from './innovationTexts'
import { projects } from './projects'

/**
 * Headings for the three texts of about, matched by index.
 */
const titles = ['开发背景', '试过的办法', '希望达到']

export const innovations = {
  needs: [projects],
  seed(db, clock) {
    const now = clock.now()
    // The first demand is 6 hours old and the third 6 + 2 * 76 = 158 hours.
    const beginOf = (index: number) => now - (6 + index * 76) * hour
    db.innovations = innovationSeeds.map((seed, index) => {
      const owner = ownerNamed(db, seed.owner)
      // For a company the last word of its industry path is named, so 'A B C' gives C. An owner
      // that findCompany does not find gets the fixed sentence about a person.
      const remarks = findCompany(db, owner)
        ? `${findCompany(db, owner)!.companyNameCn}，专做${findCompany(db, owner)!.industryTypeName.split(' ').at(-1)}。`
        : '从业多年，长期在车间里解决问题。'
      return {
        innovateId: 851 + index,
        owner,
        innovateTitle: seed.title,
        innovateContent: seed.about.map((text, at) => `<div><b>${titles[at]}</b></div><div>${text}</div>`).join(''),
        innovateCoverImg: `${seed.picture}.svg`,
        innovateImg: (seed.images ?? []).map(name => `${name}.svg`).join(','),
        innovateVideo: seed.video ?? '',
        patentTypeName: seed.path,
        patentTypeId: classIdOf(seed.path)!,
        remarks,
        isChain: seed.isOffChain ? 0 : 1,
        isOpen: seed.isClosed ? 0 : 1,
        createTime: fmtDate_two(beginOf(index)),
        browerQty: 9 + ((index * 97) % 340),
      }
    })
    db.applications = innovationSeeds.flatMap(({ applications = [] }, index) =>
      applications.map(([name, state, investor, hours, email = '']) => {
        const from = ownerNamed(db, name)
        // Companies are not found as persons, so they get a number made from their own account
        // number.
        const inIphone = findPerson(db, from)?.usrTel ?? `1390000${from}`
        const createDat = fmtDate_two(now - hours * hour)
        const about = { innovateId: 851 + index, from, state, investor, inIphone, email }
        return { id: 0, ...about, createDat, isRead: hours > 24 }
      }),
    )
    // The id 0 was a placeholder: the inner map knows its place within one demand, not in the
    // flattened list. Numbering here makes ids run from 1 without gaps.
    db.applications.forEach((application, at) => (application.id = 1 + at))
    for (const [index, { talk: said }] of innovationSeeds.entries()) {
      if (said) seedTalk(db, [beginOf(index), now - index * hour], 'usrInnovate', String(851 + index), said)
    }
  },
} satisfies Seed
