import { relative } from 'node:path'

interface Modules {
  getModuleInfo(id: string): { importers: readonly string[] } | null
}

const forAll = new Set(['core', 'ui', 'phone', 'helpers', 'data', 'services', 'payments', 'chat', 'shell'])
/** The area that a module stands in; the other rooms belong to all. */
function areaOf(module: string) {
  const room = /^src[\\/]([\w-]+)[\\/]/.exec(relative('.', module))?.[1]
  return room && !forAll.has(room) ? room : undefined
}

/** The areas whose screens need a module. */
function usersOf(module: string, modules: Modules) {
  const seen = new Set([module])
  for (const id of seen) modules.getModuleInfo(id)?.importers.forEach(importer => seen.add(importer))
  return new Set([...seen].map(areaOf).filter(area => area !== undefined))
}

const isShared = (module: string, modules: Modules) => usersOf(module, modules).size > 1

/**
 * Few files open a screen faster than small ones: an area's screens come in one, what other areas use of it in a
 * second, and what belongs to all in a third. The screens that users begin on bring along what they need, and nothing
 * else; those further down take from those above them.
 */
export const chunks = [
  {
    // With what the compiler writes for older web views.
    name: 'vendor',
    test: /node_modules[\\/](vue|@vue|vue-router)[\\/]|vite[\\/]preload-helper|@oxc-project/,
    priority: 10,
  },
  { name: 'pdf', test: /[\\/](pdfjs-dist[\\/]|pdfReader\.ts)/, priority: 9 },
  { name: 'start', tags: ['$initial' as const], priority: 8 },
  // They stand in the first screens, and in parts of most others.
  { name: 'icons', test: /[\\/]Icon(Check|Lock)\.mjs/, priority: 8 },
  { name: 'first', test: /[\\/]screens[\\/](voraBootPage|loginAndRegister)\.vue/, priority: 7 },
  { name: 'mall-home', test: /[\\/]screens[\\/]mallCentre\.vue/, priority: 6 },
  {
    name: 'dialogs',
    test: /[\\/](overlays[\\/](MessageBox|InputBox)|browser[\\/](ActionSheet|QuestionBox|PageWindow))\.vue/,
    priority: 5,
  },
  { name: 'homes', test: /[\\/]screens[\\/](chainIndex|pIndex|eIndexTwo)\.vue/, priority: 4 },
  { name: 'goods', test: /[\\/]screens[\\/]goodsDetail\.vue/, priority: 3 },
  {
    debugName: 'shared',
    name: (module: string, modules: Modules) => (!areaOf(module) && isShared(module, modules) ? 'shared' : null),
    priority: 2,
  },
  {
    debugName: 'open',
    name: (module: string, modules: Modules) =>
      areaOf(module) && isShared(module, modules) ? `${areaOf(module)}-open` : null,
    priority: 1,
  },
  { debugName: 'areas', name: (module: string, modules: Modules) => [...usersOf(module, modules)][0] ?? null },
]
