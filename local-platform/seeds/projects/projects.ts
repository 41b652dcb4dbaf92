/*
 * Turns the project texts into db.projects, with financing rounds and team nested in each row, and
 * then adds the talk. The second pass reads id and creation time back by index, so the rows must
 * stay in the order of projectSeeds.
 */
import type { Seed } from '../../platform'
import { classIdOf } from '../../projects/classes'
import { day, hour, midnightOf } from '../../times'
import { companies } from '../chain/companies'
import { ownerNamed } from '../seededAccounts'
import { seedTalk } from '../talk'
import { projectSeeds } from './projectTexts'

const titles = ['做什么', '解决什么问题', '资金用途']

export const projects = {
  needs: [companies],
  seed(db, clock) {
    const now = clock.now()
    // Shared by rounds and team members of all projects. Within a project the rounds are numbered
    // first, as their property is evaluated first.
    let lastRow = 0
    // Projects lie three days apart, plus 6 to 16 hours so that they do not share a time of day:
    // index 1 is 3 days and 13 hours old, index 2 is 6 days and 9 hours. The extra hours are less
    // than a step, so the list stays newest first.
    db.projects = projectSeeds.map((seed, index) => ({
      id: 801 + index,
      owner: ownerNamed(db, seed.owner),
      projectName: seed.name,
      projectImg: `${seed.picture}.svg`,
      industryTypeName: seed.path,
      industryTypeId: classIdOf(seed.path)!,
      remarks: seed.about.map((text, at) => `<div><b>${titles[at]}</b></div><div>${text}</div>`).join(''),
      evolve: seed.evolve.map(line => `<div>${line}</div>`).join(''),
      stockNum: seed.stockNum,
      fiAmt: seed.amount,
      isChain: seed.isOffChain ? 0 : 1,
      state: seed.isClosed ? 0 : 1,
      image: (seed.images ?? []).map(name => `${name}.svg`).join(','),
      projectVideo: seed.video ?? '',
      proposal: seed.plan ?? '',
      createTime: now - index * 3 * day - (6 + ((index * 7) % 11)) * hour,
      browerQty: 12 + ((index * 131) % 460),
      userProjectInvestorList: (seed.rounds ?? []).map(([date, stockNum, amt, investor]) => ({
        id: ++lastRow,
        stockNum,
        amt,
        investor,
        financingDate: midnightOf(date),
      })),
      userProjectTeamList: (seed.team ?? []).map(([teamName, teamPosition, face, teamIntroduction]) => ({
        id: ++lastRow,
        teamName,
        teamPosition,
        teamIntroduction,
        teamImage: `person-${face}.svg`,
      })),
    }))
    for (const [index, { talk: said }] of projectSeeds.entries()) {
      const { id, createTime } = db.projects[index]!
      if (said) seedTalk(db, [Number(createTime), now - index * hour], 'userProject', String(id), said)
    }
  },
} satisfies Seed
