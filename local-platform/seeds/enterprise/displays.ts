/*
 * Adds twelve displays of company 2001 to the stations already there. It appends and numbers on
 * from the highest id, so it must follow the sections seed, which assigns a new list and would
 * drop them.
 */
import { firstTemplate } from '../../enterprise/displays'
import type { Db, Seed } from '../../platform'
import { sections } from './sections'

/**
 * Ids are compared as numbers, so 10 beats 9; the 0 makes an empty list start at 1.
 */
const nextId = (db: Db) => String(Math.max(0, ...db.stations.map(({ stationId }) => Number(stationId))) + 1)

/** Name, picture, kind; those of the last group are hidden. */
const rows: [name: string, picture: string, stationType: 1 | 4, state?: 0][] = [
  ['汽车门板注塑模，一模两腔，带顺序阀热流道', 'work-car', 1],
  ['家电面板', 'housing', 1],
  ['双色按键', 'photo-shells', 1],
  ['滑块组件', 'slider', 1],
  ['接线盒', 'box-0', 1],
  ['医用离心管', 'work-clinic', 1],
  ['高压护套', 'work-plug', 1],
  ['旧款定位圈', 'ring', 1, 0],
  ['试制中的连接器外壳', 'box-2', 1, 0],
  ['数控车间', 'scene-cell', 4],
  ['三坐标测量室', 'work-measure', 4],
  ['旧厂房', 'scene-hall', 4, 0],
]

export const displays = {
  needs: [sections],
  seed(db) {
    for (const [productName, picture, stationType, state = 1] of rows) {
      const imgName = `${picture}.svg`
      const station = { companyNo: '2001', moduleNo: firstTemplate, stationType, productName, imgName, state } as const
      db.stations.push({ stationId: nextId(db), ...station })
    }
  },
} satisfies Seed
