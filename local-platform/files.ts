import { readdirSync, readFileSync } from 'node:fs'
import { namesIn } from '@/helpers/storedFiles'
import { drawVersions, versionOf } from './pictures'

/** Stored names are looked up by folder; the drawings of the seeded world stand in every folder. */
export interface Files {
  /** Keeps uploads in a folder and gives their names, joined by commas. */
  save(folder: string, uploads: File[]): string
  /** Keeps an upload under a name of the caller's. */
  put(folder: string, name: string, upload: File): void
  read(path: string): Blob | undefined
}

/** How records name a document: its size, when it came, and its own name, as "2.6MB_1705_plan.pdf". */
export function documentName({ size }: File, time: number, name: string) {
  const text = size < 1_048_576 ? `${Math.max(1, Math.round(size / 1024))}KB` : `${(size / 1_048_576).toFixed(1)}MB`
  return `${text}_${time}_${name}`
}

/** Whether a folder has all these files: a record may have others since its editor was opened. */
export const areStored = (files: Files, folder: string, names: string[]) =>
  names.every(name => files.read(`/file/${folder}/${name}`))

/** Those of a record's files that a form has kept. */
export const keptNames = (sent: string, stored?: string | null) =>
  namesIn(sent).filter(name => namesIn(stored).includes(name))

/** Stores new pictures among those that were kept: their own names tell the places. */
export function arrange(files: Files, folder: string, kept: string[], added: File[]) {
  const names = [...kept]
  for (const file of added) names.splice(Number(/\d+/.exec(file.name)), 0, files.save(folder, [file]))
  return names.join(',')
}

const pictures = 'local-platform/pictures'
const types: Record<string, string> = {
  mp4: 'video/mp4',
  m4a: 'audio/mp4',
  pdf: 'application/pdf',
  png: 'image/png',
  jpg: 'image/jpeg',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
}
const typeOf = (name: string) => types[name.slice(name.lastIndexOf('.') + 1)] ?? 'image/svg+xml'
const drawings = new Map(
  readdirSync(pictures).map(name => [name, new Blob([readFileSync(`${pictures}/${name}`)], { type: typeOf(name) })]),
)

/** A version of a drawing, made when it is first asked for. */
function drawingOf(name: string) {
  const [, plain] = /^(.+)-\d\.svg$/.exec(name) ?? []
  if (plain && !drawings.has(name) && drawings.has(`${plain}.svg`)) {
    drawVersions(readFileSync(`${pictures}/${plain}.svg`, 'utf8')).forEach((drawing, index) =>
      drawings.set(`${versionOf(plain, index + 1)}.svg`, new Blob([drawing], { type: 'image/svg+xml' })),
    )
  }
  return drawings.get(name)
}

/** Most of the seeded documents are one sheet under many names. */
function documentOf(name: string) {
  if (name.endsWith('.pdf')) return drawings.get('sheet.pdf')
  return /\.docx?$/.test(name) ? drawings.get('exercise.docx') : undefined
}

export function createFiles(): Files {
  const kept = new Map<string, File>()

  return {
    save(folder, uploads) {
      return uploads
        .map(file => {
          const name = `${Date.now()}${kept.size}${/\.\w+$/.exec(file.name)?.[0] ?? '.png'}`
          kept.set(`/file/${folder}/${name}`, file)
          return name
        })
        .join(',')
    },
    put: (folder, name, upload) => void kept.set(`/file/${folder}/${name}`, upload),
    read(address) {
      // Some are asked for at the application server.
      const path = address.replace(/^\/images(?:\/file)?\//, '/file/')
      const name = path.slice(path.lastIndexOf('/') + 1)
      const stored = kept.get(path) ?? drawingOf(name.toLowerCase()) ?? documentOf(name)
      if (stored || !name.endsWith('.jpg')) return stored
      // A video's poster is the drawing of its name; all uploaded ones share one.
      const isUploaded = [...kept.keys()].some(key => key.replace(/mp4$/i, 'jpg') === path)
      return drawingOf(isUploaded ? 'film-moulding.jpg' : name.replace(/jpg$/, 'svg'))
    },
  }
}
