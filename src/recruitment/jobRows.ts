import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { pathText, type TreeNode } from '@/data/tree'
import type { Chosen } from '@/ui/forms/rows'
import { chosenSalary, readSalaries, readTitles } from './salaries'

/** 1 full-time, 2 part-time */
export type JobKind = 1 | 2

const noChoices = '没有数据可供选择'
/** A range shows its bounds joined by a dash. */
const rangeText = (path: readonly { text: string }[]) => path.map(({ text }) => text).join('-')
export const bothBounds = ({ text }: Chosen) => text.replace('-', ' ')

/** Rows that the editors of posts and of ads share. */
export function useJobRows(kind: () => JobKind) {
  const app = useApp()
  const titles = useReading(() => readTitles(app))
  const salaries = { 1: useReading(() => readSalaries(app, false)), 2: useReading(() => readSalaries(app, true)) }

  return {
    title: (title: string) =>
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
    pay: (title: string, prompt: string) =>
      ({
        kind: 'choice',
        title,
        field: 'expectedSalary',
        required: true,
        prompt,
        noChoices,
        choices: () => salaries[kind()].need().catch(() => []),
        opensOn: bothBounds,
        take: (path: TreeNode[]) => ({ text: rangeText(path), value: chosenSalary(path, kind() === 2) }),
        send(chosen?: Chosen) {
          const { salary, unit } = chosen!.value as ReturnType<typeof chosenSalary>
          return { expectedSalary: salary, salaryUnit: unit }
        },
      }) as const,
  }
}

const years = (from: number) =>
  Array.from({ length: 21 - from }, (_, at) => ({ text: `${from + at}年`, value: from + at }))

/** Work experience that a post may ask for: none, or a range of up to 20 years. */
export const experienceTree = [
  { text: '不限', value: 0 },
  ...years(1)
    .slice(0, -1)
    .map(lower => ({ ...lower, son: years(lower.value + 1) })),
]

export const takeExperience = (path: TreeNode[]): Chosen => ({
  text: path.length > 1 ? rangeText(path) : pathText(path),
  value: path.length > 1 ? path.map(({ value }) => value) : [0, 0],
})

/** What these forms send, in the server's order; whoever isn't asked about the chain leaves that as it is stored. */
export const jobFields = <Entered extends { salaryUnit: string; isChain?: 0 | 1 }, Owner extends object>(
  { salaryUnit, ...entered }: Entered,
  owner: Owner,
  fullPartTime: JobKind,
  stored?: { isChain: string | number },
) => ({ ...entered, isChain: entered.isChain ?? stored?.isChain ?? 0, ...owner, fullPartTime, salaryUnit })
