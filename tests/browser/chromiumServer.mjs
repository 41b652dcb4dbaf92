/*
 * Serves one Chromium to the tests on the given port, as a child of the process that starts it. If
 * none can start, it tries to install one, in two ways. Failing that, the port answers with the
 * reason. "ready" is sent in either case, so it doesn't mean that a browser runs.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { createServer } from 'node:http'
import { serveChromium } from './chromium.mjs'

const run = (command, ...args) => spawnSync(command, args, { stdio: ['ignore', 'ignore', 'inherit'] })

function installPackage() {
  if (!existsSync('/etc/debian_version') || process.getuid() !== 0) return
  run('apt-get', 'update')
  run('apt-get', 'install', '--yes', '--no-install-recommends', 'chromium')
}

const fetchDriversOwn = () =>
  run(process.execPath, 'node_modules/playwright-core/cli.js', 'install', '--only-shell', 'chromium')

/**
 * Turns a failure into a value; after a successful start, fault is undefined.
 */
const start = () => serveChromium(Number(process.env.PORT)).catch(fault => ({ fault }))

process.on('disconnect', () => process.exit())

let { fault } = await start()
if (fault) console.warn('Installing Chromium for the tests in a browser')
for (const install of [installPackage, fetchDriversOwn]) {
  if (!fault) break
  install()
  fault = (await start()).fault
}
if (fault) createServer((_, answer) => answer.writeHead(500).end(fault.message)).listen(process.env.PORT)
process.send('ready')
