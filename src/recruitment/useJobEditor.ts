import { ref } from 'vue'
import { usePublisher } from '@/chain/usePublisher'
import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { isDone, type Reply } from '@/core/reply'
import type { TreeNode } from '@/data/tree'
import { userClassOf } from '@/helpers/texts'
import type { Chosen } from '@/ui/forms/rows'
import type { RowForm } from '@/ui/forms/useRowForm'
import type { JobPost, JobWanted } from './calls'
import { chosenSalary, readSalaries, readTitles } from './salaries'
import { isPartTime, payText } from './texts'

/** 1 full-time, 2 part-time */
export type JobKind = 1 | 2
export type JobEditor = ReturnType<typeof useJobEditor>

const noChoices = '没有数据可供选择'
/** A range shows its bounds joined by a dash. */
export const rangeText = (path: readonly { text: string }[]) => path.map(({ text }) => text).join('-')
export const bothBounds = ({ text }: Chosen) => text.replace('-', ' ')

/** What the editors of job posts and of ads share: rows, the kind of work, and how they save. */
export function useJobEditor(notice: '招聘信息' | '求职信息') {
  const app = useApp()
  const publisher = usePublisher()
  const titles = useReading(() => readTitles(app))
  const salaries = { 1: useReading(() => readSalaries(app, false)), 2: useReading(() => readSalaries(app, true)) }
  const kind = ref<JobKind>(1)
  /** The steps for the kind of work that is chosen by the time they come. */
  async function readPay(): Promise<TreeNode[]> {
    const asked = kind.value
    const steps = await salaries[asked].need().catch(() => [])
    return asked === kind.value ? steps : readPay()
  }
  /** The record that is changed. */
  let stored: JobPost | JobWanted | undefined

  return {
    kind,
    readPublisher: publisher.read,

    titleRow: (title: string) =>
      ({
        kind: 'choice',
        title,
        field: 'intention',
        required: true,
        prompt: `请选择${title}`,
        noChoices,
        choices: async () => (await titles.need().catch(() => [])).map(text => ({ text, value: text })),
        send: (chosen?: Chosen) => ({ intention: chosen!.text }),
      }) as const,
    /** Its value is the pair that is sent. */
    payRow: (title: string, prompt: string) =>
      ({
        kind: 'choice',
        title,
        field: 'expectedSalary',
        required: true,
        prompt,
        noChoices,
        choices: readPay,
        opensOn: bothBounds,
        take: (path: TreeNode[]) => ({ text: rangeText(path), value: chosenSalary(path, kind.value === 2) }),
        send(chosen?: Chosen) {
          const { salary, unit } = chosen!.value as ReturnType<typeof chosenSalary>
          return { expectedSalary: salary, salaryUnit: unit }
        },
      }) as const,
    chainRow: { kind: 'switch', title: '是否进入产业链', field: 'isChain', visible: publisher.isMember } as const,

    /** Pay of the other kind means nothing. */
    changeKind(chosen: JobKind, form: RowForm) {
      if (chosen !== kind.value) form.values.expectedSalary = undefined
      kind.value = chosen
    },

    /** Takes over the record that is changed, and gives what these rows hold of it. */
    takeOver(record: JobPost | JobWanted) {
      stored = record
      kind.value = isPartTime(record) ? 2 : 1
      const { intention, expectedSalary: salary, salaryUnit: unit } = record
      return {
        intention: { text: intention, value: intention },
        expectedSalary: { text: payText(record), value: { salary: String(salary), unit } },
        isChain: Number(record.isChain) === 1,
      }
    },

    /** A record from another industry stays as it is; the user is told. */
    mayChange() {
      const industry = stored?.industryTypeName
      return !industry || publisher.mayChange(userClassOf(industry), [notice, '信息'])
    },

    /** What is sent, in the server's order. */
    fieldsOf<Entered extends { salaryUnit: string; isChain?: 0 | 1 }, Owner extends object>(
      { salaryUnit, ...entered }: Entered,
      owner: Owner,
    ) {
      return {
        ...(!stored?.industryTypeName && { industryTypeName: publisher.wholeIndustry.value }),
        ...entered,
        // Whoever isn't asked about the chain leaves that as it is stored.
        isChain: entered.isChain ?? stored?.isChain ?? 0,
        ...owner,
        fullPartTime: kind.value,
        salaryUnit,
      }
    },

    /** Goes back to the list once the record is stored. */
    finish(answer: Reply) {
      if (!isDone(answer)) return app.$toast.show('保存失败')
      app.$toast.show('保存成功')
      app.backPage()
    },
  }
}
