import { defineStore } from 'pinia'

/** A post of the circles feeds; the screen that builds it owns its other fields. */
interface FeedPost {
  isLoveHeart: boolean
  isLoveHeartId: number | string
  loveHeartNum: number
  [field: string]: unknown
}

/** "find" is the explore feed, any other name the friends' feed. */
type Feed = string

export const useSocializingStore = defineStore('socializing', {
  state: () => ({ findDataList: [] as FeedPost[], dynamicDataList: [] as FeedPost[] }),
  actions: {
    feed(type: Feed) {
      return type === 'find' ? this.findDataList : this.dynamicDataList
    },
    addData({ type, data }: { type: Feed; data: FeedPost }) {
      this.feed(type).push(data)
    },
    initData(type: Feed) {
      this.feed(type).splice(0)
    },
    isSignData({ type, index, id }: { type: Feed; index: number; id: number | string }) {
      const post = this.feed(type)[index]
      if (post) Object.assign(post, { isLoveHeart: true, isLoveHeartId: id })
    },
    signDataAction(mark: { type: Feed; action: 'add' | 'delete'; index: number; id: number | string }) {
      const post = this.feed(mark.type)[mark.index]
      if (!post || !['add', 'delete'].includes(mark.action)) return
      post.isLoveHeart = mark.action === 'add'
      post.isLoveHeartId = mark.id
      post.loveHeartNum += post.isLoveHeart ? 1 : -1
    },
  },
})
