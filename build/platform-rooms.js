import { readdirSync, readFileSync } from 'node:fs'

const root = 'local-platform'
const files = readdirSync(root, { recursive: true })
  .map(name => name.replaceAll('\\', '/'))
  .filter(name => name.endsWith('.ts'))

/** Files that put the platform together, or steer it. */
const top = '(areas|createPlatform|review|server|steering|world)$'

/** The area that a file belongs to, also as records or seeds; empty for what belongs to none. */
const areaOf = file => /^(?:records\/|seeds\/)?([\w-]+)\//.exec(file)?.[1] ?? ''

const tables = files.flatMap(file => {
  const [, members = ''] = /interface Db \{([^]*?)\n {2}\}/.exec(readFileSync(`${root}/${file}`, 'utf8')) ?? []
  return [...members.matchAll(/^ {4}(\w+)\??:/gm)].map(([, table]) => ({ table, area: areaOf(file) }))
})

const room = (folder, forbidden, message, rules = {}) => ({
  files: [`${root}/${folder}/**`],
  ignores: ['**/*.test.ts'],
  rules: { 'no-restricted-imports': ['error', { patterns: [{ regex: forbidden, message }] }], ...rules },
})

/** An area's calls: they see nothing of other areas but their records, and these by finders alone. */
function callsOf(area, everywhere) {
  const message = 'Other areas are reached by the finders in local-platform/records.'
  const others = tables.filter(each => each.area !== area).map(({ table }) => table)
  const selector = `MemberExpression[property.name=/^(${others.join('|')})$/]:matches([object.name='db'], [object.property.name='db'])`
  return room(area, `^\\.\\./((?!records/).*/|demo$|${top})`, message, {
    'no-restricted-syntax': ['error', ...everywhere, { selector, message }],
  })
}

/** `everywhere` are the syntax restrictions of all folders, which one with its own would lose. */
export const platformRooms = (...everywhere) => [
  room('records', `^\\.\\./\\.\\./(.*/|demo$|${top})`, 'Records know no calls and no seeds.'),
  room('seeds', `^(\\.\\./)+${top}`, 'This file stands above the seeds.'),
  ...[...new Set(files.filter(file => !/^(records|seeds)\//.test(file)).map(areaOf))]
    .filter(Boolean)
    .map(area => callsOf(area, everywhere)),
]
