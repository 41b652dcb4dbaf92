import type { App } from '@/core/app'
import { pathText, type TreeNode } from '@/data/tree'
import { classesOfShop } from '@/mall/shopClasses'
import type { Chosen } from '@/ui/forms/rows'
import type { MallClass } from './calls'

/** The class of a goods, in its shop or on a mall, as every form sends it. */
export type GoodsClassFields = {
  topType: string
  /** Empty when there is one level only. */
  midType: string
  /** The deepest level. */
  typeId: string
  /** The names of all levels. */
  typeName: string
}

export interface ChosenClass extends Chosen {
  value: GoodsClassFields
}

/** What is picked in a tree of classes. */
export function classOf(path: TreeNode[]): ChosenClass {
  const [topType = '', midType = ''] = path.map(({ value }) => String(value))
  const typeName = pathText(path)
  return { text: typeName, value: { topType, midType, typeId: String(path.at(-1)?.value ?? ''), typeName } }
}

type Text = string | number | null | undefined
const textOf = (value: Text) => (value === 'null' ? '' : String(value ?? ''))

/** The class that a record holds; what it lacks is empty. */
export function storedClass(topType: Text, midType: Text, typeId: Text, typeName: Text): ChosenClass {
  const value = {
    topType: textOf(topType),
    midType: textOf(midType),
    typeId: textOf(typeId),
    typeName: textOf(typeName),
  }
  return { text: value.typeName, value }
}

/** The classes of the own shop. */
export async function readShopClasses(app: App): Promise<TreeNode[] | undefined> {
  const classes = await classesOfShop(app, app.me.owner('companyNo', 'craftsmanId'))
  return classes?.map(({ typeId, typeName = '', listGoodsType }) => ({
    value: typeId,
    text: typeName,
    son: listGoodsType?.map(son => ({ value: son.typeId, text: son.typeName ?? '' })),
  }))
}

const mallNode = ({ typeId, typeName, typeListTwo, typeListThree }: MallClass): TreeNode => ({
  value: typeId,
  text: typeName,
  son: (typeListTwo ?? typeListThree)?.map(mallNode),
})

export async function readMallClasses({ post }: App, mallType: string | number) {
  const { listData } = await post('/usrGoodsType/queryUsrGoodsTypeList', { mallType })
  return listData?.map(mallNode)
}
