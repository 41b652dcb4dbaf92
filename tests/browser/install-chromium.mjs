/*
 * Installs Chromium by apt-get if none is found, but only as root on a Debian-like system.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { findChromium } from './chromium.mjs'

const aptGet = (...args) => spawnSync('apt-get', args, { stdio: ['ignore', 'ignore', 'inherit'] })

if (!findChromium() && existsSync('/etc/debian_version') && process.getuid() === 0) {
  console.info('Installing Chromium for the tests in a browser')
  aptGet('update')
  aptGet('install', '--yes', '--no-install-recommends', 'chromium')
}
// Looks again, as the installation may have been left out or failed. It only warns, and the caller
// goes on.
if (!findChromium())
  console.warn('The tests in a browser need Chromium: install it, or name its file in the setting CHROMIUM.')
