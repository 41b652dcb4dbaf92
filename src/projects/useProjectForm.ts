/*
 * Sets up everything a project is entered with: the main form, a second form for files, and lists
 * of financing rounds and team members. For an existing project, readOwn fetches the record and
 * show spreads it over all four parts. Rows keep their server number in id, which tells stored
 * rows from new ones when the project is saved and lets them be deleted singly. Amounts are edited
 * as bare digits and carry their unit only outside the form.
 */
import { pastDay } from '@/certification/rows'
import { readAnnex } from '@/chain/demand'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { fmtDay } from '@/helpers/dates'
import { atMost, must } from '@/ui/forms/checks'
import type { FormGroup } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import { useSubRows } from '@/ui/forms/useSubRows'
import { fitting } from '@/ui/pickers/outputSize'
import type { MemberRecord, ProjectDetail, RoundRecord } from './calls'
import { chainRow, classRow, large, richRow, small, videoRow } from './rows'

const contentPrompt = `您可以从这些方面去写哦
①一句话概括做什么
②你的产品或服务能解决什么问题
③用了什么技术及专利
④竞争状况
⑤管理团队
⑥财务模型、预测数据`

const unit = '万'
/**
 * Accepts whole numbers from 1 to 99999999 without leading zeros, so "0", "05" and "1.5" are
 * refused.
 */
const amountRow = <const Field extends string>(field: Field) =>
  ({
    kind: 'text',
    title: '融资金额',
    field,
    required: true,
    keyboard: 'numeric',
    unit,
    prompt: '请输入整数',
    checks: [must(text => /^[1-9]\d{0,7}$/.test(text), '你输入的内容不正确')],
    // An entered 500 goes out as 500万; show takes the unit off again, as the check admits digits
    // only.
    send: (amount: string | undefined) => ({ [field]: amount + unit }) as { [Name in Field]: string },
  }) as const

/**
 * A required line of text with a limit on its length; the fault is a fixed message or one made
 * from the excess.
 */
const typed = <const Field extends string>(
  title: string,
  field: Field,
  most: number,
  fault: string | ((excess: number) => string),
) => ({ kind: 'text', title, field, required: true, checks: [atMost(most, fault)] }) as const

