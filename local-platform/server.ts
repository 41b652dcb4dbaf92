/*
 * Puts the platform behind the development server, as a middleware for HTTP and as a WebSocket
 * endpoint for chat. A request is first checked for its origin, then goes to the stored files, to
 * the platform's calls and pages, or on to the next middleware. Form fields and query become one
 * list of entries, and the result goes out as JSON, as an HTML page or as bytes. HTTP calls and
 * chat find their session in the same cookie, which is set whenever a call changes the session.
 */
import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import type { Connect } from 'vite'
import { WebSocketServer } from 'ws'
import { createPlatform } from './createPlatform'
import { demoAccounts } from './demo'
import type { Entry, Platform } from './platform'

const compress = promisify(gzip)

async function readEntries(incoming: IncomingMessage): Promise<Entry[]> {
  // Entries stay a list rather than an object, so repeated names survive; those of the query come
  // before those of the body.
  const entries: Entry[] = [...new URL(incoming.url!, 'http://local').searchParams]
  const type = incoming.headers['content-type'] ?? ''
  if (type.includes('form')) {
    // Response parses both URL-encoded and multipart forms, files included, once it has the
    // original content type with its boundary.
    const body = new Response(Readable.toWeb(incoming) as ReadableStream, { headers: { 'content-type': type } })
    entries.push(...((await body.formData()) as unknown as Iterable<Entry>))
  }
  return entries
}

/** Browsers share cookies among all ports of a host. */
const cookieOf = ({ socket }: IncomingMessage) => `session${socket.localPort}`

function sessionIn(incoming: IncomingMessage) {
  // The equals sign belongs to the search: without it, session80 would also find the cookie of
  // port 8080.
  const start = `${cookieOf(incoming)}=`
  const known = incoming.headers.cookie?.split('; ').find(text => text.startsWith(start))
  return known?.slice(start.length) ?? ''
}

async function answer(platform: Platform, path: string, incoming: IncomingMessage, outgoing: ServerResponse) {
  const session = sessionIn(incoming)
  // A server in between may pass on another host than the one that the page knows.
  const isOwnPage = incoming.headers['sec-fetch-site'] === 'same-origin'
  // The call may write a new session into this object, which is why the old one is kept aside for
  // the comparison below.
  const device = { session, host: isOwnPage ? '' : incoming.headers.host }
  const { status, body } = await platform.call(path, await readEntries(incoming), device)
  if (device.session !== session) {
    const cookie = `${cookieOf(incoming)}=${device.session}`
    outgoing.setHeader('set-cookie', `${cookie}; Path=/; Max-Age=31536000; HttpOnly; SameSite=Lax`)
  }
  // Only a string that begins with the doctype in lower case counts as a page; any other string is
  // sent as JSON, in quotes.
  const isPage = typeof body === 'string' && body.startsWith('<!doctype')
  if (body instanceof Blob) return sendBytes(body, incoming, outgoing)
  const headers = { 'content-type': isPage ? 'text/html; charset=utf-8' : 'application/json' }
  // JSON.stringify(undefined) gives no text at all, so a call without a result answers null.
  await sendText(isPage ? body : JSON.stringify(body ?? null), status, headers, incoming, outgoing)
}

async function sendText(
  text: string,
  status: number,
  headers: Record<string, string>,
  incoming: IncomingMessage,
  outgoing: ServerResponse,
) {
  const isPacked = incoming.headers['accept-encoding']?.includes('gzip')
  outgoing.writeHead(status, { ...headers, ...(isPacked && { 'content-encoding': 'gzip' }) })
  outgoing.end(isPacked ? await compress(text) : text)
}

