import type { Reply } from '@/core/reply'

/** A class of the trade. */
export interface HallClass {
  industryId: string | number
  parentId: string | number
  industryName: string
  imgName: string
}
type TopClass = Pick<HallClass, 'industryId' | 'industryName'>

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
    '/industryType/queryOrderChainType'(form: { chainId: '' }): Reply<{
      listData: (TopClass & { industryTypeList?: HallClass[] | null })[]
    }>
    '/industryTypeFive/queryOrderChainType'(form: { chainId: string }): Reply<{
      listData: (TopClass & { industryTypeFiveList?: HallClass[] | null })[]
    }>
  }
}