/** What a project says, with its rounds of financing and its team, which only companies have. */
export function useProjectForm(readOwn: (id: string) => Promise<ProjectDetail | undefined>, id: string) {
  const app = useApp()
  const { _const, me } = app
  // A function, so the choices are looked up when they are needed and not when the form is set up.
  const choices = () => _const.financingCount
  const content = richRow('项目内容', 'remarks', contentPrompt)
  const progress = richRow('项目进展', 'evolve', '请输入项目进展')

  // Kept as constants, so that the form's type knows the exact field names.
  const groups = [
    {
      rows: [
        {
          kind: 'picture',
          title: '项目封面',
          field: 'upd_file_logo',
          required: true,
          missing: '请选择项目封面图片',
          format: large,
          fileName: 'projectimg.png',
        },
        typed('项目名称', 'projectName', 50, excess => `项目名称过长,超出${excess}字`),
        content.row,
        progress.row,
      ],
    },
    {
      rows: [
        { kind: 'choice', title: '当前轮次', field: 'stockNum', required: true, choices },
        amountRow('fiAmt'),
        classRow('industryTypeName'),
        chainRow,
      ],
    },
  ] as const satisfies FormGroup[]
  const form = useRowForm(groups)

  // A form of its own, which saveProject collects after the main one. None of its rows is marked
  // as required.
  const files = useRowForm([
    {
      rows: [
        {
          kind: 'file',
          title: '上传BP',
          field: 'bpStr',
          upload: 'upd_file_Bp',
          prompt: '请选择(PDF格式)',
          suffixes: '.pdf',
          refusal: '你选择的文件不支持，支持.pdf文件',
          // Shows the file's name from the stored text, or the text itself when no name is found
          // in it.
          format: stored => readAnnex(stored).name || stored,
        },
        videoRow('videoStr', 'upd_file_video'),
      ],
    },
    {
      rows: [
        {
          kind: 'pictures',
          title: '上传图片',
          field: 'imgName',
          folder: _const.img_url_120,
          max: 3,
          full: '最多添加3张项目图片',
          format: small,
          upload: 'upd_file_image',
          fileName: () => 'projectimg.png',
        },
      ],
    },
  ])

  /** Takes a stored row out, which may have been done although its answer was lost. */
  async function forget(list: 'userProjectInvestorList' | 'userProjectTeamList', rowId: string) {
    const path =
      list === 'userProjectTeamList' ? '/userProject/deleteProjectTeam' : '/userProject/deleteProjectInvestor'
    const answer = await app.deleteRecord({
      name: `${list} ${rowId}`,
      // Tells whether the row is still stored. If the project can't be read, the row counts as
      // there, so a failed reading isn't taken for a finished deletion; a project without the list
      // counts as no longer having it.
      async isThere() {
        const stored = await readOwn(id)
        return !stored || stored[list]?.some(row => row.id === rowId)
      },
      send: () => app.post(path, { id: rowId }),
    })
    return isDone(answer)
  }

  // Taking out a stored round goes through forget, which deletes it on the server at once and not
  // with the next save.
  const rounds = useSubRows(
    [
      {
        rows: [
          { ...pastDay('融资时间', 'financingDate', '你选择的时间不能大于当前时间'), prompt: undefined },
          { kind: 'choice', title: '融资轮次', field: 'stockNum', required: true, choices },
          amountRow('amt'),
          typed('投资方', 'investor', 50, excess => `投资方名称过长,超出${excess}字`),
        ],
      },
    ],
    { name: '融资经历', forget: rowId => forget('userProjectInvestorList', rowId) },
  )
  const members = useSubRows(
    [
      {
        rows: [
          {
            kind: 'picture',
            title: '头像',
            field: 'teamImage',
            isFace: true,
            required: true,
            missing: '请选择成员头像',
            format: fitting(500, 500, 1),
            fileName: 'teamHeadImage.png',
          },
          typed('姓名', 'teamName', 5, '姓名过长,最多5个字'),
          typed('职位', 'teamPosition', 10, '职位名称过长,最多10个字'),
          typed('简介', 'teamIntroduction', 50, '简介过长,最多50个字'),
        ],
      },
    ],
    { name: '成员', forget: rowId => forget('userProjectTeamList', rowId) },
  )

  // Choices hold their value as text, so a stored 3 is compared as "3"; a value without a choice
  // gives undefined.
  const roundOf = (value: string | number) => choices().find(each => each.value === String(value))

  // Fills the files, rounds and members directly and returns only the values of the main form,
  // which form.read takes.
  function show(project: ProjectDetail) {
    files.fill({
      bpStr: project.proposal ?? '',
      videoStr: project.projectVideo ?? '',
      imgName: (project.image ?? '').split(',').filter(Boolean),
    })
    // Replaces the whole list, and a project without rounds leaves it empty. The id marks each row
    // as stored, so newRows in saving passes over it.
    rounds.rows.value = (project.userProjectInvestorList ?? []).map((row: RoundRecord) => ({
      id: row.id,
      values: {
        financingDate: fmtDay(row.financingDate),
        stockNum: roundOf(row.stockNum),
        amt: row.amt?.replace(unit, ''),
        investor: row.investor,
      },
    }))
    // The picture's folder is put in front, so that the stored name becomes a full path.
    members.rows.value = (project.userProjectTeamList ?? []).map((row: MemberRecord) => ({
      id: row.id,
      values: { ...row, teamImage: _const.img_url_121 + row.teamImage },
    }))
    return {
      upd_file_logo: _const.img_url_117 + project.projectImg,
      projectName: project.projectName,
      remarks: project.remarks,
      evolve: project.evolve,
      stockNum: roundOf(project.stockNum),
      fiAmt: project.fiAmt.replace(unit, ''),
      industryTypeName: { text: project.industryTypeName, value: project.industryTypeId },
      isChain: Number(project.isChain) === 1,
    }
  }

  // The switch is on for a new project; a stored one brings its own value when read.
  form.fill({ isChain: true })
  if (id) {
    void form.read(async () => {
      const project = await readOwn(id)
      // Without a project nothing is filled in.
      return project && show(project)
    })
  }
  return { form, files, rounds, members, pages: [content.page, progress.page], hasTeam: me.isCompany }
}

/**
 * Derived from the function, so saving follows the fields of the forms without a second list of
 * them.
 */
export type ProjectForm = ReturnType<typeof useProjectForm>
