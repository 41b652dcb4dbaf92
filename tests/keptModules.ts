import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const typedProps = /defineProps<[^]*?\b[A-Z][^]*?>\(\)/

/** Compiled files are kept from run to run by their own text. This adds what else they depend on. */
export const keptModules: Plugin = {
  name: 'kept-modules',
  configureVitest({ vitest, experimental_defineCacheKeyGenerator }) {
    const files = ['src', 'local-platform', 'tests'].flatMap(folder =>
      readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(file => `${folder}/${file}`),
    )
    // The folders that can be imported by their name.
    const folders = files.filter(file => file.endsWith('index.ts')).join()

    let types: string | undefined
    function hashTypes() {
      const hash = createHash('sha1')
      for (const file of files) if (file.endsWith('.ts')) hash.update(readFileSync(file))
      return hash.digest('hex')
    }

    experimental_defineCacheKeyGenerator(({ id, sourceCode }) => {
      if (sourceCode.includes('import.meta.glob')) return false
      // Components check their props by types that may stand in other files.
      if (!id.includes('.vue') || !typedProps.test(sourceCode)) return folders
      return !vitest.config.watch && folders + (types ??= hashTypes())
    })
  },
}
