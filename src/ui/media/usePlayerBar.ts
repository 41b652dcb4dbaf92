import { computed, onScopeDispose, ref } from 'vue'

interface PlayerBarOptions {
  /** The bar shows before it has been called for. */
  isNavShown?: boolean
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

const clockText = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds) % 60).padStart(2, '0')}`

/** Drives a media element from a small bar: its position, its length and when the bar shows. */
export function usePlayerBar(media: () => HTMLMediaElement, options: PlayerBarOptions = {}) {
  const isPlaying = ref(false)
  const isNavShown = ref(options.isNavShown ?? false)
  const total = ref(0)
  const elapsed = ref(0)
  /** Where the dot stands on the track, in percent. */
  const position = ref(0)

  let progress: ReturnType<typeof setInterval> | undefined
  let hide: ReturnType<typeof setTimeout> | undefined

  const lengthPoll = setInterval(() => {
    const { duration } = media()
    if (!(duration > 0)) return
    clearInterval(lengthPoll)
    total.value = Math.floor(duration)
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
    const { currentTime, ended } = media()
    if (total.value && (currentTime > total.value || ended)) {
      stopProgress()
      isPlaying.value = false
      return options.over?.()
    }
    if (total.value) position.value = Math.min(100, Math.floor((currentTime / total.value) * 100))
    elapsed.value = currentTime + 1
  }

  function play() {
    media()
      .play()
      .catch(error => {
        isPlaying.value = !media().paused
        // A pause in the meantime isn't a fault.
        if (error.name === 'NotSupportedError') options.broken?.()
      })
    isPlaying.value = true
    progress ??= setInterval(follow, tick)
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

  /** Goes to a place on the track, given as a fraction of it. */
  function seek(fraction: number) {
    if (!total.value) return
    play()
    position.value = fraction * 100
    elapsed.value = Math.floor((total.value * Math.floor(fraction * 100)) / 100)
    media().currentTime = elapsed.value
  }

  onScopeDispose(() => {
    clearInterval(lengthPoll)
    clearTimeout(hide)
    stopProgress()
  })

  const time = computed(() => `${clockText(elapsed.value)}/${clockText(total.value)}`)
  return { isPlaying, isNavShown, position, time, showNav, playStart, playStop, seek }
}
