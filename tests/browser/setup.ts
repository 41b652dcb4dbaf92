import type { TestProject } from 'vitest/node'
import { serveChromium, serveClient } from './serve.mjs'

declare module 'vitest' {
  export interface ProvidedContext {
    address: string
    /** The port of the Chromium that all tests share. */
    chromium: number
  }
}

/** The client is built while other tests run. */
export default async function setup({ provide }: TestProject) {
  const [client, chromium] = await Promise.all([serveClient(), serveChromium()])
  provide('address', client.address)
  provide('chromium', chromium.port)
  return () => [client, chromium].forEach(({ stop }) => stop())
}
