/*
 * Lets several route names share one screen; where a screen serves both teams, the entry hands
 * along `team` to tell which is meant.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  pAndSMainTwo: ['pAndSMain'],
  myTeamList: ['referralTeam', { team: 'vip' }],
  myTeamClassList: ['memberTeam', { team: 'vip' }],
  teamIncomeList: ['teamIncome', { team: 'vip' }],
  myInvitationalList: ['referralTeam', { team: 'platform' }],
  myTeamInviteClassList: ['memberTeam', { team: 'platform' }],
  myInvitationalTeamIncomeList: ['teamIncome', { team: 'platform' }],
}
