/*
 * Checks the rules for salaries, labels, tags and resumes on plain values, without opening a
 * screen. The salary tests build a tree first and then pass nodes of that same tree on as the
 * chosen path.
 */
import { expect, it } from 'vitest'
import { withoutTags } from '@/helpers/texts'
import { labelsIn } from './labels'
import { historiesOf, isComplete, isFilledIn } from './resume'
import { chosenSalary, salaryStart, salaryTree } from './salaries'

/**
 * The step of 0 stands for pay that can be agreed on, and is what puts 面议 into the tree.
 */
const steps = [0, 4500, 6000, 8000].map(salary => ({ salary, unit: '元' }))
const texts = (nodes: readonly { text: string }[] = []) => nodes.map(({ text }) => text)

it('makes bounds of the steps for full-time pay, and single sums for part-time pay', () => {
  const tree = salaryTree(steps, false)
  // 8000 is no lower bound, as no step lies above it.
  expect(texts(tree)).toEqual(['面议', '4500元', '6000元'])
  expect(texts(tree[1]!.son)).toEqual(['6000元', '8000元'])
  expect(chosenSalary([tree[1]!, tree[1]!.son![1]!], false)).toEqual({ salary: '4500,8000', unit: '元' })
  expect(chosenSalary([tree[0]!], false)).toEqual({ salary: '0,0', unit: '' })

  const sums = salaryTree(steps, true)
  expect(texts(sums)).toEqual(['面议', '4500元', '6000元', '8000元'])
  expect(chosenSalary([sums[0]!], true)).toEqual({ salary: '0', unit: '' })
  expect(chosenSalary([sums[2]!], true)).toEqual({ salary: '6000', unit: '元' })

  // One real step has nothing above it, so only 面议 is left; without the step of 0, the tree is
  // empty.
  expect(texts(salaryTree(steps.slice(0, 2), false))).toEqual(['面议'])
  expect(salaryTree(steps.slice(1, 2), false)).toEqual([])
  expect(salaryStart({ salary: '4500,8000', unit: '元' })).toBe('4500元 8000元')
})

it('reads no labels from what is no list of them', () => {
  // Entries that are null, empty or lack the key are skipped, and the others keep their order.
  expect(labelsIn('[{"text":"钳工"},null,{"text":""},{"title":"x"},{"text":"抛光"}]', 'text')).toEqual(['钳工', '抛光'])
  for (const json of [null, '', 'null', '{}', '"x"', '[{"text":']) expect(labelsIn(json, 'text')).toEqual([])
})

it('takes only what begins like a tag out of texts from others', () => {
  expect(withoutTags('精度<0.01，寿命>100万模次')).toBe('精度<0.01，寿命>100万模次')
  expect(withoutTags('一<br/>二<img src=x onerror=alert(1)>三</p>')).toBe('一\n二三')
})

it('asks for the salary only where a resume is chosen', () => {
  const resume = { usrName: '尹佳', skill: '双色模', jobTitle: '[{"text":"钳工"}]' }
  // '0,0' is a string with content, so pay that can be agreed on counts as a salary.
  expect([isFilledIn(resume), isComplete(resume), isComplete({ ...resume, salary: '0,0' })]).toEqual([
    true,
    false,
    true,
  ])
  expect(isFilledIn({ ...resume, jobTitle: 'broken' })).toBe(false)
})

it('writes the months of an entry with points, and leaves an open end', () => {
  // Only a hyphen is replaced, so 至今 passes through unchanged.
  const item = { id: '1', resumeId: '1', craftsmanId: '1', itemType: 2, studyBegin: '2015-06', studyEnd: '至今' }
  expect(historiesOf({ usrResumeItemList: [item] })[0]!.period).toBe('2015.06-至今')
})
