import { inject, onScopeDispose, provide, shallowReactive, type Component, type InjectionKey } from 'vue'

const widgetsKey: InjectionKey<Component[]> = Symbol('widgets')

/** The widgets that the parts of a screen place beside it; its host renders them. */
export function provideWidgets(): readonly Component[] {
  const widgets = shallowReactive<Component[]>([])
  provide(widgetsKey, widgets)
  return widgets
}

/** Places a widget beside the screen, so that no template has to. */
export function useWidget(widget: Component) {
  const widgets = inject(widgetsKey)!
  widgets.push(widget)
  onScopeDispose(() => widgets.splice(widgets.indexOf(widget), 1))
}
