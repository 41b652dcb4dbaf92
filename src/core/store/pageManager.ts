import { defineStore } from 'pinia'

export const usePageManagerStore = defineStore('pageManager', {
  state: () => ({ chainIndex: { switchPage: false } }),
  actions: {
    /** True: the home tab opens the industry home in place of the own home page. */
    updateData({ name, data }: { name: string; type?: string; data: { switchPage: boolean } }) {
      if (name === 'chainIndex') this.chainIndex.switchPage = data.switchPage
    },
  },
})
