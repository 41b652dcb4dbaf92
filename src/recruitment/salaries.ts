import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { PickerNode } from '@/ui/pickers/useDataPicker'

/** A step of the server's table; 0: pay can be agreed on. */
interface SalaryStep {
  salary: number | string
  unit: string
}

interface SalaryNode extends PickerNode {
  value: string
  unit: string
  son?: SalaryNode[]
}

const negotiable: SalaryNode = { text: '面议', value: '0', unit: '' }

/** Full-time pay has a lower bound and, below it, all higher ones; part-time pay is one sum. */
export function salaryTree(table: readonly SalaryStep[], isPartTime: boolean): SalaryNode[] {
  const steps = table
    .filter(({ salary }) => Number(salary) !== 0)
    .map(({ salary, unit }) => ({ text: `${salary}${unit}`, value: String(salary), unit }))
  const choices = isPartTime
    ? steps
    : steps.slice(0, -1).map((step, at) => ({
        ...step,
        son: steps.slice(at + 1).map(higher => ({ ...higher, unit: step.unit })),
      }))
  return steps.length < table.length ? [negotiable, ...choices] : choices
}

/** What a choice from the tree is sent as. */
export function chosenSalary(path: readonly PickerNode[], isPartTime: boolean) {
  const [{ value: from, unit }, to] = path as [SalaryNode, SalaryNode?]
  const isNegotiable = Number(from) === 0
  return { salary: isPartTime ? from : `${from},${isNegotiable ? 0 : to!.value}`, unit: isNegotiable ? '' : unit }
}

/** Where the picker opens for what was chosen before. */
export function salaryStart({ salary, unit }: { salary: string; unit: string }) {
  const bounds = salary.split(',').map(bound => bound + unit)
  return Number(salary.split(',')[0]) === 0 ? negotiable.text : bounds.join(' ')
}

export async function readSalaries(app: App, isPartTime: boolean) {
  const answer = await app.post('/usrJobSalary/queryList', { type: isPartTime ? 2 : 1, state: 1 })
  return isDone(answer) ? salaryTree(answer.listData, isPartTime) : undefined
}

/** "不限" and the job titles of the user's industry. */
export async function readTitles(app: App) {
  const industryName = app.storage.get('userClass')
  const answer = await app.post('/usrJobTitle/queryList', { industryName, state: 1 })
  return isDone(answer) ? ['不限', ...answer.listData.map(({ titleName }) => titleName)] : undefined
}
