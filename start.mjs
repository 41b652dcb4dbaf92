import { createServer } from 'node:net'
import { build, preview } from 'vite'

const port = Number(process.env.PORT) || 5173
// Each port has files of its own: a client that runs already keeps what it serves.
const outDir = `node_modules/.start/${port}`

const isFree = await new Promise(resolve => {
  const probe = createServer()
    .once('error', () => resolve(false))
    .listen(port, () => probe.close(() => resolve(true)))
})
if (isFree) {
  await build({ mode: 'demo', logLevel: 'warn', build: { outDir } })
  const server = await preview({ build: { outDir } })
  server.printUrls()
} else {
  console.error(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`)
  process.exitCode = 1
}
