/*
 * Answers the calls on projects that seek money, all of them kept in db.projects. A listing is
 * open to everybody unless it names an account, which must then be the caller's own. Every call
 * that changes a project compares its owner with the caller before touching it. Saving turns the
 * JSON lists of the form into rounds and members, checks these together with the form, and then
 * either overwrites the stored project in place or puts a new one at the front. The detail view
 * asks mayReach whether the publisher's contact may go out with the project.
 */
import type { FormOf } from '@/core/calls'
import type { MemberRecord, RoundRecord } from '@/projects/calls'
import { documentName, keptNames } from '../files'
import { finds } from '../finds'
import {
  accountNo,
  answering,
  done,
  newNumber,
  page,
  refuse,
  type Area,
  type Caller,
  type Db,
  type FieldsOf,
  type Platform,
} from '../platform'
import { fitsPublisher } from '../records/chain/publishers'
import { findLike } from '../records/comments/comments'
import { closeUnpaid } from '../records/orders/order'
import { favouritesOf } from '../records/personal/favourites'
import { findProject, projectRow, type Member, type Project, type Round } from '../records/projects/projects'
import { publisherProfile } from '../records/projects/publishers'
import { midnightOf } from '../times'
import { isOfClass } from './classes'
import { mayReach, reachablePublisher } from './publishers'

const folder = 'durazad/userProject'

/** What a reader has left on a record. */
export function marksOf(db: Db, kind: 'userProject' | 'usrInnovate', id: string, viewer: string) {
  // A key is present just when its mark exists, so the result can be spread into a record without
  // bringing undefined fields. The id is compared as text here, which is why detailOf passes
  // String(project.id).
  const usrThumbsRecord = findLike(db, kind, id, viewer)
  const usrCollection = favouritesOf(db, viewer, kind).find(({ msgId }) => msgId === id)
  return { ...(usrThumbsRecord && { usrThumbsRecord }), ...(usrCollection && { usrCollection }) }
}

/**
 * Gives back the name without the place, so whoever reads the document later has to know the
 * folder it was put in.
 */
export function keepDocument(platform: Platform, place: string, file: File) {
  const name = documentName(file, platform.now(), file.name)
  platform.files.put(place, name, file)
  return name
}

/**
 * Taking owner out of the project keeps the bare account number from the answer; the publisher's
 * block replaces it. The marks are added only if the caller owns the viewer's number, so nobody
 * reads another's likes.
 */
function detailOf(db: Db, caller: Caller, { owner, ...project }: Project, viewer: string) {
  const isReachable = mayReach(db, caller, owner, 'userProject', String(project.id))
  return {
    ...project,
    ...(isReachable ? reachablePublisher : publisherProfile)(db, owner),
    ...(caller.owns(viewer) && marksOf(db, 'userProject', String(project.id), viewer)),
  }
}

/**
 * Whole amounts from 1万 to 99999999万: '500万' passes, while '0万', '05万' and '1.5万' fail. A missing
 * amount counts as empty text and fails too.
 */
const isAmount = (text = '') => /^[1-9]\d{0,7}万$/.test(text)
const isWritten = (text: string, most: number) => text !== '' && text.length <= most

/**
 * Gives the message of the first check that fails and empty text when all pass, so that insert can
 * chain further checks behind it with ||.
 */
function faultOf(form: FieldsOf<FormOf<'/userProject/insert'>>, rounds: Round[], members: Member[]) {
  if (!isWritten(form.projectName, 50) || !form.remarks || !form.evolve) return '项目信息不完整'
  if (!isAmount(form.fiAmt) || !/^[0-6]$/.test(form.stockNum)) return '融资信息有误'
  if (!form.industryTypeId || !form.industryTypeName) return '请选择所属行业'
  // An empty list passes here, and likewise for the members below, so a project may have no rounds
  // and no team.
  if (!rounds.every(({ amt, investor }) => isAmount(amt) && isWritten(investor, 50))) return '融资经历有误'
  const isMember = ({ teamName, teamPosition, teamIntroduction }: Member) =>
    isWritten(teamName, 5) && isWritten(teamPosition, 10) && isWritten(teamIntroduction, 50)
  return members.every(isMember) ? '' : '团队成员有误'
}

/**
 * A form without rounds sends empty text, which is read as an empty list. Each round gets its own
 * number, by which forget can find it later.
 */
function newRounds(db: Db, text: string): Round[] {
  return JSON.parse(text || '[]').map(({ financingDate, stockNum, amt, investor }: RoundRecord) => {
    const time = midnightOf(String(financingDate))
    return { id: newNumber(db), financingDate: time, stockNum: Number(stockNum), amt, investor }
  })
}

/**
 * Pictures belong to members by position: the first file goes to the first member. With three
 * members and two files, the third member gets an empty teamImage.
 */
function newMembers(platform: Platform, text: string, heads: File[]): Member[] {
  return JSON.parse(text || '[]').map(({ teamName, teamPosition, teamIntroduction }: MemberRecord, at: number) => {
    const teamImage = heads[at] ? platform.files.save(`${folder}/teamImage`, [heads[at]]) : ''
    return { id: newNumber(platform.db), teamName, teamPosition, teamIntroduction, teamImage }
  })
}

/** Takes a round or a member out of its project. */
function forget(db: Db, caller: Caller, list: 'userProjectInvestorList' | 'userProjectTeamList', id: string) {
  // The form names only the row and not its project, so all projects are searched for it. An
  // unknown row and a row of somebody else get the same refusal.
  const project = db.projects.find(each => each[list].some(row => String(row.id) === id))
  if (!project || !caller.owns(project.owner)) return refuse('删除失败')
  // Can't be -1, because the project was found by the same test on the same list.
  const at = project[list].findIndex(row => String(row.id) === id)
  project[list].splice(at, 1)
  return done()
}

