import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import type { Connect } from 'vite'
import { WebSocketServer } from 'ws'
import { createPlatform } from './createPlatform'
import { demoAccounts } from './demo'
import type { Entry, Platform } from './platform'

async function readEntries(incoming: IncomingMessage): Promise<Entry[]> {
  const entries: Entry[] = [...new URL(incoming.url!, 'http://local').searchParams]
  const type = incoming.headers['content-type'] ?? ''
  if (type.includes('form')) {
    const body = new Response(Readable.toWeb(incoming) as ReadableStream, { headers: { 'content-type': type } })
    entries.push(...((await body.formData()) as unknown as Iterable<Entry>))
  }
  return entries
}

async function answer(platform: Platform, path: string, incoming: IncomingMessage, outgoing: ServerResponse) {
  // Browsers share cookies among all ports of a host.
  const cookie = `session${incoming.socket.localPort}`
  const known = incoming.headers.cookie?.split('; ').find(text => text.startsWith(`${cookie}=`))
  const session = known?.slice(cookie.length + 1) ?? ''
  const device = { session }
  const { status, body } = await platform.call(path, await readEntries(incoming), device)
  if (device.session !== session) {
    outgoing.setHeader('set-cookie', `${cookie}=${device.session}; Path=/; Max-Age=31536000; HttpOnly; SameSite=Lax`)
  }
  const isPage = typeof body === 'string' && body.startsWith('<!doctype')
  outgoing.writeHead(status, { 'content-type': isPage ? 'text/html; charset=utf-8' : 'application/json' })
  outgoing.end(isPage ? body : JSON.stringify(body ?? null))
}

async function sendFile(platform: Platform, path: string, outgoing: ServerResponse) {
  const file = platform.files.read(path)
  if (!file) return outgoing.writeHead(404).end()
  outgoing.writeHead(200, { 'content-type': file.type, 'cache-control': 'max-age=3600' })
  outgoing.end(Buffer.from(await file.arrayBuffer()))
}

const handle =
  (platform: Platform): Connect.NextHandleFunction =>
  (incoming, outgoing, next) => {
    const path = decodeURIComponent(incoming.url!.split('?')[0]!)
    if (/^\/(file|images)\//.test(path)) sendFile(platform, path, outgoing).catch(next)
    else if (platform.owns(incoming.method!, path)) answer(platform, path, incoming, outgoing).catch(next)
    else next()
  }

function serveChat(platform: Platform, server: Server | null) {
  const sockets = new WebSocketServer({ noServer: true })
  server?.on('upgrade', (request, socket, head) => {
    if (!request.url?.startsWith('/wszarn')) return
    sockets.handleUpgrade(request, socket, head, client => {
      const connection = platform.connect(
        text => client.send(text),
        () => client.terminate(),
      )
      client.on('message', text => connection.receive(String(text)))
      client.on('close', connection.close)
    })
  })
}

export function servePlatform(server: { middlewares: Connect.Server; httpServer: unknown }) {
  const platform = createPlatform()
  platform.print = console.info
  server.middlewares.use(handle(platform))
  serveChat(platform, server.httpServer as Server | null)
  console.info(`\n  Demo accounts\n${demoAccounts}\n`)
}
