/** Lets go of a film or a sound whose place leaves the page: once a call is over, phones go on with what that has stopped. */
export function release(media: HTMLMediaElement) {
  media.removeAttribute('src')
  media.load()
}
