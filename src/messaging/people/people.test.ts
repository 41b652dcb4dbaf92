/*
 * Checks the grouping of names by initial and the way from the phone's contacts to the text sent
 * to the server.
 */
import { expect, it } from 'vitest'
import { namedLike, readableContacts, toAddressBook } from './phoneBook'
import { groupByInitial } from './pinyin'

it('files names under the letters that they are read with', () => {
  // 长安 and 长 share an exception, while 重庆 and 厦门 count only as whole words; `？` is neither Han nor
  // Latin and goes to "#".
  const names = '李工 刘厂长 陆 曾凡平 单工 重庆老邓 厦门方寸 长安 阿强 andy 昂 3D打印 欧阳 马 鄂州 ？'.split(' ')
  const groups = groupByInitial(names, name => name).map(({ letter, rows }) => `${letter}: ${rows.join(' ')}`)
  expect(groups).toEqual([
    '#: 3D打印 ？',
    'A: 阿强 andy 昂',
    'C: 重庆老邓 长安',
    'E: 鄂州',
    'L: 李工 刘厂长 陆',
    'M: 马',
    'O: 欧阳',
    'S: 单工',
    'X: 厦门方寸',
    'Z: 曾凡平',
  ])
})

it('takes those contacts whose first number is a mobile one, each number once', () => {
  const contacts = readableContacts([
    { name: '李工', numbers: ['138 0000-1301', '13800001302'] },
    { name: '另一个', numbers: ['138 0000-1301'] },
    { name: null, numbers: ['13800001303'] },
    { name: '座机', numbers: ['0769-85330001', '13800001304'] },
    { name: '国际', numbers: ['+8613800001305'] },
    { name: '没有号码', numbers: [] },
    { name: 'Wang, 模具;采购', numbers: ['13800001306'] },
  ])
  // The nameless contact shows its number as its name, hence the doubled digits.
  expect(contacts.map(({ name, phone }) => name + phone)).toEqual([
    '李工13800001301',
    '1380000130313800001303',
    'Wang, 模具;采购13800001306',
  ])
  // The comma becomes a space beside the one already there, so two follow "Wang".
  expect(toAddressBook(contacts.slice(2))).toBe('Wang  模具 采购,13800001306;')
  expect(namedLike(contacts, 'wang,')).toHaveLength(1)
  // The text is matched literally, not as a pattern.
  expect(namedLike(contacts, '(')).toEqual([])
})
