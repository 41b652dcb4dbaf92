import type { Resume } from '@/recruitment/calls'
import { findPerson } from '../account/accounts'
import { strangers } from '../messaging/strangers'
import type { Area } from '../platform'

declare module '../platform' {
  interface Db {
    /** With their items. */
    resumes: Resume[]
  }
}

const year = 365.3 * 86_400_000

/** Whose it is, the portrait, the job title, the schooling, the years of work, the pay and the strengths. */
type Row = [
  no: string,
  portrait: string,
  title: string,
  education: string,
  years: number,
  salary: string,
  skill: string,
]
const rows: Row[] = [
  ['1310', 'person-21', '模具设计师', '4', 9, '13000,16000', '双色模'],
  ['1309', 'person-20', 'CNC编程师', '3', 6, '10000,14000', '五轴和石墨电极'],
  ['1312', 'person-23', '抛光技师', '1', 15, '9000,12000', '镜面A1'],
  ['1306', 'person-17', '试模工程师', '3', 0, '0,0', '模流分析'],
  ['1301', 'person-12', '模具钳工', '7', 11, '9000,11000', '注塑模具装配与试模'],
  ['1002', 'face-1', '销售工程师', '4', 12, '12000,18000', '汽车件客户和出口项目'],
  ['1302', 'person-13', '模具设计师', '4', 8, '13000,18000', '热流道方案'],
  ['1303', 'person-14', '模具钳工', '1', 18, '9000,12000', '连续模维修'],
  ['1317', 'person-16', '模具设计师', '3', 13, '15000,20000', '端子连续模'],
  ['1325', 'person-18', 'CNC编程师', '3', 4, '9000,12000', '夜班也行'],
  ['1308', 'person-19', '销售工程师', '4', 7, '10000,15000', '家电面板项目'],
  ['1311', 'person-22', '模具设计师', '3', 10, '12000,16000', '吹塑模具'],
  ['1304', 'person-15', '销售工程师', '4', 9, '0,0', '模具钢和标准件采购'],
  ['1211', 'person-9', '试模工程师', '3', 2, '7000,9000', '注塑工艺'],
  ['1208', 'person-10', '模具钳工', '2', 20, '10000,13000', '线切割'],
]

/** What people say of themselves to find work. */
export const resumes = {
  needs: [strangers],
  seed(db, clock) {
    const now = clock.now()
    db.resumes = rows.map(([craftsmanId, portrait, title, education, years, salary, skill], index) => ({
      id: 6001 + index,
      craftsmanId,
      resumeName: `${title}的简历`,
      usrName: findPerson(db, craftsmanId)!.usrName,
      sex: '0',
      birthdate: now - (years + 23) * year,
      age: years + 23,
      education,
      startWorkDate: now - (years + 0.1) * year,
      phone: findPerson(db, craftsmanId)!.usrTel,
      headImg: `${portrait}.svg`,
      skill,
      jobTitle: JSON.stringify([{ text: title, isOption: true }]),
      salary,
      unit: salary === '0,0' ? '' : '元',
      createDate: now - (index + 3) * 86_400_000,
      usrResumeItemList: [],
    }))
  },
} satisfies Area
