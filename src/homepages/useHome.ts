/*
 * Reads the blocks of a home page side by side, so that a lost answer leaves the others standing,
 * and puts the results into one reactive object. The contact path is asked twice, by post for the
 * card and by get for the brief. Each of the two readings leaves its half in `shared`, and `share`
 * opens nothing until both halves are there. `load` starts all blocks and may be called again for
 * a retry.
 */
import { reactive, shallowReactive } from 'vue'
import type { App } from '@/core/app'
import { isRefused, unlessRefused } from '@/core/reply'
import { useUnread } from '@/core/unread'
import { defaultHead } from '@/helpers/art'
import { firstPicture } from '@/helpers/storedFiles'
import { tuomin, userClassOf } from '@/helpers/texts'
import type { ContactRecord, HomeCourse, HomeGoods, HomePicture, SectionPicture } from './calls'
import type { HomeMember } from './members'
import { composeBrief, industryText, orderPictures, regionText } from './texts'

/** Everything that a home page shows, each block filled by its own answer. */
export function useHome(app: App, member: HomeMember, no: string) {
  const { isCompany, isOwn } = member
  const owner = isCompany ? { companyNo: no } : { craftsmanId: no }
  const { tryRead, gone } = useUnread()
  const contactPath = isCompany ? '/y1001/queryEnterpriseContact' : '/y1001Usr/queryEnterpriseContact'

  // Reactive by itself, since `home` is shallow and wouldn't notice changes to the fields of the
  // card.
  const card = reactive({
    name: '',
    picture: defaultHead,
    region: '',
    industry: '',
    phone: '',
    isCertified: false,
    today: '--' as string | number,
    total: '--' as string | number,
  })
  // Shallow, so a list has to be replaced as a whole: adding to `home.goods` in place would update
  // nothing on the page.
  const home = shallowReactive({
    card,
    /** Missing until it is known: its frame stands already. */
    brief: undefined as string | undefined,
    /** The owner's record, as soon as it is known. */
    contact: undefined as ContactRecord | undefined,
    /** It couldn't be read. */
    isFailed: false,
    shopName: '',
    shopLogo: '',
    /** Missing until they are known: their frame stands already. */
    pictures: undefined as HomePicture[] | undefined,
    goods: [] as HomeGoods[],
    courses: [] as HomeCourse[],
    environment: [] as SectionPicture[],
    products: [] as SectionPicture[],
  })
  const ownName = () => (isCompany ? home.contact?.companyNameCn : home.contact?.usrName) ?? ''
  /** Missing until the owner is known, empty when it isn't given. */
  const phoneNumber = () => home.contact && ((isCompany ? home.contact.phone : home.contact.contactNumber) ?? '')

  /** Missing until both the card and the brief have answered. */
  const shared: { title?: string; content?: string } = {}

  async function loadPictures() {
    const moduleNo = isCompany ? 'durazad1001' : 'duraZadUsr001'
    const pictures = await app.post('/durazadCommon/queryPicList', { moduleNo, ...owner, state: 1 })
    // An answer of null becomes an empty list. All linked pictures are kept only for a company on
    // its own page; a person's own page gets just the last, as visitors do.
    home.pictures = orderPictures(unlessRefused(pictures) || [], isOwn && isCompany)
  }

  function readContact() {
    const isOfKind = app.me.isSignedIn && app.me.isCompany === isCompany
    // Visitors give their number only to an owner of their own kind; guests and accounts of the
    // other kind send an empty one.
    const visitor = { userId: isOfKind ? app.me.ownNo : '' }
    const self = isCompany ? { craftsmanId: app.me.craftsmanId } : { userId: no }
    return app.post(contactPath, { ...owner, ...(isOwn ? self : visitor) })
  }

  async function loadCard() {
    const record = await readContact()
    // On someone else's page no record means that there is no such owner; the own page only counts
    // as failed.
    if (!record && !isOwn) gone.value = isCompany ? '该企业不存在' : '该用户不存在'
    // A refusal says nothing of the owner.
    if (!record || isRefused(record)) return
    // Has to be set before the card is filled, because `ownName` and `phoneNumber` read it.
    home.contact = record
    const picture = isCompany ? record.companyLogo : record.headImg
    const industry = isCompany ? record.industryTypeName : record.mainBusiness
    const folder = isCompany ? app._const.img_url_126 : app._const.img_url_130
    // Visitors see "13812345678" as "138****5678", while `phoneNumber` still returns it in full.
    // An empty number is turned into undefined first, or `tuomin` would make four asterisks of it.
    Object.assign(card, {
      name: record.nickname || ownName(),
      picture: picture ? folder + picture : defaultHead,
      region: regionText(isCompany ? record.cityName : record.address),
      industry: industryText(industry),
      phone: isOwn ? phoneNumber() : tuomin(phoneNumber() || undefined, 3, 7),
      isCertified: !isOwn && Number(record.auditState) === 1,
      today: record.todayBrowse ?? 0,
      total: record.sumBrowse ?? 0,
    })
    // The owner's own name is shared, not the nickname that the viewer uses.
    shared.title = ownName()
    // Only the own page stores this, otherwise a visit would replace the user's industry with the
    // owner's.
    if (industry && isOwn) app.storage.set('userClass', userClassOf(industry))
  }

  async function loadBrief() {
    const record = await app.get(contactPath, owner)
    const { remarks, mainBusiness, subBusiness } = record ?? {}
    const { markup, shared: content } = composeBrief(isCompany ? { remarks, mainBusiness, subBusiness } : { remarks })
    home.brief = markup
    // An empty text counts as an answer, too: `share` waits only while this is undefined.
    shared.content = content
  }

  async function loadShopName() {
    const record = isCompany
      ? await app.get('/usrCompany/searchOneNew', { companyId: no })
      : await app.get('/usrCraftsman/queryCraftsmanById', { craftsmanId: no })
    home.shopName = record?.shopName ?? ''
  }

  async function loadGoods() {
    // Companies don't buy in the shops of persons.
    if (!isOwn && !isCompany && app.me.isCompany) return
    const answer = await app.post('/yUsr1014/selectPromotionState', isCompany ? { companyNo: no } : { usrNo: no })
    home.goods = answer.listData ?? []
    home.shopLogo = firstPicture(app._const.img_url_148, answer.data?.usrShop?.shopLogo)
  }

  async function loadCourses() {
    const query = { userType: 0, sidx: 'publish_date', ...owner } as const
    const answer = await app.post('/zrClassCourse/selectClassPopular', query)
    home.courses = answer.listData ?? []
  }

  const readSection = async (stationType: number) =>
    unlessRefused(await app.get('/y1001/queryEnterprisePic', { stationType, companyNo: no })) || []

  // Fills in only what is still missing, so a failed second reading keeps the brief from before.
  // It has a name because `share` repeats it alone.
  const readBrief = () => loadBrief().finally(() => (home.brief ??= ''))
  // `finally` runs after a lost answer as well, so the frames of pictures and brief don't wait
  // forever, and the loss still reaches `tryRead`. The card has failed only if no contact is
  // known, even from an earlier reading.
  const blocks = [
    () => loadPictures().finally(() => (home.pictures ??= [])),
    () => loadCard().finally(() => (home.isFailed = !home.contact)),
    loadShopName,
    loadGoods,
    readBrief,
    loadCourses,
  ]
  if (isCompany) {
    blocks.push(
      async () => void (home.environment = await readSection(4)),
      async () => void (home.products = await readSection(1)),
    )
  }

  function load() {
    // Reset at the start, so that the page doesn't count as failed while a retry is on its way.
    home.isFailed = false
    // A block whose answer is lost stays hidden until it is read again.
    for (const block of blocks) void tryRead(block)
  }

  function share() {
    const { title, content } = shared
    if (title === undefined || content === undefined) {
      // A brief that is set on the page but missing in `shared` was lost, so it is read again.
      // While `home.brief` is undefined the first reading is still running and no second one is
      // started.
      if (content === undefined && home.brief !== undefined) void tryRead(readBrief)
      return app.$toast.show('正在加载服务，请稍后...')
    }
    const { shareUrl, appId, appUrlSchemes } = app.settings
    const page = isCompany ? `eindex?companyNo=${no}` : `pindex?craftsmanId=${no}`
    // A signed-in visitor invites under the own number; on the own page, and for guests, the
    // owner's number is used.
    const invitationCode = isOwn || !app.me.isSignedIn ? no : app.me.ownNo
    const link = `${shareUrl}/usrCenter/share/${page}&invitationCode=${invitationCode}&wxAppId=${appId}&appUrlSchemes=${appUrlSchemes}`
    const targets = ['QQ好友', '微信好友', '朋友圈', ...(isOwn ? ['设置'] : [])]
    app.shareService(
      targets.map(type => ({ type })),
      { title, content, link, imgOne: card.picture, imgTwo: card.picture },
    )
  }

  return { home, load, share, ownName, phoneNumber, readContact }
}
