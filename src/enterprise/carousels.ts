/*
 * Gives the list and the editor of an owner's carousel one shared record by route name, so both
 * work with the same module number, folder and file name.
 */
import type { Constants } from '@/core/constants'
import type { RouteName } from '@/core/routes'

/** Whose home page a carousel stands on. */
interface CarouselOwner {
  title: string
  isCompany: boolean
  moduleNo: string
  /**
   * The intersection admits only keys of Constants of the form img_url_ and a number, so a
   * misspelt folder fails to compile.
   */
  folder: keyof Constants & `img_url_${number}`
  list: RouteName
  editor: RouteName
  /** Under this name a picture is sent. */
  fileName: string
}

const company: CarouselOwner = {
  title: '企业轮播图管理',
  isCompany: true,
  moduleNo: 'durazad1001',
  folder: 'img_url_145',
  list: 'eImgList',
  editor: 'eCreateImg',
  fileName: 'eTemp.png',
}
const person: CarouselOwner = {
  title: '个人轮播图管理',
  isCompany: false,
  moduleNo: 'duraZadUsr001',
  folder: 'img_url_144',
  list: 'pImgList',
  editor: 'pCreateImg',
  fileName: 'temp.png',
}

export const carouselOwners = { eImgList: company, eCreateImg: company, pImgList: person, pCreateImg: person }
export type CarouselRoute = keyof typeof carouselOwners
