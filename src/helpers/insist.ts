/** A browser never asks again for a module that it couldn't get, unless under another address. */
export async function insist<Module>(load: () => Promise<Module>): Promise<Module> {
  try {
    return await load()
  } catch (error) {
    const [address] = /https?:\S+\.js/.exec(String(error)) ?? []
    if (!address) throw error
    return import(/* @vite-ignore */ `${address}?${Date.now()}`) as Promise<Module>
  }
}
