/*
 * Collects a project's forms, posts them as one request and, where an earlier answer was lost,
 * works out what the server already holds. saveProject gathers fields and files, settles the class
 * number and takes the new rounds and members once; its inner functions all work from these. What
 * find returns decides the path: with nothing found, send posts every new row, otherwise correct
 * deletes surplus rows first and posts only the missing ones. Entered rows have no number yet, so
 * compareRows matches them with stored ones by their joined texts.
 */
import type { App } from '@/core/app'
import { contentOf } from '@/core/deed'
import { Refusal, rowsIn, type Reply } from '@/core/reply'
import { fmtDay, isSince } from '@/helpers/dates'
import type { ProjectDetail } from './calls'
import { chosenClassId, withoutSizes } from './rows'
import { compareRows } from './storedRows'
import type { ProjectForm } from './useProjectForm'

type Stored = Pick<ProjectDetail, 'id' | 'userProjectInvestorList' | 'userProjectTeamList'>

/** The own project as the server has it. */
export async function readOwnProject({ me, post }: App, id: string) {
  const { data } = await post('/userProject/queryUserProject', { id, ...me.owner('companyNo', 'craftsmanId') })
  return data
}

interface Round {
  financingDate: string | number
  stockNum: string | number
  amt?: string
  investor: string
}
interface Member {
  teamName: string
  teamPosition: string
  teamIntroduction: string
}
/**
 * Entered and stored rounds must give the same text to match: the date passes through fmtDay on
 * both sides, and an entered amount of 500 has already become 500万 in newRows.
 */
const roundText = ({ financingDate, stockNum, amt, investor }: Round) =>
  [fmtDay(financingDate), stockNum, amt, investor].join('|')
/**
 * The picture isn't part of the text, so members are matched by their three texts alone.
 */
const memberText = ({ teamName, teamPosition, teamIntroduction }: Member) =>
  [teamName, teamPosition, teamIntroduction].join('|')

/** The rounds and members that are entered, but weren't stored when the project was read. */
function newRows({ rounds, members }: ProjectForm) {
  return {
    rounds: rounds.rows.value.flatMap(({ id, values }) => {
      const { financingDate, stockNum, amt, investor } = values
      // A number marks a row that came from the server, so it isn't sent as new.
      if (id !== undefined) return []
      const { value, text } = stockNum!
      return [
        {
          financingDate: financingDate!,
          stockNum: String(value),
          stockText: text,
          amt: `${amt}万`,
          investor: investor!,
          tId: 0,
        },
      ]
    }),
    members: members.rows.value.flatMap(({ id, values }, at) => {
      const { teamName, teamPosition, teamIntroduction, teamImage } = values
      if (id !== undefined) return []
      // The position counts stored members too: a new one after two stored ones becomes
      // teamHeadImage2.png.
      const head = new File([teamImage as Blob], `teamHeadImage${at}.png`)
      const texts = { teamName: teamName!, teamPosition: teamPosition!, teamIntroduction: teamIntroduction! }
      return [{ ...texts, tId: 0, head }]
    }),
  }
}

/** Publishes a project, or changes it. After a lost answer nothing of it is stored twice. */
export async function saveProject(app: App, id: string, entry: ProjectForm): Promise<Reply | undefined> {
  const { form, files, rounds, members } = entry
  const fields = form.collect()
  // Files are collected only once the fields have passed; if either fails, nothing is sent.
  const media = fields && files.collect()
  if (!media) return undefined
  const classId = await chosenClassId(app, form.values.industryTypeName!)
  if (classId === undefined) return void form.refuse('industryTypeName', '请选择所属行业')
  const { me, post } = app
  const owner = me.owner('companyNo', 'craftsmanId')
  // Taken once, so that searching, comparing and sending all use the same rows.
  const entered = newRows(entry)

  function send(projectId: string, added: typeof entered) {
    // The names of stored files are split off because videoStr and bpStr go along only with a
    // project number, while imgName is sent for new projects too.
    const { videoStr = '', bpStr = '', imgName = '', ...uploads } = media!
    // The lists depend on the rows the form shows, not on the added ones: if all rounds are stored
    // already, an empty list "[]" is sent, and with no rounds the field is left out. Pictures and
    // member texts come from the same array, so their order agrees.
    return post('/userProject/insert', {
      ...fields!,
      ...uploads,
      ...owner,
      ...(projectId && { id: projectId, videoStr, bpStr }),
      imgName,
      remarks: withoutSizes(fields!.remarks),
      evolve: withoutSizes(fields!.evolve),
      industryTypeId: classId!,
      industryTypeName: form.values.industryTypeName!.text,
      ...(rounds.rows.value.length && { investorStrList: JSON.stringify(added.rounds) }),
      teamHeadImage: added.members.map(({ head }) => head),
      ...(members.rows.value.length && {
        teamStrList: JSON.stringify(added.members.map(({ head: _, ...member }) => member)),
      }),
    })
  }

  /** What lost tries have stored: the form doesn't show it as stored. */
  function addedTo({ userProjectInvestorList, userProjectTeamList }: Stored) {
    // Stored rows whose number no shown row has.
    const unknown = <Row extends { id: string }>(shown: readonly { id?: string }[], stored?: Row[] | null) =>
      (stored ?? []).filter(row => !shown.some(({ id }) => id === row.id))
    return {
      rounds: unknown(rounds.rows.value, userProjectInvestorList),
      members: unknown(members.rows.value, userProjectTeamList),
    }
  }

  /** A new project of that name, or the changed one once it has the new rows; without them it may be sent again. */
  async function find(since: number): Promise<(Reply & Stored) | undefined> {
    let projectId = id
    if (!id) {
      const named = { ...owner, searchText1: fields!.projectName, page: 1 }
      const made = rowsIn(await post('/userProject/queryNew', named)).find(
        row => isSince(row.createTime, since) && row.projectName === fields!.projectName,
      )
      if (!made) return undefined
      projectId = made.id
    } else if (!entered.rounds.length && !entered.members.length) return undefined
    const stored = await readOwnProject(app, projectId)
    if (!stored) throw new Refusal()
    const added = addedTo(stored)
    const isStored =
      !compareRows(entered.rounds, added.rounds, roundText).missing.length &&
      !compareRows(entered.members, added.members, memberText).missing.length
    const { userProjectInvestorList, userProjectTeamList } = stored
    // A new project counts as found even with rows missing, since correct can add them to it; a
    // changed one only when all its new rows are there.
    return isStored || !id ? { code: 1, id: projectId, userProjectInvestorList, userProjectTeamList } : undefined
  }

  /** Brings up to date what an earlier try has stored: what was taken out since then goes, the rest isn't sent again. */
  async function correct(stored: Stored) {
    const added = addedTo(stored)
    const ofRounds = compareRows(entered.rounds, added.rounds, roundText)
    const ofMembers = compareRows(entered.members, added.members, memberText)
    // If A and C are entered while A and B were added earlier, B is deleted here and only C is
    // sent below.
    for (const row of ofRounds.others) await post('/userProject/deleteProjectInvestor', { id: row.id })
    for (const row of ofMembers.others) await post('/userProject/deleteProjectTeam', { id: row.id })
    return send(stored.id, { rounds: ofRounds.missing, members: ofMembers.missing })
  }

  return app.doOnce<Reply, Reply & Stored>({
    name: id ? `project ${id}` : `new project ${contentOf({ ...fields, ...media, ...entered, classId })}`,
    entry: form,
    list: 'projectListUpdate',
    find,
    send: made => (made ? correct(made) : send(id, entered)),
  })
}