/** The part of a file that a player asks for; the last bytes when only an end is given. */
function readRange(range = '', size: number) {
  // For a size of 1000, "bytes=0-99" gives 0 to 99, "bytes=900-" gives 900 to 999 and "bytes=-200"
  // gives 800 to 999. An end past the file is cut to the last byte.
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? []
  // A missing header, several ranges at once or another unit all count as no range, and the whole
  // file is sent.
  if (!from && !to) return undefined
  const start = from ? Number(from) : Math.max(0, size - Number(to))
  return { start, end: Math.min(size - 1, from && to ? Number(to) : size - 1) }
}

async function sendBytes(file: Blob, incoming: IncomingMessage, outgoing: ServerResponse) {
  const { size, type } = file
  const kept = {
    'content-type': type,
    'cache-control': 'max-age=3600',
    // What users upload never runs as a page of the client's own; a sandbox keeps PDF files from showing.
    ...(type !== 'application/pdf' && { 'content-security-policy': 'sandbox' }),
  }
  // SVG is text and gains from compression, so it leaves through sendText, which knows no ranges.
  if (type === 'image/svg+xml') return sendText(await file.text(), 200, kept, incoming, outgoing)
  const range = readRange(incoming.headers.range, size)
  // A start behind the last byte, such as "bytes=1000-" for a size of 1000, can't be met. An empty
  // file has no range that can.
  if (range && range.start > range.end) return outgoing.writeHead(416, { 'content-range': `bytes */${size}` }).end()
  const { start, end } = range ?? { start: 0, end: size - 1 }
  outgoing.writeHead(range ? 206 : 200, {
    ...kept,
    'accept-ranges': 'bytes',
    'content-length': end - start + 1,
    ...(range && { 'content-range': `bytes ${start}-${end}/${size}` }),
  })
  // Both ends of an HTTP range are included, whereas slice leaves out its end, hence the 1 added
  // here and in the length. An empty file gives slice(0, 0).
  outgoing.end(Buffer.from(await file.slice(start, end + 1).arrayBuffer()))
}

async function sendFile(platform: Platform, path: string, incoming: IncomingMessage, outgoing: ServerResponse) {
  const file = platform.files.read(path)
  if (file) await sendBytes(file, incoming, outgoing)
  else outgoing.writeHead(404).end()
}

const handle =
  (platform: Platform): Connect.NextHandleFunction =>
  (incoming, outgoing, next) => {
    const path = decodeURIComponent(incoming.url!.split('?')[0]!)
    // Pages of other sites neither steer the platform nor call it.
    const isForeign = incoming.headers['sec-fetch-site'] === 'cross-site'
    // Only paths that the platform owns are refused; others pass on to the branches below, even
    // from another site.
    if (isForeign && platform.owns(incoming.method!, path)) return void outgoing.writeHead(403).end()
    // Files come before calls, so a path under /file/ or /images/ never reaches the platform's own
    // handlers. Errors of the async functions must be handed to next, or they would be unhandled
    // rejections.
    if (/^\/(file|images)\//.test(path)) sendFile(platform, path, incoming, outgoing).catch(next)
    else if (platform.owns(incoming.method!, path)) answer(platform, path, incoming, outgoing).catch(next)
    else next()
  }

function serveChat(platform: Platform, server: Server | null) {
  // The server's upgrade event may serve other sockets too, such as the one Vite uses for hot
  // reloading. With noServer this one takes only its own path and leaves the rest untouched.
  const sockets = new WebSocketServer({ noServer: true })
  // There is no HTTP server when Vite runs as middleware of another one; chat is then left out.
  server?.on('upgrade', (request, socket, head) => {
    if (!request.url?.startsWith('/wszarn')) return
    sockets.handleUpgrade(request, socket, head, client => {
      const connection = platform.connect(
        text => client.send(text),
        () => client.terminate(),
        { session: sessionIn(request) },
      )
      client.on('message', text => {
        try {
          connection.receive(String(text))
        } catch (error) {
          // An exception thrown in an event listener would end the process, so a message that
          // can't be read is only logged and the socket stays open.
          console.error(error)
        }
      })
      // An error event without a listener is thrown by Node.
      client.on('error', console.error)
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
