/*
 * Builds the dialog boxes and the functions that open them. A box is an overlay whose `request`
 * holds what was asked; its buttons read that request, close the box and pass the answer on,
 * except for the hint, which merely closes. Alerts name their follow-up by a key into
 * `alertActions`, while confirm and text boxes call the screen shown at that moment, which need
 * not be the one that asked.
 */
import { alertActions, type AlertFunName } from './alertActions'
import type { App } from './app'
import { createOverlay, type Overlay } from './overlay'
import type { AlertRequest, AppServices, ConfirmRequest, HintRequest, InputRequest } from './services'

/** Formatted text; without `confirm` it has no buttons, and a tap anywhere closes it. */
export interface MessageBox<Request extends AlertRequest = AlertRequest> extends Overlay<Request> {
  confirm?(): void
  cancel(): void
}

/** Asks for a text. */
interface TextBox extends Overlay<InputRequest> {
  text: string
  confirm(): void
  cancel(): void
}

export interface DialogServices extends Pick<
  AppServices,
  'zarnAlertShow' | 'zarnHintShow' | 'inputShowAction' | 'textareaShowAction' | 'confirmShowAction'
> {
  alertBox: MessageBox
  hintBox: MessageBox<HintRequest>
  confirmBox: MessageBox<ConfirmRequest>
  inputBox: TextBox
  textareaBox: TextBox
}

/** These alerts tell why a screen can't be used: a cancel leaves it. */
const leavesOnCancel: (AlertFunName | undefined)[] = [
  'pFinanceAttestationLinkOtherPage1',
  'pFinanceAttestationLinkOtherPage2',
  'pFinanceAttestationLinkOtherPage3',
  'eFinanceAttestationLinkOtherPage1',
]

function createAlertBox(app: App): MessageBox {
  // With `cancel` as third argument the back key does what the cancel button does. The function is
  // hoisted, so it can be named before its declaration.
  const box = createOverlay<AlertRequest>(app.layers, 'zarnAlert', cancel)

  function cancel() {
    const { confirmFun, cancelFun } = box.request!
    box.close()
    // The first match wins: an alert listed in `leavesOnCancel` goes back even if its request also
    // names a `cancelFun`.
    if (leavesOnCancel.includes(confirmFun)) app.back()
    else if (confirmFun === 'forgettPayPassword') app.linkForgettPayPasswordPage()
    else if (confirmFun === 'publicOpenRightsWindown') app.cancelsRightsAction()
    else if (cancelFun) alertActions[cancelFun](app)
  }

  function confirm() {
    const { confirmFun } = box.request!
    const run = () => confirmFun && alertActions[confirmFun](app)
    // The one action that must find the alert closed; the others run while it is still open.
    if (confirmFun === 'recommendMyFriendListConfirm') {
      box.close()
      return run()
    }
    // `finally` closes the box even when the action throws, and the error still reaches the
    // caller. Until then the box counts as open, so a further alert requested synchronously by the
    // action is dropped by `showOnce`.
    try {
      run()
    } finally {
      box.close()
    }
  }

  // Extends the overlay in place, so `box` in the functions above and the returned object are one
  // and the same.
  return Object.assign(box, { cancel, confirm })
}

function createConfirmBox(app: App): MessageBox<ConfirmRequest> {
  const box = createOverlay<ConfirmRequest>(app.layers, 'confirmDialog')
  return Object.assign(box, {
    confirm() {
      box.close()
      // Read after `close`, as in `cancel` below: both depend on the overlay keeping its last
      // request once closed.
      app.callScreen('confirmConfirmAction', box.request!.actionName)
    },
    cancel() {
      box.close()
      if (box.request!.isCancels) app.callScreen('confirmCancelsAction', box.request!.actionName)
    },
  })
}

function createTextBox(app: App, kind: 'input' | 'textarea'): TextBox {
  // No cancel function goes to the overlay here, so the back key closes the box without `cancel`
  // running, and the screen isn't told.
  const box: TextBox = Object.assign(createOverlay<InputRequest>(app.layers, `${kind}Dialog`), {
    text: '',
    confirm() {
      const value = box.text
      // Only an explicit `isNull: false` admits an empty text; left out, it means refusal, and the
      // box stays open for another try. A single space counts as text.
      if (!value && box.request!.isNull !== false) return app.$toast.show('请输入内容')
      box.close()
      app.callScreen(`${kind}ConfirmAction`, { value })
    },
    cancel() {
      box.close()
      if (box.request!.isCancels) app.callScreen(`${kind}CancelsAction`)
    },
  })
  return box
}

export function createDialogs(app: App): DialogServices {
  const alertBox = createAlertBox(app)
  const hint = createOverlay<HintRequest>(app.layers, 'zarnHint')
  // No `confirm` is added, which is what makes this a box without buttons.
  const hintBox = Object.assign(hint, { cancel: hint.close })
  const confirmBox = createConfirmBox(app)
  const inputBox = createTextBox(app, 'input')
  const textareaBox = createTextBox(app, 'textarea')

  // Guards alerts and hints only. The other boxes call `open` directly, even if one of their kind
  // is already showing.
  const showOnce =
    <Request extends HintRequest>(box: MessageBox<Request>) =>
    (request: Request) => {
      if (request.content && !box.isOpen) box.open(request)
    }
  const ask = (box: TextBox) => (request: InputRequest) => {
    // Set before opening, so the field starts with the requested value and not with what was typed
    // last time.
    box.text = request.value
    box.open(request)
  }

  return {
    alertBox,
    hintBox,
    confirmBox,
    inputBox,
    textareaBox,
    zarnAlertShow: showOnce(alertBox),
    zarnHintShow: showOnce(hintBox),
    confirmShowAction: confirmBox.open,
    inputShowAction: ask(inputBox),
    textareaShowAction: ask(textareaBox),
  }
}
