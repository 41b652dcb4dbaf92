import { computed, onScopeDispose, ref } from 'vue'
import { hush, release } from '@/helpers/media'

interface PlayerBarOptions {
  /** The bar shows before it has been called for. */
  isNavShown?: boolean
  /** Where it begins, in seconds. */
  start?: number
  /** Playing was started through `playStart`. */
  startState?: () => void
  /** Playing was stopped through `playStop`. */
  stopState?: () => void
  over?: () => void
  /** The file can't be played. */
  broken?: () => void
}

const tick = 1000
const shownFor = 2500

export const clockText = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds) % 60).padStart(2, '0')}`

/**
 * Drives a media element from a small bar: its position, its length and when the bar shows. What else plays on the page
 * stops for it.
 */
export function usePlayerBar(media: () => HTMLMediaElement, options: PlayerBarOptions = {}) {
  const isPlaying = ref(false)
  /** The line has yet to bring what comes next. */
  const isWaiting = ref(false)
  const isNavShown = ref(options.isNavShown ?? false)
  const total = ref(0)
  /** What the time says, and where the file really stands, in seconds. */
  const elapsed = ref(0)
  const place = ref(options.start ?? 0)
  /** Where the dot stands on the track, in percent. */
  const position = ref(0)

  let progress: ReturnType<typeof setInterval> | undefined
  let hide: ReturnType<typeof setTimeout> | undefined

  const lengthPoll = setInterval(() => {
    const { duration } = media()
    if (!(duration > 0)) return
    clearInterval(lengthPoll)
    total.value = Math.floor(duration)
    if (options.start && !isPlaying.value) goTo(options.start)
    showNav()
  }, tick)

  function showNav() {
    if (hide) return
    isNavShown.value = true
    hide = setTimeout(() => {
      isNavShown.value = false
      hide = undefined
    }, shownFor)
  }

  function stopProgress() {
    clearInterval(progress)
    progress = undefined
  }

  function follow() {
    if (!isPlaying.value) return stopProgress()
    const { currentTime, ended, loop } = media()
    if (total.value && !loop && (currentTime > total.value || ended)) {
      stopProgress()
      isPlaying.value = false
      return options.over?.()
    }
    if (total.value) position.value = Math.min(100, Math.floor((currentTime / total.value) * 100))
    // Not every web view tells that it goes on.
    if (currentTime > place.value) isWaiting.value = false
    place.value = currentTime
    elapsed.value = Math.min(currentTime + 1, total.value || Infinity)
  }

  function run() {
    isPlaying.value = true
    progress ??= setInterval(follow, tick)
  }

  function play() {
    // It may be gone from the page by then.
    const element = media()
    // What didn't come is asked for anew, and goes on where it stood.
    if (element.error) {
      element.load()
      element.currentTime = place.value
    }
    hush(element)
    // Another player may stop it, the phone also let it go on: after a call, or once the user is back in the app.
    element.onpause = () => {
      if (element.paused && !element.ended) isPlaying.value = false
    }
    element.onplay = () => !element.paused && run()
    element.onwaiting = () => {
      isWaiting.value = true
      place.value = element.currentTime
    }
    element.onplaying = () => (isWaiting.value = false)
    element.play().catch(error => {
      isPlaying.value = !element.paused
      // A pause in the meantime isn't a fault.
      if (error.name === 'NotSupportedError') options.broken?.()
    })
    run()
  }

  function playStart() {
    if (isPlaying.value) return
    play()
    showNav()
    options.startState?.()
  }

  function playStop() {
    media().pause()
    isPlaying.value = false
    options.stopState?.()
  }

  function goTo(seconds: number) {
    position.value = Math.min(100, (seconds / total.value) * 100)
    media().currentTime = place.value = elapsed.value = seconds
  }

  /** Goes to a place on the track, given as a fraction of it; what is still stays so unless it `plays` on. */
  function seek(fraction: number, plays = true) {
    if (!total.value) return
    if (plays) play()
    goTo(Math.floor((total.value * Math.floor(fraction * 100)) / 100))
    position.value = fraction * 100
  }

  onScopeDispose(() => {
    clearInterval(lengthPoll)
    clearTimeout(hide)
    stopProgress()
    media().onplay = null
    release(media())
  })

  const time = computed(() => `${clockText(elapsed.value)}/${clockText(total.value)}`)
  return { isPlaying, isWaiting, isNavShown, position, time, total, place, showNav, playStart, playStop, seek, goTo }
}
