import type { App } from '@/core/app'
import { fileAddress } from '@/helpers/files'
import { namesIn, stillOf } from '@/helpers/storedFiles'
import type { StationRecord } from '@/services/calls'
import { kindNames, kindOf, sections, type KindName } from './kinds'

export interface SitePicture {
  src: string
  /** The stored file; a new picture has its data instead. */
  name?: string
  file?: Blob
}

export interface SiteVideo {
  /** Empty while it is on its way. */
  name: string
}

/** An item of a list. */
export interface SiteRow {
  /** Missing while it isn't stored. */
  id?: string
  productName: string
  remarks: string
  pictures: SitePicture[]
  video?: SiteVideo
}

/** What a company's site says: stored, or as the editor has it. */
export interface SiteContent {
  /** What each section says as a whole, by its first list. */
  texts: Record<KindName, string>
  rows: Record<KindName, SiteRow[]>
}

const known = (text?: string | null) => (text && text !== 'null' ? text : '')

function rowOf(app: App, kind: KindName, record: StationRecord): SiteRow {
  const { folder, fields } = kindOf(kind)
  const textOf = (name: 'productName' | 'remarks') =>
    fields.some(field => field.name === name) ? known(record[name]) : ''
  const names = folder ? namesIn(record.imgName) : []
  return {
    id: String(record.stationId),
    productName: textOf('productName'),
    remarks: textOf('remarks'),
    pictures: names.map(name => ({ src: fileAddress(app._const[folder!] + name), name })),
    video: known(record.productVideo) ? { name: record.productVideo! } : undefined,
  }
}

/** Of several records that speak for the whole section the last one counts. */
export function readContent(app: App, records: StationRecord[]): SiteContent {
  const ofKind = (kind: KindName) => records.filter(({ stationType }) => Number(stationType) === kindOf(kind).type)
  const each = <Value>(read: (kind: KindName) => Value) =>
    Object.fromEntries(kindNames.map(kind => [kind, read(kind)])) as Record<KindName, Value>

  return {
    texts: each(kind => {
      const section = sections.find(({ lists }) => lists[0] === kind)
      return known(section && ofKind(kind).at(-1)?.[section.textField])
    }),
    rows: each(kind =>
      ofKind(kind)
        .slice(kind === 'about' ? -1 : 0)
        .map(record => rowOf(app, kind, record)),
    ),
  }
}

export const videoAddress = (app: App, { name }: SiteVideo) => fileAddress(app._const.img_url_173 + name)
/** A video's picture has its name and lies beside it. */
export const posterAddress = (app: App, video: SiteVideo) => stillOf(videoAddress(app, video))
