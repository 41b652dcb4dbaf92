/*
 * Guards the hand-numbered industry trees and the picker built from them. The trees are loaded
 * through the same functions that the app uses, then flattened level by level and compared with
 * expected numbers, names and sizes. A slip in an outline, such as a missing name, shifts the
 * numbers that follow it and shows up here.
 */
import { expect, it } from 'vitest'
import { industryOf, loadIndustryTree, loadIndustryTypePicker, type Industry } from './load'
import { findPath, pathText, type TreeNode } from './tree'

const below = (nodes: TreeNode[]) => nodes.flatMap(node => node.son ?? [])
const all = (nodes: TreeNode[]): TreeNode[] => nodes.flatMap(node => [node, ...all(node.son ?? [])])
const texts = (nodes: TreeNode[]) => nodes.map(node => node.text)
/**
 * Both ends are included: run(10098, 10104) gives seven numbers.
 */
const run = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, index) => first + index)

/** Pairs of neighbours with the same name. */
const namesakes = (nodes: TreeNode[]): string[] => [
  ...texts(nodes).filter((text, index, names) => names.indexOf(text) < index),
  ...nodes.flatMap(node => namesakes(node.son ?? [])),
]

// The three lists hold the numbers of the main categories, the categories and the sub-categories.
// Numbers outside the long runs, such as 15500, stand among the others in the tree.
it.each<[Industry, string, number[], number[], number[]]>([
  [
    '模具',
    '加工',
    run(10098, 10104),
    [...run(10105, 10180), 15500, 15505, 15509, 15510],
    [...run(10181, 10590), 12716, ...run(15501, 15504), ...run(15506, 15508)],
  ],
  ['饰品', '外协', run(10591, 10597), run(10598, 10719), run(10720, 11502)],
  ['珠宝', '外协', run(11800, 11806), run(11807, 11882), run(11883, 12334)],
  ['纺织', '外协', run(13000, 13006), run(13007, 13076), run(13077, 13521)],
  ['医疗', '外协', run(14000, 14006), run(14007, 14071), run(14072, 14665)],
  ['橡塑', '外协', run(15000, 15006), run(15007, 15050), run(15051, 15351)],
])('numbers the classes of %s', async (industry, outside, ...levels) => {
  const tree = await loadIndustryTree(industry)
  const categories = below(tree)
  const numbers = [tree, categories, below(categories)].map(level => level.map(node => Number(node.value)))

  expect(texts(tree)).toEqual([industry, '设计', '材料', '配件', '服务', outside, '设备'])
  // The main categories are compared before sorting, so their order counts. The next check sorts
  // in place and tells merely that no number is missing, doubled or foreign.
  expect(numbers[0]).toEqual(levels[0])
  expect(numbers.map(level => level.sort((one, other) => one - other))).toEqual(levels)
  // No tree goes deeper than three levels.
  expect(below(below(categories))).toEqual([])
  expect(namesakes(tree)).toHaveLength(industry === '纺织' ? 2 : 0)
  for (const text of texts(all(tree))) expect(text).toMatch(/^[\p{Script=Han}\w/&()（）-]{1,16}$/u)
})

// Sizes read as categories/sub-categories for each main category. For 珠宝 the first parts add up to
// 76, as many as 11807 to 11882 hold. The three last numbers count lists that begin with the
// catch-all name, lists that end with an "other" entry, and categories whose one sub-category
// repeats their own name.
it.each<[Industry, string, string, [number, number, number]]>([
  ['珠宝', '3/23 5/19 16/79 14/77 6/40 10/81 22/133', '所有系列', [61, 65, 9]],
  ['医疗', '16/226 3/10 8/136 12/78 18/95 3/18 5/31', '综合', [43, 49, 14]],
  ['橡塑', '18/56 4/43 4/37 3/39 5/34 4/45 6/47', '综合', [18, 9, 24]],
])('divides the classes of %s', async (industry, sizes, catchAll, [general, other, single]) => {
  const tree = await loadIndustryTree(industry)
  const lists = below(tree).map(node => [node.text, ...texts(node.son!)])

  expect(tree.map(({ son }) => `${son.length}/${below(son).length}`).join(' ')).toBe(sizes)
  expect(lists.filter(([, first]) => first === catchAll)).toHaveLength(general)
  expect(lists.filter(([, ...names]) => /^其[它他]/.test(names.at(-1) ?? ''))).toHaveLength(other)
  expect(lists.filter(([name, ...names]) => names.length === 1 && names[0] === name)).toHaveLength(single)
})

it('gives every moulding technique the same fields of use', async () => {
  const [moulds, designs] = (await loadIndustryTree('模具')).map(({ son }) => son)
  // Thirteen moulds and the first thirteen designs make the 26 techniques; the four designs after
  // them have other fields.
  const techniques = [...moulds!, ...designs!.slice(0, 13)]
  const fields = texts(techniques[0]!.son!)
  const names = texts(techniques)

  expect([fields.length, fields[0], fields[12]]).toEqual([13, '综合类', '日用类'])
  expect(techniques.map(node => texts(node.son!))).toEqual(Array(26).fill(fields))
  expect([names[0], names[12], names[13], names[25]]).toEqual(['注模制造', '其他制造', '设计注模', '设计陶模'])
  expect(texts(designs!.slice(13))).toEqual(['设计产品', '手板打样', '设计电路', '其他设计'])
})

// Values are strings because the search compares strictly. 12672 is the second name of an outline
// that starts at 12671, and 12715 the seventh of one that starts at 12709.
it.each([
  ['10103', '模具生产 模具类 加工', 10],
  ['15509', '模具生产 模具类 设计 设计电路', 0],
  ['15510', '模具生产 模具类 配件 机床配件', 0],
  ['11865', '日用产品 珠宝类 外协 菲林加工', 0],
  ['10068', '日用产品 穿戴', 0],
  ['12672', '日用产品 卫浴类 设计', 0],
  ['12601', '工业产品 机器人 机器人', 0],
  ['12621', '工业产品 刀具类 刀具', 0],
  ['12715', '工业产品 木制品 设备', 0],
])('finds class %s in the picker', async (value, text, sons) => {
  const path = findPath(await loadIndustryTypePicker(), value)
  expect(pathText(path)).toBe(text)
  expect(path.at(-1)!.son).toHaveLength(sons)
})

it('hangs the category trees into the picker', async () => {
  const picker = await loadIndustryTypePicker()
  const numbers = all(picker).map(node => node.value)
  // The search stops at the first match, so a doubled number would hide the later class.
  expect(new Set(numbers).size).toBe(numbers.length)

  // Outlined industries drop out here, as their main categories have no children.
  const detailed = below(picker).filter(industry => below(industry.son!).length)
  expect(detailed).toHaveLength(6)
  for (const industry of detailed) {
    const name = industryOf(pathText(findPath(picker, industry.value)))!
    // This compares identity, not content: the picker holds the very arrays that the loader
    // returns, so changing one changes both.
    expect(industry.son).toBe(await loadIndustryTree(name))
  }
})

it.each([
  ['日用产品 饰品类 材料 合金', '饰品'],
  ['日用产品 穿戴', undefined],
  ['', undefined],
])('reads the industry of "%s"', (path, industry) => expect(industryOf(path)).toBe(industry))
