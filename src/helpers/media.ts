/** For a film or a sound that leaves the page: after a call, phones go on with whatever the call has stopped. */
export function release(media: HTMLMediaElement) {
  media.removeAttribute('src')
  media.load()
}

/** Lets nothing on the page play on, except for what plays next. */
export function hush(next?: HTMLMediaElement) {
  for (const media of document.querySelectorAll<HTMLMediaElement>('audio, video')) {
    if (media !== next && !media.paused) media.pause()
  }
}
