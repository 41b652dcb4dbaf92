import { fmtDate_four } from '@/helpers/dates'
import type { CvDelivery } from './calls'
import { payText } from './texts'

/** How far a resume that was sent to a post has come. */
type Standing = 'unread' | 'seen' | 'pending' | 'accepted' | 'declined' | 'cancelled'

export function standingOf({ state, selfState }: Pick<CvDelivery, 'state' | 'selfState'>): Standing | undefined {
  const answers = { 1: 'pending', 2: 'pending', 3: 'accepted', 4: 'declined' } as const
  if (Number(state) === 2) return answers[Number(selfState) as keyof typeof answers]
  return ({ 0: 'unread', 1: 'seen', 3: 'cancelled' } as const)[Number(state)]
}

/** What lists say of it. */
const marks = {
  centre: { unread: '未读', pending: '已邀约', accepted: '已邀约', declined: '已邀约' },
  received: { unread: '未读', pending: '已邀请', accepted: '已邀请', declined: '已邀请', cancelled: '已取消' },
  invitations: { pending: '待接受', accepted: '已接受', declined: '已拒绝', cancelled: '已取消' },
} satisfies Record<string, Partial<Record<Standing, string>>>

const colours: Record<string, string> = { 未读: 'red', 已拒绝: 'red', 待接受: 'blue', 已取消: '' }

export function markOf(delivery: CvDelivery, list: keyof typeof marks) {
  const standing = standingOf(delivery)
  const text = standing && (marks[list] as Partial<Record<Standing, string>>)[standing]
  return text ? { text, colour: colours[text] ?? 'green' } : undefined
}

/** Whether a company has invited, also if it has cancelled that since. */
const hasInvitation = ({ state }: CvDelivery) => Number(state) === 2 || Number(state) === 3

/** The lines of an invitation; before there is one, the place is that of the work. */
export function invitationOf(delivery: CvDelivery) {
  const { usrCompanyRecruit: post, posiName } = delivery
  const known = hasInvitation(delivery) ? delivery : undefined
  const place = [post?.city, post?.address].filter(Boolean).join(' ')
  return {
    interviewDate: fmtDate_four(known?.interviewDate),
    posiName,
    salary: post ? payText(post, { isUnitOnce: true }) : '',
    interviewAddress: known ? (known.interviewAddress ?? '') : place,
    person: known?.person ?? '',
    interviewPhone: known?.interviewPhone ?? '',
    interviewDetails: known?.interviewDetails ?? '',
  }
}
export type Invitation = ReturnType<typeof invitationOf>
