/*
 * Pins how the helpers of reply.ts tell success from refusal: isDone() judges a whole answer,
 * while rowsIn() takes a list out of one and isYes() reads a bare boolean, both throwing a Refusal
 * where the answer gives neither.
 */
import { expect, it } from 'vitest'
import { isDone, isYes, Refusal, rowsIn, type Reply } from './reply'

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

// Expected rows of `undefined` stand for a throw. `{ records: 0 }` has neither code nor msg, so it
// counts as not refused and its missing rows become an empty list.
it.each([
  [{ code: 1 }, []],
  [{ records: 0 }, []],
  [{ code: 0, msg: '', rows: [7] }, [7]],
  [{ code: 0 }, undefined],
  [{ msg: '请先登录' }, undefined],
  ['', undefined],
])('reads the rows of %j as %j', (answer, rows) => {
  const take = () => rowsIn(answer as { rows?: number[] })
  if (rows) expect(take()).toEqual(rows)
  else expect(take).toThrow(Refusal)
})

it.each([true, false, '', null, { code: 1 }])('reads %j as yes or no', answer => {
  expect(isYes(answer as boolean)).toBe(Boolean(answer))
})

it.each([{ code: 0 }, { code: '0', msg: '系统繁忙' }, { msg: '系统繁忙' }])(
  'takes %j for neither yes nor no',
  answer => {
    expect(() => isYes(answer)).toThrow(Refusal)
  },
)
