/** Loads the page anew, also when a browser's own way back gives that up meanwhile. */
export function reload() {
  addEventListener('popstate', () => location.reload())
  location.reload()
}
