import type { Owned, Page, Reply } from '@/core/reply'

export interface PersonRecord {
  craftsmanId: string
  usrName: string
  headImg?: string | null
  mainBusiness?: string | null
}

export interface CompanyRecord {
  companyId: string
  companyNameCn: string
  companyLogo?: string | null
  industryTypeName?: string | null
}

/** What an account is to the one who looks for it: 0 a stranger, 1 asked for its friendship, 2 a friend. */
type FriendFlag = 0 | 1 | 2

interface SearchForm {
  companyNo?: string
  craftsmanId?: string
  searchText: string
  state: 1
  page: number
}

/** "T": the account is frozen. */
type Freezable = { freezeState?: 'T' | 'F' }

/** An entry of the phone's address book: 1 asked for a friendship, 4 a member, 5 none yet; others aren't shown. */
export interface MatchedContact {
  /** Name and number, with a comma between them. */
  addressBook: string
  friendStatus: number | string
  usrCraftsman?: PersonRecord | null
}

export interface VisitRecord extends Owned {
  id: string
  userId: string
  userName?: string | null
  browseDate: number | string
}

interface VisitForm {
  companyId?: string
  craftsmanId?: string
  /** YYYY-MM-DD */
  browseDate?: string
  /** 1 persons, 2 companies */
  viewType: 1 | 2
  page: number
}

interface AutoReply {
  id: string
  autoResponse: string
  /** "T" for the one that is sent. */
  isDefault?: 'T' | 'F'
}

interface Owner {
  companyNo?: string
  craftsmanId?: string
}

export interface IndustryRecord {
  industryId: string
  industryName: string
  industryTypeFiveList1?: IndustryRecord[] | null
}

declare module '@/core/calls' {
  interface Calls {
    '/adbFriends/isMyFriend'(form: { idOne: string; idTwo: string }): boolean
    '/adbFriends/isFriend'(form: { idOne: string; idTwo: string }): boolean
    /** The application of `userId` that `firendId` hasn't answered yet. */
    '/adbFriends/queryApplyFriend'(form: { userId: string; firendId: string }): Reply<{ data: object | null }>
    /** Answers 6 to a new application, 7 when there was one already. */
    '/adbFriends/addFriends'(form: {
      status: 0
      userId: string
      firendId: string
      /** 1 between companies. */
      friendTypeId: 0 | 1
      companyNo: string
    }): Reply
    /** Gives the number of the new friends' conversation. */
    '/adbFriends/accessApply'(form: {
      id: string
      userId: string
      firendId: string
      friendTypeId: 0 | 1
      entity: 'usrChatObjectItem'
    }): Reply<{ data: string }>
    '/adbFriends/refuseApply'(form: { id: string }): Reply

    /** Accounts by name. */
    '/usrCompany/querySearch'(
      form: SearchForm | { searchText: string; craftsmanId: string; page: number },
    ): Page<CompanyRecord & { friendFlag: FriendFlag; /** "T": the asking person owns it. */ isOwner?: 'T' | 'F' }>
    '/usrCraftsman/querySearch'(form: SearchForm): Page<PersonRecord & { friendFlag: FriendFlag }>
    /** Accounts by name, industry and place. */
    '/usrCompany/querySearchList'(form: SearchForm & { industryTypeName: string; cityName: string }): Reply<{
      listData: (CompanyRecord & Freezable)[]
    }>
    '/usrCraftsman/queryMsgForList'(form: SearchForm & { mainBusiness: string; address: string }): Reply<{
      listData: (PersonRecord & Freezable)[]
    }>
    '/usrCompany/queryRandomFriend'(form: { companyId: string; industryTypeName: string; state?: 1 }): Reply<{
      listData: CompanyRecord[]
    }>
    '/usrCraftsman/queryRandomFriend'(form: { craftsmanId: string; mainBusiness: string; state?: 1 }): Reply<{
      listData: PersonRecord[]
    }>
    /** Words to look for, by groups; `belongTo` 2 are those for companies. */
    '/sysContacts/querySysContacts'(form: { belongTo: 1 | 2; industryName: string }): Reply<{
      listData: { keyword: string; sysContactsList: { keyword: string }[] }[]
    }>
    '/industryTypeFive/queryChainTypeApp'(): Reply<{ listData: IndustryRecord[] }>

    /** Looks for contacts of the phone, sent as "name,number;". */
    '/adbFriends/queryAddressBook'(form: { addressBook: string; userId: string }): Reply<{ listData: MatchedContact[] }>
    '/adbFriends/addAddressBookFriends'(form: { telephone: string; userId: string }): boolean

    /** Spends a use of what members may do so many times a month. Answers 0 no member, 1 done, 2 none left, 3 expired. */
    '/usrVipAccredit/useUsrVipAccredit'(form: {
      companyNo?: string
      craftsmanNo?: string
      menNo: 'appUsr0049' | 'appUsr0050'
      entityType: 1
    }): Reply

    /** Who came to the own home page. */
    '/usrCompanyBrowse/query'(form: VisitForm): Page<VisitRecord>
    '/usrCraftsmanBrowse/query'(form: VisitForm): Page<VisitRecord>

    /** Whom an account has blocked, all at once; `craftsmanId` is the number of companies, too. */
    '/usrBlackList/query'(form: { userId: string; userType: '0' | '1'; blacklist: 'T' }): Reply<{
      rows: { craftsmanId: string; usrName?: string }[] | ''
    }>

    /** A membership card that the account holds already. */
    '/zrClassVipItem/selectRepeatClassVipItem'(form: {
      companyNo?: string
      craftsmanId?: string
      vipId: string
      vipType: 2
    }): Reply<{ data: object | null }>

    '/sysAutoResponse/queryList'(form: Owner): Reply<{
      data: { usrShop: { id: string; autoResponseState?: 'T' | 'F' } }
      listData: AutoReply[]
    }>
    '/sysAutoResponse/queryOneDetails'(form: { id: string }): Reply<{ data: AutoReply }>
    /** Changes the reply whose `Id` is given, else adds one. */
    '/sysAutoResponse/insert'(
      form: Owner & { Id?: string; isDefault: 'T' | 'F'; autoResponse: string; entity: 'usrShopGoods' },
    ): Reply | boolean | ''
    '/sysAutoResponse/updateIsDefaultState'(
      form: Owner & { id: string; state: 5; entity: 'usrShopGoods'; isDefault: 'T' },
    ): Reply
    '/sysAutoResponse/delete'(form: { id: string; isDefault: 'T' | 'F'; shopId: string }): Reply
    /** `shopId` is the owner's number. */
    '/usrShop/updateAutoResponseState'(form: { shopId: string; autoResponseState: 'T' | 'F' }): Reply
  }
}
