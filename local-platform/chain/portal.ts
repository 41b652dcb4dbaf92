/*
 * Answers the home page's calls for pictures, menus, site figures and industry classes. Pictures
 * and menus come from the lists that this code adds to the Db type, while the class data is built
 * once from the imported tree when the module loads. The figures are fixed bases plus what the
 * database holds at the time of the call. A class id is resolved to its name and the names above
 * it by a search through the same tree.
 */
import { voraClass } from '@/data/industries/voraClass'
import type { TreeNode } from '@/data/tree'
import { answering, done, refuse, type Area } from '../platform'
import { findCompanies, mouldPath } from '../records/account/accounts'

interface Picture {
  picPath: string
  picUrl: string
}

export interface MenuEntry {
  menuNo: string
  menuName: string
  menuImage: string
  description: string
  url: string
}

declare module '../platform' {
  interface Db {
    /** Pictures by the block that shows them. */
    portalPictures: Record<string, Picture[]>
    portalMenu: MenuEntry[]
    /**
     * Each tile is sent as a group of its own, wrapped in a menuList with one entry.
     */
    portalTiles: MenuEntry[]
  }
}

/**
 * The one id for which the class tree is handed out. It is compared as text with the form's
 * industryId.
 */
const chainId = '10016'

const classOf = ({ value, text }: TreeNode) => ({ industryId: value, industryName: text })

/** The class tree as the editor and the filters read it. */
const chainClasses = voraClass.map(first => ({
  ...classOf(first),
  industryTypeFiveList1: first.son?.map(second => ({
    ...classOf(second),
    industryTypeFiveList2: second.son?.map(classOf) ?? null,
  })),
}))

/** The names above a class and its own. */
function namesOf(id: string) {
  // The cast assumes two names with a single space between them; further names would be dropped
  // here.
  const [parent, own] = mouldPath.trim().split(' ') as [string, string]
  if (id === chainId) return { parentName: parent, industryName: own }
  function find(nodes: readonly TreeNode[], above: string): { parentName: string; industryName: string } | undefined {
    // Goes depth first and lengthens the path by one name per level. The search starts with both
    // names of mouldPath, so a class "B" under a top class "A" gets those two names and "A" as
    // parentName. An unknown id ends as undefined, which the caller turns into null.
    for (const { value, text, son = [] } of nodes) {
      if (String(value) === id) return { parentName: above, industryName: text }
      const below = find(son, `${above} ${text}`)
      if (below) return below
    }
  }
  return find(voraClass, mouldPath.trim())
}

/** The industry home: pictures, menus and figures. */
export const portal = {
  calls: answering({
    '/durazadCommon/queryChainPicList': ({ form, db }) => db.portalPictures[form.moduleNo] ?? null,
    '/chinaType/chinaTypeMenu': ({ form, db }) =>
      form.parentMenuNo === 'durazad1004' ? done({ listData: db.portalMenu }) : refuse('菜单不存在'),
    '/chinaType/innovateMenu': ({ form, db }) =>
      form.moduleNo === 'zarnchain007'
        ? done({ listData: db.portalTiles.map(tile => ({ menuList: [tile] })) })
        : refuse('菜单不存在'),
    '/sysLogRecord/querySysLogRecord': ({ db }) =>
      done({
        data: {
          browseNum: 365_800 + db.demands.reduce((sum, { browseQty }) => sum + browseQty, 0),
          publicationNum: 23_100 + db.demands.length,
          companyNum: 8600 + findCompanies(db, () => true).length,
        },
      }),
    '/industryTypeFive/isQueryChainTypeOfFive': ({ form }) =>
      form.industryId === chainId ? done({ listData: chainClasses }) : refuse('分类不存在'),
    '/industryTypeFive/queryTypeName': ({ form }) => done({ data: namesOf(form.typeId) ?? null }),
  }),
} satisfies Area
