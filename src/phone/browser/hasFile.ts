/**
 * Whether a file of the client is there. Some servers have browsers keep the answer that it isn't yet, or the page that
 * they give in its place: then it is asked for anew. Stands by itself, as build/early-files.ts writes it into the page.
 */
export async function hasFile(address: string) {
  for (const cache of ['default', 'reload'] as const) {
    const { ok, headers } = await fetch(address, { cache })
    if (ok && !headers.get('content-type')?.includes('text/html')) return true
  }
  return false
}
