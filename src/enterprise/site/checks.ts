import type { SiteRow } from './content'
import { kindOf, type KindName } from './kinds'

type Gap = { what: 'text'; title: string } | { what: 'picture' | 'video' | 'upload' }

/** What a row lacks, in the order in which it is asked for. */
function gapsOf(name: KindName, row: SiteRow): Gap[] {
  const { fields, pictures, hasVideo } = kindOf(name)
  const texts: Gap[] = fields.filter(field => !row[field.name]).map(({ title }) => ({ what: 'text', title }))
  const picture: Gap[] = pictures && !row.pictures.length ? [{ what: 'picture' }] : []
  if (pictures === 'one') return [...picture, ...texts]
  const video: Gap[] = !hasVideo || row.video?.name ? [] : [{ what: row.video ? 'upload' : 'video' }]
  return [...texts, ...picture, ...video]
}

/** A new row that nobody has touched isn't meant to be saved. */
export const isUntouched = ({ id, productName, remarks, pictures, video }: SiteRow) =>
  !id && !productName && !remarks && !pictures.length && !video

/** Why a row can't be saved. */
export function refusalToSave(name: KindName, row: SiteRow) {
  const [gap] = gapsOf(name, row)
  if (!gap) return undefined
  if (gap.what === 'text') return `请输入${gap.title}`
  if (gap.what === 'picture') return kindOf(name).pictures === 'one' ? '请上传图片' : '请选择图片'
  return gap.what === 'video' ? '请选择视频' : '正在上传视频，请稍后...'
}

/** Why no other row may follow yet. */
export function refusalToAdd(name: KindName, row: SiteRow) {
  const gap = gapsOf(name, row).find(({ what }) => what !== 'upload')
  if (!gap) return undefined
  if (gap.what === 'text') return `${gap.title}未填写，无法添加`
  if (gap.what === 'video') return '请选择视频'
  return kindOf(name).pictures === 'one' ? '图片未选择，无法添加' : '图片尚未选择，无法添加'
}
