import type { TestProject } from 'vitest/node'
import { serveClient } from './serve.mjs'

declare module 'vitest' {
  export interface ProvidedContext {
    address: string
  }
}

/** The client is built once, while the other tests run. */
export default async function setup({ provide }: TestProject) {
  const { address, stop } = await serveClient()
  provide('address', address)
  return stop
}
