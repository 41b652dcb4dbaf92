import { readdir } from 'node:fs/promises'
import { serveClient } from '../browser/serve.mjs'

/** Each other file of this folder measures one thing and returns what is printed. */
const folder = new URL('.', import.meta.url)
const files = (await readdir(folder)).filter(name => name.endsWith('.mjs') && name !== 'bench.mjs').sort()
const { address, stop } = await serveClient()
try {
  for (const file of files) {
    const { measure } = await import(new URL(file, folder).href)
    for (const [name, value] of Object.entries(await measure(address))) console.info(`${name}: ${value}`)
  }
} finally {
  stop()
}
