import type { Reply } from '@/core/reply'

/** A class of the trade. */
export interface HallClass {
  industryId: string
  parentId: string
  industryName: string
  imgName: string
}

/** The top classes; each call has a name of its own for those below them. */
export type ClassTree = Reply<{
  listData: (Pick<HallClass, 'industryId' | 'industryName'> & {
    industryTypeList?: HallClass[] | null
    industryTypeFiveList?: HallClass[] | null
  })[]
}>

/** Each hall has classes of its own: "1" the edition's industry, "2" all of them. */
interface FollowedClasses {
  companyNo?: string
  craftsmanId?: string
  purchaseType: '1' | '2'
  entityName: 'usrOrder'
}

declare module '@/core/calls' {
  interface Calls {
    '/zrClassChannel/selectZrClassChannel'(form: FollowedClasses): Reply<{
      listData?: { industryTypeFive: HallClass }[] | null
    }>
    /** Takes the place of all that were followed; `typeStr` is a list as JSON text. */
    '/zrClassChannel/insertZrClassChannelApp'(form: FollowedClasses & { typeStr: string }): Reply
    '/industryType/queryOrderChainType'(form: { chainId: '' }): ClassTree
    '/industryTypeFive/queryOrderChainType'(form: { chainId: string }): ClassTree
  }
}
