import { inject, provide, type InjectionKey } from 'vue'

const createPreview = (isPreview: boolean) => ({
  isPreview,
  orMissing: (text: string) => text || (isPreview ? '未填写内容' : ''),
})
const key: InjectionKey<ReturnType<typeof createPreview>> = Symbol('preview')

/** Within a preview everything that isn't there yet says so, and nothing is chosen. */
export function providePreview(isPreview: boolean) {
  const preview = createPreview(isPreview)
  provide(key, preview)
  return preview
}

export const usePreview = () => inject(key)!
