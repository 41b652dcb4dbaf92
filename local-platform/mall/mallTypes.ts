/*
 * Answers which malls exist from two fixed lists, without touching the database.
 */
import { answering, done, type Area } from '../platform'

const malls = [
  { id: 8, mallType: '耗材商城' },
  { id: 4, mallType: '标准件商城' },
  { id: 1, mallType: '刀具商城' },
  { id: 2, mallType: '模料商城' },
  { id: 3, mallType: '自动化商城' },
  { id: 23, mallType: '工匠商城' },
]

/**
 * Malls 11 and 13 are only in this longer list: asking queryOneMallType for 11 gives null, while
 * selectUsrMallTypeState finds it.
 */
const all = [...malls, { id: 11, mallType: '积分商城' }, { id: 13, mallType: '礼品商城' }]

export const mallTypes = {
  calls: answering({
    '/usrMallType/queryMallTypeForPage': () => done({ rows: malls }),
    '/usrMallType/queryOneMallType': ({ form }) =>
      done({ data: malls.find(({ id }) => String(id) === form.id) ?? null }),
    '/usrMallType/queryAllMallType': () => done({ listData: all }),
    '/usrMallType/selectUsrMallTypeState': ({ form }) =>
      done({ data: all.find(({ id }) => String(id) === form.id) ?? null }),
  }),
} satisfies Area
