import { createServer } from 'node:http'
import { build, preview } from 'vite'

const outDir = 'node_modules/.browser-tests'

process.on('disconnect', () => process.exit())
try {
  await build({ mode: 'demo', logLevel: 'silent', build: { outDir } })
  await preview({ logLevel: 'silent', build: { outDir } })
} catch (error) {
  createServer((_, answer) => answer.writeHead(500).end(error.message)).listen(process.env.PORT)
}
