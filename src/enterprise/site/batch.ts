/*
 * Turns the rows of one section into the form that saves them: JSON entries plus the new pictures,
 * tied together by the key fileName and the row's index. Left-out rows keep their number, so keys
 * can have gaps: with row 1 untouched, rows 0 and 2 send fileName0 and fileName2.
 */
import type { FormOf } from '@/core/calls'
import { isUntouched } from './checks'
import type { SiteContent, SiteRow } from './content'
import { kindOf, type Section } from './kinds'

type Form = FormOf<'/compStation/insertCompanyStation'>

/**
 * The word, not the value; content.ts reads it back as an empty text.
 */
const unused = 'null'

/** New pictures travel under the number that their row has on the screen. */
function filesOf({ pictures }: SiteRow, index: number, isSingle: boolean) {
  return pictures.flatMap(({ file }, at) =>
    file ? [new File([file], `tmep${isSingle ? index : at}.png`, { type: 'image/png' })] : [],
  )
}

/** The rows of a section as they are saved; untouched new rows are left out. */
export function batchOf(
  { companyNo, moduleNo }: { companyNo: string; moduleNo: string },
  content: SiteContent,
  { lists, textField }: Section,
): Form {
  const files: Record<`fileName${number}`, File[]> = {}
  const entries = lists.flatMap(name => {
    const { type, fields, pictures } = kindOf(name)
    return content.rows[name].flatMap((row, index) => {
      // The first row goes even when untouched, since it carries the section's own text.
      if (index && isUntouched(row)) return []
      const part = `fileName${index}` as const
      const added = filesOf(row, index, pictures === 'one')
      if (added.length) files[part] = added
      // Spread last, these take the place of the 'null' defaults of the same name.
      const texts = Object.fromEntries(fields.map(field => [field.name, row[field.name]]))
      return {
        updateImage: row.pictures.flatMap(picture => picture.name ?? []).join(),
        fileName: added.length ? part : '',
        productVideo: row.video?.name ?? '',
        stationId: row.id ?? unused,
        companyId: companyNo,
        subtitle: unused,
        moduleNo,
        stationType: String(type),
        productName: unused,
        remarks: unused,
        [textField]: content.texts[lists[0]],
        ...texts,
      }
    })
  })
  return { ...files, jsonData: JSON.stringify(entries) }
}
