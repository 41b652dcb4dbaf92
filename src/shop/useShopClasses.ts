import { useApp } from '@/core/app'
import { newIn } from '@/core/deed'
import { isDone, type Reply } from '@/core/reply'
import type { Name, NameBook, TopName } from './names/book'

const nameOf = ({ typeId, typeName }: { typeId: string | number; typeName: string }): Name => ({
  id: typeId,
  name: typeName,
})

/** The classes that a merchant sorts the own goods into. */
export function useShopClasses(): NameBook {
  const app = useApp()
  const owner = () => app.me.owner('companyNo', 'craftsmanId')

  async function list() {
    const { data } = await app.post('/usrGoodsType/queryUsrGoodsType', owner())
    return data?.map(top => ({ ...nameOf(top), below: top.listGoodsType?.map(nameOf) ?? [] }))
  }
  async function read() {
    const { Id: typeId } = app.handed('shopClassDetailOne')
    const { data } = await app.post('/usrGoodsType/queryGoodsType', { typeId })
    return data && { id: typeId, name: data.typeName, below: data.listType?.map(nameOf) ?? [] }
  }
  const rename = ({ id }: Pick<Name, 'id'>, typeName: string) =>
    app.post('/usrGoodsType/updateGoodsType', { typeId: id, typeName })
  const remove = ({ id }: Pick<Name, 'id'>) =>
    app.doOnce<Reply>({
      name: `deletion of class ${id}`,
      send: made => made ?? app.post('/usrGoodsType/delete', { typeId: id }),
      async find() {
        const known = await list()
        const isThere = !known || known.some(top => [top, ...top.below].some(name => name.id === id))
        return isThere ? undefined : { code: 1 }
      },
    })

  return {
    longest: 15,
    mostAtOnce: 6,
    inUse: '此分类有商品正在使用，不能删除',
    list,
    read,
    create(typeName, below, entry) {
      const typeList = JSON.stringify(below.map(typeNameStr => ({ typeNameStr })))
      const insert = () =>
        app.post('/usrGoodsType/insert', { ...owner(), parentTypeId: -1, level: 1, typeName, typeList })
      const added = newIn(async () => (await list())?.filter(({ name }) => name === typeName), 'id')
      return app.doOnce<Reply, TopName>({
        name: `class ${typeName}`,
        entry,
        ...added,
        async send(made) {
          if (!made) return insert()
          const names = [made, ...made.below].map(({ name }) => name)
          if (names.join() === [typeName, ...below].join()) return { code: 1 }
          await remove(made)
          await added.check()
          return insert()
        },
      })
    },
    rename,
    add(top, typeName, entry) {
      const form = { ...owner(), parentTypeId: top.id, level: 2 as const, typeName }
      return app.doOnce<Reply<{ id: Name['id'] }>, Name>({
        name: `class ${typeName} below ${top.id}`,
        entry,
        ...newIn(async () => (await read())?.below.filter(({ name }) => name === typeName), 'id'),
        async send(made) {
          if (made) {
            const { code, msg } = await rename(made, typeName)
            return { code, msg, id: made.id }
          }
          const answer = await app.post('/usrGoodsType/insert', form)
          return isDone(answer) ? { code: 1, id: answer.size } : { code: answer.code, msg: answer.msg }
        },
      })
    },
    remove,
    openNew: () => app.push('createClass'),
    openDetail: ({ id }) => app.open('shopClassDetailOne', { Id: id }),
  }
}
