import { projectClass } from '@/data/projectClass'
import { answering, type Area } from '../platform'

/** Main classes are numbered from here on, those below them from there, as they stand in the tree. */
const [firstMain, firstClass] = [3901, 4001]
const mainNames = projectClass.map(({ text }) => text)
const classNames = projectClass.flatMap(({ son }) => son.map(({ text }) => text))

/** Of two classes with one name the first counts. */
export function classIdOf(path: string) {
  const name = path.split(' ').at(-1)!
  if (mainNames.includes(name)) return firstMain + mainNames.indexOf(name)
  return classNames.includes(name) ? firstClass + classNames.indexOf(name) : undefined
}

/** Whether a path leads to the class of that number, or to one below it; without a number all do. */
export const isOfClass = (path: string, id: string) =>
  !id || path.split(' ').some(name => String(classIdOf(name)) === id)

export const projectClasses = {
  calls: answering({
    '/y1004/getPatentTypeId': ({ form }) => ({ id: classIdOf(form.patentName) ?? null }),
  }),
} satisfies Area
