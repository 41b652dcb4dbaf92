import { once } from 'node:events'
import { createServer, get, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Connect } from 'vite'
import { expect, it, onTestFinished, vi } from 'vitest'
import { WebSocket } from 'ws'
import { expectError } from '../tests/console'
import { servePlatform } from './server'

async function serve() {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  let handle!: Connect.NextHandleFunction
  const server = createServer((incoming, outgoing) => handle(incoming, outgoing, () => outgoing.end()))
  const middlewares = { use: (given: typeof handle) => (handle = given) } as unknown as Connect.Server
  servePlatform({ middlewares, httpServer: server })
  await once(server.listen(0), 'listening')
  onTestFinished(() => void server.close())
  const host = `localhost:${(server.address() as AddressInfo).port}`
  return {
    host,
    async statusOf(path: string, headers = {}) {
      const [answer] = (await once(get(`http://${host}${path}`, { headers }), 'response')) as [IncomingMessage]
      answer.resume()
      return answer.statusCode
    },
  }
}

it('answers no page of another site', async () => {
  const { statusOf } = await serve()
  expect(await statusOf('/local/sms')).toBe(200)
  expect(await statusOf('/local/sms', { 'sec-fetch-site': 'cross-site' })).toBe(403)
})

it('outlives messages that make no sense', async () => {
  const { host, statusOf } = await serve()
  const socket = new WebSocket(`ws://${host}/wszarn`)
  await once(socket, 'open')
  expectError('JSON')
  socket.send('x')
  socket.close()
  await once(socket, 'close')
  expect(await statusOf('/local/sms')).toBe(200)
})
