import { expect, it } from 'vitest'
import { isDone, type Reply } from './reply'

it.each([
  [{ code: 1 }, true],
  [{ code: '1', msg: '' }, true],
  [{ code: 0, data: {} }, false],
  [{ data: {} }, true],
  [{ listData: [] }, true],
  [true, true],
  [{ msg: '操作失败' }, false],
  [{ msg: '操作失败', success: false, data: null }, false],
  [{}, false],
  ['', false],
  [null, false],
])('takes %j for success: %s', (reply, isSuccess) => {
  expect(isDone(reply as Reply)).toBe(isSuccess)
})
