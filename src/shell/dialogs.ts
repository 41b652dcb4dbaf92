import type { App } from './app'
import type { AppServices } from './services'

type Dialogs = Pick<
  AppServices,
  | 'zarnAlertShow'
  | 'zarnHintShow'
  | 'inputShowAction'
  | 'textareaShowAction'
  | 'confirmShowAction'
  | 'openImgBox'
  | 'copyContent'
>

export function createDialogs(_app: App): Dialogs {
  const later = () => {}
  return {
    zarnAlertShow: later,
    zarnHintShow: later,
    inputShowAction: later,
    textareaShowAction: later,
    confirmShowAction: later,
    openImgBox: later,
    copyContent: later,
  }
}
