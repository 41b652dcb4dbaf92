import { fork } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:net'
import { fileURLToPath } from 'node:url'
import { findOnPath } from './findOnPath.mjs'

function freePort() {
  return new Promise(resolve => {
    const server = createServer().listen(0, () => {
      const { port } = server.address()
      server.close(() => resolve(port))
    })
  })
}

/** Runs a server of this folder in a process of its own, which sees only the settings given. */
async function serve(file, settings) {
  const port = await freePort()
  const server = fork(fileURLToPath(new URL(file, import.meta.url)), {
    env: { ...settings, PORT: String(port) },
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  })
  return { port, server, stop: () => server.disconnect() }
}

/** Builds the client and serves it with its local platform, which takes a while. */
export async function serveClient() {
  const { port, stop } = await serve('clientServer.mjs')
  return { address: `http://localhost:${port}/`, stop }
}

/** Starts one Chromium for all tests; waits only while it must be installed. */
export async function serveChromium() {
  const { server, ...chromium } = await serve('chromiumServer.mjs', process.env)
  if (!process.env.CHROMIUM && !findOnPath()) await once(server, 'message')
  return chromium
}
