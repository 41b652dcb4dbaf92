import { fork } from 'node:child_process'
import { createServer as createHttpServer } from 'node:http'
import { createServer } from 'node:net'
import { fileURLToPath } from 'node:url'

const outDir = 'node_modules/.browser-tests'

function freePort() {
  return new Promise(resolve => {
    const server = createServer().listen(0, () => {
      const { port } = server.address()
      server.close(() => resolve(port))
    })
  })
}

/** Builds the client in a process of its own and serves it with its local platform, as soon as it is built. */
export async function serveClient() {
  const port = await freePort()
  const { PATH, HOME } = process.env
  const server = fork(fileURLToPath(import.meta.url), {
    env: { PATH, HOME, PORT: String(port) },
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  })
  return { address: `http://localhost:${port}/`, stop: () => server.kill() }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  process.on('disconnect', () => process.exit())
  const { build, preview } = await import('vite')
  try {
    await build({ mode: 'demo', logLevel: 'silent', build: { outDir } })
    await preview({ logLevel: 'silent', build: { outDir } })
  } catch (error) {
    createHttpServer((_, answer) => answer.writeHead(500).end(error.message)).listen(process.env.PORT)
  }
}
