/*
 * Splits named imports from vant and the icon library, in code under /src/, into one statement per
 * name, working on the text that earlier plugins leave. A name is turned into a file path, and the
 * split happens only where that file exists.
 */
import { existsSync } from 'node:fs'
import type { Plugin } from 'vite'

const imports = /import\s*{([^}]*)}\s*from\s*['"](vant|@tabler\/icons-vue)['"];?/g
const kebab = (name: string) => name.replace(/\B([A-Z])/g, '-$1').toLowerCase()
const fileOf = (library: string, name: string) =>
  library === 'vant' ? `vant/es/${kebab(name)}/index.mjs` : `${library}/dist/esm/icons/${name}.mjs`

/** Takes each component and icon from its own file, not from the list of all: the build sees who uses it. */
export const directImports: Plugin = {
  name: 'direct-imports',
  apply: 'build',
  enforce: 'post',
  transform(code, id) {
    if (!id.includes('/src/') || id.includes('node_modules')) return
    const direct = code.replace(imports, (whole, names: string, library: string) => {
      // For `IconCheck as Tick` the first word finds IconCheck.mjs, and the last gives `default as
      // Tick`.
      const lines = names
        .split(',')
        .map(name => name.trim())
        .filter(Boolean)
        .map(name => [name, fileOf(library, name.split(' ')[0]!)])
      // One missing file keeps the whole statement, so no name gets lost.
      if (lines.some(([, file]) => !existsSync(`node_modules/${file}`))) return whole
      return lines
        .map(
          ([name, file]) =>
            `import { ${library === 'vant' ? name : `default as ${name!.split(' ').at(-1)}`} } from '${file}';`,
        )
        .join('')
    })
    return direct === code ? undefined : { code: direct, map: null }
  },
}
