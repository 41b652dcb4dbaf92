import type { App } from '@/core/app'
import { suffixOf } from '@/helpers/files'

type Open = (app: App, address: string) => unknown

const openPdf: Open = (app, pdf_Url) => app.open('pdf5Page', { pdf_Url, Entity: 'zrClassCourse' })
const openSound: Open = (app, Url) => app.open('audioPlayPage', { Type: 'zrClassCourse', Url })
const readers: Record<string, Open> = {
  '.mp4': (app, address) => app.openVideoWD(address),
  '.mp3': openSound,
  '.m4a': openSound,
  '.pdf': openPdf,
}
const preview: Open = (app, address) => app.openWordWindown(address)

/** Opens a file of a lesson by its kind; `others` opens what the app can't show itself. */
export const openFile = (app: App, address: string, suffix = suffixOf(address), others = preview) =>
  (readers[suffix.toLowerCase()] ?? others)(app, address)
