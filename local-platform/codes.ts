import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Platform } from './platform'

/** Keeps a text as a code to scan, unless there is one of that name. */
export async function drawCode({ files }: Pick<Platform, 'files'>, folder: string, name: string, text: string) {
  if (files.read(`/file/${folder}/${name}`)) return
  // Loaded when the first code is asked for.
  const require = createRequire(`${process.cwd()}/`)
  const { prepareZXingModule, writeBarcode } = require('zxing-wasm/writer') as typeof import('zxing-wasm/writer')
  const wasm = readFileSync(require.resolve('zxing-wasm/writer/zxing_writer.wasm'))
  prepareZXingModule({ overrides: { wasmBinary: wasm.buffer } })
  const { svg } = await writeBarcode(text, { format: 'QRCode', scale: 8 })
  files.put(folder, name, new File([svg], name, { type: 'image/svg+xml' }))
}

/** The code of an account that has just been opened: whoever scans it finds the home page. */
export async function drawAccountCode(platform: Pick<Platform, 'files'>, no: string, isCompany: boolean) {
  const name = `account-${no}.svg`
  const text = `http://vod/home?codeType=1&userType=${Number(isCompany)}&craftsmanId=${no}`
  const folders = isCompany
    ? ['usrCompany/usrCompanyQrCodeImg', 'usrCompany/usrCompanyHomepageCode']
    : ['usrCraftsman/craftsmanQrCodeImg', 'usrCraftsman/craftsmanHomepageCode']
  for (const folder of folders) await drawCode(platform, `durazad/${folder}`, name, text)
  return name
}
