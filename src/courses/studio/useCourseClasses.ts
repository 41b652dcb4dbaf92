/*
 * Fits the calls for a teacher's own course classes to the shape of a NameBook, with top classes
 * and one level below them. Listing and reading turn server records into names with an id, while
 * each write passes through one wrapper tied to the class list. The insert and delete requests are
 * handed to createOnce together with the reading ones.
 */
import { useApp } from '@/core/app'
import { isDone, rowsIn } from '@/core/reply'
import type { Name, NameBook } from '@/shop/names/book'
import { createChanging, createOnce } from '@/shop/names/once'
import { classWords } from '@/shop/names/words'
import type { CourseClass } from '../calls'

const nameOf = ({ typeId, classTypeName }: CourseClass): Name => ({ id: typeId, name: classTypeName })

/** The classes that a teacher sorts the own lessons into. */
export function useCourseClasses(): NameBook {
  const app = useApp()
  const owner = app.me.owner('companyNo', 'craftsmanId')

  const changing = createChanging(app, 'coursesClassListUpdate')

  const requests: Pick<NameBook, 'list' | 'read' | 'rename'> = {
    async list() {
      const answer = await app.post('/zrClassType/queryClassTypeApp', { ...owner, groupId: 2 })
      // Only two levels are carried over; classes without any below get an empty list.
      return rowsIn(answer, answer.listData).map(top => ({
        ...nameOf(top),
        below: top.zrClassTypeList?.map(nameOf) ?? [],
      }))
    },
    async read() {
      // The query answers with the classes below only, so the top name is the one that openDetail
      // handed over.
      const { Id, Name: name } = app.handed('coursesClassDetail')
      const answer = await app.post('/zrClassType/queryFirsClassType', { ...owner, parentMenuNo: Id })
      return { id: Id, name, below: rowsIn(answer, answer.listData).map(nameOf) }
    },
    rename(name, classTypeName, top) {
      // A name whose id equals that of its top is the top itself and goes to level 1 under -1.
      // Class 12 below class 7 is sent with parent 7 and level 2.
      const place =
        name.id === top.id
          ? ({ parentMenuNo: -1, typeLevel: 1 } as const)
          : ({ parentMenuNo: top.id, typeLevel: 2 } as const)
      const form = { ...owner, ...place, typeId: name.id, classTypeName }
      return changing(app.post('/zrClassType/modifySaveApp', form))
    },
  }

  return {
    words: classWords,
    longest: 16,
    mostAtOnce: 25,
    inUse: '此分类有课程正在使用，不能删除',
    isKept: true,
    ...requests,
    ...createOnce(app, {
      kind: 'course class',
      ...requests,
      insert(classTypeName, below) {
        // The new lower classes travel as text, such as [{"typeName":"A"},{"typeName":"B"}].
        const zrClassList = JSON.stringify(below.map(({ name }) => ({ typeName: name })))
        const form = { ...owner, parentMenuNo: -1, typeLevel: 1, classTypeName, groupId: 2, zrClassList } as const
        return changing(app.post('/zrClassType/insertZrClassTypeApp', form))
      },
      async insertBelow(top, classTypeName) {
        // This is the same call as for renaming; leaving out typeId is what makes it add a class.
        const form = { ...owner, parentMenuNo: top.id, typeLevel: 2, classTypeName } as const
        const answer = await changing(app.post('/zrClassType/modifySaveApp', form))
        return isDone(answer) ? { code: 1, id: answer.data.typeId } : { code: answer.code, msg: answer.msg }
      },
      delete: ({ id }) => changing(app.post('/zrClassType/deleteZrClassTypeApp', { id })),
    }),
    openNew: () => app.push('coursesClassCreate'),
    openDetail: ({ id, name }) => app.open('coursesClassDetail', { Id: id, Name: name }),
  }
}
