import { connect } from 'node:net'
import { build, preview } from 'vite'

const port = Number(process.env.PORT) || 5173
// Each port has files of its own: a client that runs already keeps what it serves.
const outDir = `node_modules/.start/${port}`

// Some systems let it listen beside a server for localhost alone, which browsers would then reach instead.
const isFree = await new Promise(resolve => {
  const probe = connect(port, 'localhost')
    .once('error', () => resolve(true))
    .once('connect', () => {
      probe.destroy()
      resolve(false)
    })
})
if (isFree) {
  await build({ mode: 'demo', logLevel: 'warn', build: { outDir } })
  const server = await preview({ build: { outDir } })
  server.printUrls()
} else {
  console.error(`Port ${port} is taken. Set PORT to another one, such as ${port + 1}.`)
  process.exitCode = 1
}
