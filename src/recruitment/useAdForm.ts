/*
 * Sets up the rows of the form for a job ad and turns a stored ad into values for them. The rows
 * for title, pay and chain come from the shared editor, which also takes over its own part of a
 * stored ad in `valuesOf`. The caller gets both and fills the form itself.
 */
import { useBusy } from '@/core/busy'
import { checkMobile } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { regionRow } from '@/ui/forms/regionRow'
import { useRowForm } from '@/ui/forms/useRowForm'
import type { JobWanted } from './calls'
import type { JobEditor } from './useJobEditor'
import { useResumeChooser } from './useResumeChooser'

/** What the ad of somebody who looks for work says. */
export function useAdForm(editor: JobEditor) {
  const { attempt } = useBusy()
  const chooseResume = useResumeChooser({
    notice: '你尚未创建简历',
    content: '<div style="color: var(--red)">你尚未创建简历，是否马上填写？</div>',
  })

  // Without a chosen resume, the row keeps what it had. `form` is declared further down, which
  // works because this runs only once the row is tapped. The name is what the row shows, and the
  // id is its value.
  async function enterResume() {
    const resume = await chooseResume()
    if (resume) form.values.resumeId = { text: resume.resumeName, value: resume.id }
  }

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '求职标题',
            field: 'jobWantedTitle',
            required: true,
            prompt: '请输入求职标题',
            checks: [atMost(20, '求职标题过长，最多20个字')],
          },
          editor.titleRow('求职职称'),
          {
            kind: 'other',
            title: '我的简历',
            field: 'resumeId',
            required: true,
            prompt: '请选择我的简历',
            // Opening runs through `attempt` from `useBusy`, since choosing a resume is
            // asynchronous.
            open: () => attempt(enterResume),
          },
          editor.payRow('期望薪酬', '请选择期望薪酬'),
          regionRow('求职区域', 'workArea', '请选择工作地点'),
          {
            kind: 'text',
            title: '联系方式',
            field: 'telephone',
            required: true,
            prompt: '请输入联系电话',
            keyboard: 'tel',
            checks: [must(checkMobile, '联系电话格式不对')],
          },
        ],
      },
      { rows: [editor.chainRow] },
    ],
    { missing: ({ title }) => `${title}不能为空` },
  )

  /** A stored ad as the form holds it. */
  const valuesOf = (ad: JobWanted) => ({
    ...editor.takeOver(ad),
    jobWantedTitle: ad.jobWantedTitle,
    // A resume that was deleted has to be chosen anew.
    resumeId: ad.usrResume ? { text: ad.usrResume.resumeName, value: ad.resumeId } : undefined,
    workArea: ad.workArea ? { text: ad.workArea } : undefined,
    telephone: ad.telephone ?? '',
  })

  return { form, valuesOf }
}
