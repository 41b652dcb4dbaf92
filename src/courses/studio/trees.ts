import type { App } from '@/core/app'
import { pathText, type TreeNode } from '@/data/tree'
import type { CourseClass } from '../calls'
import type { Directory } from './studioCalls'

const classNode = ({ typeId, classTypeName, zrClassTypeList }: CourseClass): TreeNode => ({
  value: typeId,
  text: classTypeName,
  son: zrClassTypeList?.map(classNode) ?? [],
})

const directoryNode = ({ seriesId, seriesName, zrClassChapterList }: Directory): TreeNode => ({
  value: seriesId,
  text: seriesName,
  son: zrClassChapterList?.map(({ id, chapterName }) => ({ value: id, text: chapterName })) ?? [],
})

/** What was chosen in one of the trees: an upper entry, or with one below it. */
export const placeIn = (path: TreeNode[]) => ({ text: pathText(path), value: path.map(({ value }) => value) })

const owner = ({ me }: App) => me.owner('companyNo', 'craftsmanId')

/** The classes that the user sorts his lessons into, with those below. */
export async function readOwnClasses(app: App) {
  const { listData } = await app.post('/zrClassType/queryClassTypeApp', { ...owner(app), groupId: 2 })
  return listData?.map(classNode)
}

/** The user's directories, with their chapters. */
export async function readOwnDirectories(app: App) {
  const { rows } = await app.post('/zrClassSeries/queryMsgForPageApp', owner(app))
  return rows?.map(directoryNode)
}

/** The platform's classes that lessons can stand in. */
export async function readPlatformClasses(app: App) {
  const form = { isPlatform: 'T', isEdit: 'T', groupId: '2' } as const
  const { listData } = await app.post('/zrClassType/queryClassTypeApp', form)
  return listData?.map(classNode)
}
