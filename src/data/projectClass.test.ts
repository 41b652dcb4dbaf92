/*
 * Pins the names and sizes of the project classes and shows which names stand under two of them.
 */
import { expect, it } from 'vitest'
import { loadProjectClass } from './load'

it('divides the project classes', async () => {
  const classes = await loadProjectClass()
  expect(classes.map(({ text, son }) => `${text} ${son.length}`)).toEqual([
    '机械与工程 22',
    '橡胶塑料 5',
    '新型材料 6',
    '电子及通讯 24',
    '教育休闲 7',
    '作业及运输 19',
    '化学及冶金 16',
    '纺织与造纸 7',
    '建筑与采矿 19',
    '物理及测量 8',
    '新能源 8',
    '环境保护 10',
    '海洋开发 7',
    '包装印刷 10',
    '生活及医学 11',
  ])
  // Every value is '0', so a node can't be found by its value; its name has to tell it apart, at
  // least within its class.
  expect(new Set(classes.flatMap(({ value, son }) => [value, ...son.map(node => node.value)]))).toEqual(new Set(['0']))
  for (const { son } of classes) expect(new Set(son.map(node => node.text)).size).toBe(son.length)
})

it('files mining and smelting under two classes and no other name twice', async () => {
  const names = (await loadProjectClass()).flatMap(({ text, son }) =>
    son.map(node => ({ name: node.text, under: text })),
  )
  // Keeps an entry if the same name stood earlier, so the first of each pair isn't counted.
  const twice = names.filter(({ name }, index) => names.findIndex(other => other.name === name) < index)
  expect(twice).toHaveLength(8)
  expect(new Set(twice.map(({ under }) => under))).toEqual(new Set(['建筑与采矿']))
  expect(twice.at(-1)!.name).toBe('其它采矿冶金')
})
