/*
 * Runs the platform behind a real HTTP server and checks what only shows on the wire: refusal of
 * cross-site requests, the headers of a download, and a chat socket that gets nonsense. Each test
 * starts a server of its own, which is closed when the test ends.
 */
import { once } from 'node:events'
import { createServer, get, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Connect } from 'vite'
import { expect, it, onTestFinished, vi } from 'vitest'
import { WebSocket } from 'ws'
import { expectError } from '../tests/console'
import { servePlatform } from './server'

async function serve() {
  // Keeps the list of demo accounts that servePlatform prints out of the test output.
  vi.spyOn(console, 'info').mockImplementation(() => {})
  let handle!: Connect.NextHandleFunction
  // Looks handle up at each request, because servePlatform sets it only later through the fake use
  // below.
  const server = createServer((incoming, outgoing) => handle(incoming, outgoing, () => outgoing.end()))
  const middlewares = { use: (given: typeof handle) => (handle = given) } as unknown as Connect.Server
  servePlatform({ middlewares, httpServer: server })
  // Port 0 lets the system choose a free one, so the address is known only after listening.
  await once(server.listen(0), 'listening')
  onTestFinished(() => void server.close())
  const host = `localhost:${(server.address() as AddressInfo).port}`
  return {
    host,
    async ask(path: string, headers = {}) {
      const [answer] = (await once(get(`http://${host}${path}`, { headers }), 'response')) as [IncomingMessage]
      // Draining the unread body lets the connection finish; resume returns the message itself,
      // with status and headers.
      return answer.resume()
    },
  }
}

it('answers no page of another site', async () => {
  const { ask } = await serve()
  expect(await ask('/local/sms')).toMatchObject({ statusCode: 200 })
  expect(await ask('/local/sms', { 'sec-fetch-site': 'cross-site' })).toMatchObject({ statusCode: 403 })
})

it('gives a new version as a file of known size, not as the answer to a call', async () => {
  const { ask } = await serve()
  const { headers } = await ask('/usrCenter/download/app/android')
  expect(headers['content-type']).not.toContain('json')
  expect(Number(headers['content-length'])).toBeGreaterThan(0)
})

it('outlives messages that make no sense', async () => {
  const { host, ask } = await serve()
  const socket = new WebSocket(`ws://${host}/wszarn`)
  await once(socket, 'open')
  // Has to stand before the message is sent, as the server logs the parse error as soon as it
  // arrives.
  expectError('JSON')
  socket.send('x')
  socket.close()
  await once(socket, 'close')
  expect(await ask('/local/sms')).toMatchObject({ statusCode: 200 })
})
