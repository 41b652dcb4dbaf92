/*
 * Serves a demo build of the client to the tests, and builds it only if a source has changed since
 * the last build. A failure doesn't end the process but becomes the answer to every request on the
 * port.
 */
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { basename } from 'node:path'
import { build, preview } from 'vite'

/** Working trees that share their packages have builds of their own. */
const outDir = `node_modules/.browser-tests/${basename(process.cwd())}`
/** Tells when the build began. */
const stamp = `${outDir}/built`
const sources = ['src', 'public', 'build', 'index.html', 'vite.config.ts', 'package-lock.json']

const changed = file => statSync(file).mtimeMs
const within = folder =>
  statSync(folder).isDirectory() ? readdirSync(folder, { recursive: true }).map(file => `${folder}/${file}`) : []

/** Folders change when files are added or go. */
function isBuilt() {
  if (!existsSync(stamp)) return false
  const built = Number(readFileSync(stamp))
  return sources.every(source => [source, ...within(source)].every(file => changed(file) < built))
}

process.on('disconnect', () => process.exit())
try {
  if (!isBuilt()) {
    const start = Date.now()
    await build({ mode: 'demo', logLevel: 'silent', build: { outDir } })
    // The start is noted, not the end: a file saved at 110 during a build from 100 to 130 is newer
    // than 100, so the next start builds again.
    writeFileSync(stamp, String(start))
  }
  await preview({ logLevel: 'silent', build: { outDir } })
} catch (error) {
  createServer((_, answer) => answer.writeHead(500).end(error.message)).listen(process.env.PORT)
}
