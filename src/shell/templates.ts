import type { App } from './app'
import type { AppServices, PageTarget } from './services'

export interface TemplateServices extends Pick<
  AppServices,
  'getCompanymoduleNo' | 'switchPageModule' | 'getTemplateInfo' | 'getCompayInfo'
> {
  /** Writes the keys of the target and opens it. */
  pageJump(target: PageTarget): void
}

export function createTemplates(_app: App): TemplateServices {
  const later = () => {}
  return {
    getCompanymoduleNo: later,
    switchPageModule: later,
    getTemplateInfo: later,
    getCompayInfo: later,
    pageJump: later,
  }
}
