import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { TreeNode } from '@/data/tree'
import { isDirectory } from './portalLinks'

interface Directory {
  title: (app: App) => string
  /** Its classes, whose values are their whole paths, and the path of all; nothing when they can't be had. */
  readClasses: (app: App) => Promise<{ path: string; classes: TreeNode[] } | undefined>
  /** What a company's class path shows. */
  classOf: (path: string) => string
  open: (app: App, companyId: string) => unknown
}

const words = (path: string) => path.split(' ')
function node(above: string, text: string, below: string[] = []): TreeNode {
  const path = `${above} ${text}`
  return { value: path, text, son: below.map(each => node(path, each)) }
}

/** Opened for no entry of the menu, a directory holds the companies of all of them. */
async function readTrade(app: App) {
  const { listData } = await app.post('/chinaType/chinaTypeMenu', { parentMenuNo: app._const.parentMenuNo })
  const path = app.settings.chainType.trim()
  const classes = listData?.filter(isDirectory).map(({ menuName }) => node(path, menuName))
  return classes && { path, classes }
}

/** Companies by an entry of the home's menu, and those that guarantee services. */
const directories = {
  chainCompanyClassList: {
    title: app => app.handed('chainCompanyClassList').MenuName || app.settings.mallTypeClassName,
    async readClasses(app) {
      const { MenuNo, MenuName } = app.handed('chainCompanyClassList')
      if (!MenuNo) return readTrade(app)
      const answer = await app.post('/chinaType/category', { parentId: MenuNo })
      if (!isDone(answer)) return
      const path = app.settings.chainType + MenuName
      const classes = answer.listData.map(({ industryName, industryTypeFiveList }) =>
        node(
          path,
          industryName,
          industryTypeFiveList?.map(each => each.industryName),
        ),
      )
      return { path, classes }
    },
    classOf: path => words(path).slice(-2).join(' '),
    open: (app, companyId) => app.getCompanymoduleNo({ companyId }),
  },
  chainGuaranteesList: {
    title: () => '保障',
    async readClasses(app) {
      const answer = await app.post('/chinaType/selectServiceGuarantee', { industryId: '10009' })
      if (!isDone(answer)) return
      const classes = answer.listData.map(({ industryName, parentName }) => node(parentName, industryName))
      return { path: answer.listData[0]?.parentName ?? '', classes }
    },
    classOf: path => words(path).slice(0, 2).join(' '),
    open: (app, companyId) => app.isLoginAction({ pageName: 'eFriendIndex', companyId }),
  },
} satisfies Record<string, Directory>

export const directoryOf = (name: string): Directory => directories[name as keyof typeof directories]
