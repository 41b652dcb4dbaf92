/*
 * Fills the portal's front page: banner pictures by chain, the round menu, the tiles, and three
 * more entries for the general menu. Entries are written without a number and get one from their
 * place in the list, so moving one renumbers those after it. The first three tables are assigned
 * afresh, but `db.menus` is appended to, so it must exist before this seed runs.
 */
import type { MenuEntry } from '../../chain/portal'
import type { Seed } from '../../platform'
import { menus } from '../personal/menus'
import { directory } from './directory'

/**
 * Without a company the key vanishes, since `JSON.stringify` drops undefined: `link('pAndSMain')`
 * gives {"urlType":"pAndSMain","param":{}}.
 */
const link = (urlType: string, companyNo?: string) => JSON.stringify({ urlType, param: { companyNo } })

const entry = (menuName: string, picture: string, url = '', description = ''): Omit<MenuEntry, 'menuNo'> => ({
  menuName,
  menuImage: `${picture}.svg`,
  description,
  url,
})
/**
 * Two digits follow the prefix, counted from 01: the first entry under 'app0240' becomes
 * 'app024001'. A hundredth entry would make the number one digit longer.
 */
const numbered = (first: string, entries: Omit<MenuEntry, 'menuNo'>[]) =>
  entries.map((each, index) => ({ menuNo: `${first}${String(index + 1).padStart(2, '0')}`, ...each }))

const pictures = {
  base: 'base',
  housing: 'housing',
  plate: 'plate',
  pillar: 'pillar',
  nozzle: 'nozzle',
  mill: 'mill',
  order: 'portal-order',
  shield: 'portal-shield',
  gauge: 'gauge',
  stone: 'stone',
  pellets: 'pellets',
  machine: 'work-mill',
}

export const portal = {
  needs: [menus],
  seed(db) {
    db.portalPictures = {
      chain001: [
        { picPath: 'portal-hall.svg', picUrl: link('pAndSMain') },
        { picPath: 'portal-site.svg', picUrl: link('createCompany') },
        { picPath: 'portal-works.svg', picUrl: link('company', '2001') },
      ],
      chain004: [
        { picPath: 'firm-1.svg', picUrl: link('company', '3001') },
        { picPath: 'firm-2.svg', picUrl: link('company', '3002') },
        { picPath: 'firm-3.svg', picUrl: link('company', '3004') },
        { picPath: 'firm-4.svg', picUrl: link('company', '2001') },
        { picPath: 'firm-5.svg', picUrl: link('company', '3015') },
      ],
      chain005: [
        { picPath: 'hall-meet.svg', picUrl: 'pAndSMainTwo' },
        { picPath: 'portal-trial.svg', picUrl: 'chainNewsList' },
        { picPath: 'portal-parts.svg', picUrl: 'mallCenterTwoMain' },
      ],
      'zarnchain006-005': [{ picPath: 'portal-parts.svg', picUrl: '' }],
    }
    const icons = [pictures.base, pictures.housing, pictures.plate, pictures.pillar, pictures.nozzle, pictures.mill]
    // These go to the names from the seventh on. Four pictures serve ten names in all; an eleventh
    // name in `directory` needs a fifth picture, because the `!` below only quiets the compiler.
    const morePictures = [pictures.gauge, pictures.stone, pictures.pellets, pictures.machine]
    const names = Object.keys(directory)
    db.portalMenu = numbered('durazad10040', [
      ...names.slice(0, 6).map((name, index) => entry(name, icons[index]!)),
      entry('订单', pictures.order),
      entry('保障', pictures.shield),
      ...names.slice(6).map((name, index) => entry(name, morePictures[index]!)),
    ])
    db.portalTiles = numbered('zarnchain0070', [
      entry('人脉网', 'feature-0', 'relationshipsNet-P', '认识上下游'),
      entry('企业圈', 'feature-1', 'circlesCenter-E', '车间新鲜事'),
      entry('项目大厅', 'feature-2', 'chainProjectList', '合作与投资'),
      entry('研发需求', 'feature-4', 'chainInnovateList', '难题一起攻'),
      entry('找投资', 'feature-5', 'chainFinanceList', '投资人和机构'),
      entry('短视频', 'feature-3', 'shortVideo', '试模与加工'),
    ])
    // The parent's number is also the start of the three numbers made here, so both literals must
    // change together.
    db.menus.push(
      ...numbered('app0240', [
        entry('行业资讯', 'works-3', 'chainNewsList', '模具钢行情、出口政策、新设备评测，每个工作日更新，三分钟看完'),
        entry('工艺看点', 'box-1', 'focusCenter', '随形水路、微发泡、模内装饰，看同行把难做的件怎么做出来'),
        entry('模具学院', 'work-draw', 'platformCourseMain', '从排位、分型到试模调机，老师傅带着做完一整副模具'),
      ]).map(each => ({ parentMenuNo: 'app024', ...each })),
    )
  },
} satisfies Seed
