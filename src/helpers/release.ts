/** For a film or a sound that leaves the page: after a call, phones go on with whatever the call has stopped. */
export function release(media: HTMLMediaElement) {
  media.removeAttribute('src')
  media.load()
}
