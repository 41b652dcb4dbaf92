import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { onReturn, useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { fileAddress } from '@/helpers/files'
import type { LessonDetail, PackageRecord } from '../calls'
import { isSet, teacherOf } from '../lesson'
import { mayUse, purposeOf, refusalToSell, type Wish } from './access'
import { isOpenByCard, isOpenByPackage, isPaidFor } from './rights'
import { offers, type useCoursePurchase } from './useCoursePurchase'
import type { Directory } from './useDirectory'

interface AccessOptions {
  /** The lesson as it was last read: its price may have changed since. */
  lesson: () => LessonDetail
  directory: Directory
  buy: ReturnType<typeof useCoursePurchase>
  /** What the teacher sells besides. */
  packages: () => Promise<PackageRecord[]>
  /** Plays the lesson, or opens its document. */
  start: () => unknown
}

/** Who may use a lesson, and how the others come to it. */
export function useLessonAccess({ lesson, directory, buy, packages, start }: AccessOptions) {
  const app = useApp()
  const toast = useToast()
  const { me } = app
  const { courseId, previewVideosFile } = lesson()
  const hasPreview = isSet(previewVideosFile)
  const isOwn = teacherOf(lesson()).no === me.ownNo

  /** By a package or a payment. */
  const isOpened = ref(false)
  const order = useReading(async () => {
    const isPaidWhole = me.isSignedIn ? await directory.readPaid() : undefined
    return isPaidWhole === false ? isPaidFor(app, courseId, toast) : isPaidWhole
  })
  const card = useReading(async () => (me.isSignedIn ? isOpenByCard(app, courseId) : undefined))
  const isOpen = computed(() => isOpened.value || directory.isPaid || card.value.value || order.value.value)
  const standing = computed(() => ({ isOpen: isOpen.value, isFree: !isSet(lesson().price), isOwn }))
  // Meanwhile the user may have been given a card, or have bought the lesson with its directory.
  onReturn(() => mayUse(standing.value) || card.renew())
  onReturn(
    () => mayUse(standing.value) || order.renew(),
    () => app.caches.coursePurchases,
  )
  const isOffered = ref(false)
  const offered = ref<PackageRecord[]>([])

  function open() {
    isOpened.value = true
    return directory.read()
  }

  async function lookForPackage() {
    if (await isOpenByPackage(app, courseId).catch(console.error)) isOpened.value = true
  }
  if (me.isSignedIn) void lookForPackage()

  /** Finds out what matters: nobody waits for orders of a free lesson, or is to pay for what his card opens. */
  async function know() {
    if (mayUse(standing.value)) return
    await app.withMask('请稍后', async () => {
      if (isOpen.value === undefined) await order.need()
      if (!mayUse(standing.value)) await lookForCard()
    })
  }

  /** Asks once more when the first answer is lost. In vain, it stops nobody: the service for cards may be down. */
  async function lookForCard() {
    if (card.isReading.value) await card.need().catch(() => {})
    if (card.value.value === undefined) await card.load()
  }

  function preview() {
    app.$toast.show('本视频为试看课程，支付后可看全部内容')
    app.openVideoWD(fileAddress(app._const.img_url_168 + previewVideosFile))
  }

  const buyLesson = () => {
    isOffered.value = false
    return buy(lesson(), offers.lesson(lesson()), open)
  }

  async function offer() {
    // Without any the lesson itself is for sale, as it is while nobody can tell which there are.
    offered.value = await app.withMask('', () => packages().catch(() => []))
    if (offered.value.length) isOffered.value = true
    else await buyLesson()
  }

  /** Does it at once for whoever has the lesson; others pay with a package, see the preview or an offer. */
  async function use(wish: Wish, run: () => unknown) {
    if (!me.isSignedIn) return app.linkLogin()
    await know()
    if (mayUse(standing.value)) return run()
    const { then, otherwise } = purposeOf(wish, hasPreview)
    if (await app.withMask('', () => isOpenByPackage(app, courseId, true))) {
      void open()
      if (then === 'start') return start()
      if (then === 'download') return run()
      return
    }
    return otherwise === 'preview' ? preview() : offer()
  }

  return {
    isOpen,
    /** It isn't known yet whether it was paid for. */
    isAsked: order.isReading,
    isOffered,
    offered,
    use,
    buyLesson,
    buyPackage(sold: PackageRecord) {
      isOffered.value = false
      // Nothing opens by itself: the next tap on the lesson uses the new package.
      return buy(lesson(), offers.package(sold), () => {})
    },
    async askToBuy() {
      if (!me.isSignedIn) return app.linkLogin()
      const refusal = refusalToSell(standing.value, '本节课程为免费课程，无须购买')
      if (refusal) return app.$toast.show(refusal)
      return use('buy', () => {})
    },
    async buyDirectory() {
      if (!me.isSignedIn) return app.linkLogin()
      // The button names the price once it is known.
      if (isSet(lesson().seriesId) && !directory.isKnown) return app.withMask('', directory.read)
      const refusal = refusalToSell({ isFree: !isSet(directory.price), isOwn }, '当前目录无法购买')
      if (refusal) return app.$toast.show(refusal)
      return buy(lesson(), offers.directory(lesson(), directory.price, directory.lessons.length), directory.open)
    },
  }
}
