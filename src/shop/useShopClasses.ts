/*
 * Supplies the requests, words and limits with which a merchant's goods classes are edited as a
 * book of names. Classes have two levels: a top class and the names in its `below`. The reading
 * and renaming requests go into the result and also into `createOnce`, which gets the inserting
 * and deleting ones besides.
 */
import { useApp } from '@/core/app'
import { isDone, Refusal } from '@/core/reply'
import type { GoodsClass } from '@/mall/openers'
import { classesOfShop } from '@/mall/shopClasses'
import type { Name, NameBook } from './names/book'
import { createOnce } from './names/once'
import { classWords } from './names/words'

const nameOf = ({ typeId: id, typeName: name = '' }: GoodsClass): Name => ({ id, name })

/** The classes that a merchant sorts the own goods into. */
export function useShopClasses(): NameBook {
  const app = useApp()
  // A function, so the owner is looked up anew at each request.
  const owner = () => app.me.owner('companyNo', 'craftsmanId')

  const requests: Pick<NameBook, 'list' | 'read' | 'rename'> = {
    async list() {
      const classes = await classesOfShop(app, owner())
      // An empty list passes and means a shop without classes; only a missing one is a refusal.
      if (!classes) throw new Refusal()
      return classes.map(top => ({ ...nameOf(top), below: top.listGoodsType?.map(nameOf) ?? [] }))
    },
    async read() {
      const { Id: typeId } = app.handed('shopClassDetailOne')
      const { data, msg } = await app.post('/usrGoodsType/queryGoodsType', { typeId })
      if (!data) throw new Refusal(msg)
      // The id is the one handed to the screen, since the answer is used just for the names.
      return { id: typeId, name: data.typeName, below: data.listType?.map(nameOf) ?? [] }
    },
    rename: ({ id }, typeName) => app.post('/usrGoodsType/updateGoodsType', { typeId: id, typeName }),
  }

  return {
    words: classWords,
    longest: 15,
    mostAtOnce: 6,
    countsEmpty: true,
    inUse: '此分类有商品正在使用，不能删除',
    ...requests,
    ...createOnce(app, {
      kind: 'class',
      ...requests,
      // A top class takes its lower classes along in one request, as JSON text: one called 铣刀
      // becomes [{"typeNameStr":"铣刀"}].
      insert(typeName, below) {
        const typeList = JSON.stringify(below.map(each => ({ typeNameStr: each.name })))
        return app.post('/usrGoodsType/insert', { ...owner(), parentTypeId: '-1', level: 1, typeName, typeList })
      },
      async insertBelow(top, typeName) {
        const form = { ...owner(), parentTypeId: top.id, level: 2 as const, typeName }
        const answer = await app.post('/usrGoodsType/insert', form)
        // The new class's id is read from `size` and turned into text; a refusal keeps its code
        // and message.
        return isDone(answer) ? { code: 1, id: String(answer.size) } : { code: answer.code, msg: answer.msg }
      },
      delete: ({ id }) => app.post('/usrGoodsType/delete', { typeId: id }),
    }),
    openNew: () => app.push('createClass'),
    openDetail: ({ id }) => app.open('shopClassDetailOne', { Id: id }),
  }
}