/** Projects that seek money. */
export const projects = {
  calls: answering({
    '/userProject/queryNew'({ form, db, caller }) {
      const owner = accountNo(form)
      if (owner && !caller.owns(owner)) return refuse('请先登录')
      // A stranger's listing needs the state to match exactly, while is_chain narrows it only when
      // filled in.
      const isListed = (project: Project) =>
        String(project.state) === form.state &&
        (!form.is_chain || String(project.isChain) === form.is_chain) &&
        isOfClass(project.industryTypeName, form.industryTypeId) &&
        fitsPublisher(db, project.owner, { address: form.addr })
      // With an owner the state, class and address are ignored, so he sees all his projects that
      // fit the search text, in whatever state.
      const found = db.projects.filter(
        project =>
          finds(form.searchText1, project.projectName) && (owner ? project.owner === owner : isListed(project)),
      )
      return page(
        found.map(project => projectRow(db, project)),
        form,
      )
    },
    '/userProject/queryUserProject'({ form, db, caller }) {
      const project = findProject(db, form.id)
      if (!project) return refuse('项目不存在')
      // Owners don't raise the count by looking at their own project. It rises before the detail
      // is built, so the answer already includes this visit.
      if (!caller.owns(project.owner)) project.browerQty++
      return done({ data: detailOf(db, caller, project, accountNo(form)) })
    },
    '/userProject/insert'({ form, uploads, db, platform, caller }) {
      const owner = accountNo(form)
      const known = form.id ? findProject(db, form.id) : undefined
      // An id that isn't found leaves known undefined, which differs from the owner and is refused
      // as well; otherwise a wrong id would create a new project.
      if (!caller.owns(owner) || (form.id && known?.owner !== owner)) return refuse('无权修改该项目')
      const rounds = newRounds(db, form.investorStrList)
      const members = newMembers(platform, form.teamStrList, uploads('teamHeadImage'))
      const [cover] = uploads('upd_file_logo')
      const [video] = uploads('upd_file_video')
      const [plan] = uploads('upd_file_Bp')
      const pictures = uploads('upd_file_image')
      const kept = keptNames(form.imgName, known?.image)
      // The cover is required only for a new project, since a known one can keep its old picture.
      // Kept and new pictures count together: two kept and two new make four and are refused.
      const fault =
        faultOf(form, rounds, members) ||
        (!cover && !known && '请选择项目封面图片') ||
        (kept.length + pictures.length > 3 && '最多添加3张项目图片')
      // The stored project hasn't been changed up to this point, so a refused edit leaves it as it
      // was.
      if (fault) return refuse(fault)

      // The name of a document is accepted only if it equals the stored one, so a form can't point
      // the project at some other document.
      const keptPlan = form.bpStr === known?.proposal ? form.bpStr : ''
      // The checks above let a missing cover pass only for a known project, which is what makes
      // known! hold. In image the kept names come first and the new ones follow, joined by commas.
      const written = {
        projectName: form.projectName,
        remarks: form.remarks,
        evolve: form.evolve,
        stockNum: Number(form.stockNum),
        fiAmt: form.fiAmt,
        industryTypeId: form.industryTypeId,
        industryTypeName: form.industryTypeName,
        isChain: form.isChain === '0' ? 0 : 1,
        projectImg: cover ? platform.files.save(`${folder}/coverImage`, [cover]) : known!.projectImg,
        image: [...kept, ...pictures.map(picture => platform.files.save(`${folder}/image`, [picture]))].join(','),
        projectVideo: video
          ? platform.files.save(`${folder}/video`, [video])
          : keptNames(form.videoStr, known?.projectVideo).join(),
        proposal: plan ? keepDocument(platform, `${folder}/BP`, plan) : keptPlan,
      }
      // Changes the stored object itself, so its id, owner, state, creation time, view count and
      // both lists survive an edit.
      if (known) Object.assign(known, written)
      const project = known ?? {
        ...written,
        id: newNumber(db),
        owner,
        state: 1,
        createTime: platform.now(),
        browerQty: 0,
        userProjectInvestorList: [],
        userProjectTeamList: [],
      }
      // Rounds and members are added to those already there and never replace them. A form must
      // therefore send just the new ones; an old one sent again would be stored twice under two
      // numbers.
      project.userProjectInvestorList.push(...rounds)
      project.userProjectTeamList.push(...members)
      // New projects go to the front; a known one is in the list already and keeps its place.
      if (!known) db.projects.unshift(project)
      return done()
    },
    '/userProject/updateState'({ form, db, caller }) {
      const project = findProject(db, form.id)
      if (!project || !caller.owns(project.owner)) return refuse('更新失败')
      // Whatever isn't '1' switches the project to 0, so no other state can be stored by this
      // call.
      project.state = form.state === '1' ? 1 : 0
      return done()
    },
    '/userProject/delete'({ form, db, caller }) {
      const project = findProject(db, form.id)
      if (!project || !caller.owns(project.owner)) return refuse('删除失败')
      db.projects.splice(db.projects.indexOf(project), 1)
      // The project is out of the list by now, but the local variable still holds it and its id.
      closeUnpaid(db, 'userProject', project.id)
      return done()
    },
    '/userProject/deleteProjectInvestor': ({ form, db, caller }) =>
      forget(db, caller, 'userProjectInvestorList', form.id),
    '/userProject/deleteProjectTeam': ({ form, db, caller }) => forget(db, caller, 'userProjectTeamList', form.id),
  }),
} satisfies Area
