import { effectScope, watch } from 'vue'
import { escapeHtml } from '@/helpers/escapeHtml'
import type { App } from './app'
import { rememberAsker } from './asker'
import type { LayerFlag } from './layers'
import { createLeftText } from './leftText'
import { createOverlay, type Overlay } from './overlay'
import { wordless } from './toast'

interface HintRequest {
  /** Markup: escape every value that comes from users or the server. */
  content: string
  title?: string
}

interface Buttons {
  confirmButton?: string
  cancelsButton?: string
}

export interface AlertRequest extends HintRequest, Buttons {
  confirmColor?: string
  /** Asked by no screen: the answer counts wherever the user is by then. */
  outlasts?: boolean
}

export interface InputRequest extends Buttons {
  title: string
  value: string
  maxLength: number
  placeholder?: string
  /** False: an empty text may be confirmed. */
  isNull?: boolean
}

/** Formatted text; one that only tells has a single button. */
export interface MessageBox extends Overlay<AlertRequest> {
  onlyTells: boolean
  confirm(): void
  cancel(): void
}

/** Asks for a text. */
interface TextBox extends Overlay<InputRequest> {
  text: string
  confirm(): void
  cancel(): void
}

/** The right button, the left one, or none: the question has ended without an answer. */
type Choice = boolean | undefined

/**
 * Questions to the user. An answer counts only while the screen that asked is shown; every question ends, also one
 * that another takes the place of, or keeps from showing.
 */
interface QuestionServices {
  zarnAlertShow(alert: AlertRequest): Promise<Choice>
  confirmShowAction(question: AlertRequest): Promise<Choice>
  /** Has one button; resolves once it is closed. */
  zarnHintShow(hint: HintRequest): Promise<Choice>
  /** Nothing when the user gives up. */
  inputShowAction(question: InputRequest): Promise<string | undefined>
  textareaShowAction(question: InputRequest): Promise<string | undefined>
  /** Asks with a plain text. */
  ask(question: string, buttons?: Buttons): Promise<Choice>
  /** Says a plain text in the hint box. */
  tell(text: string | undefined): Promise<Choice>

  alertBox: MessageBox
  hintBox: MessageBox
  confirmBox: MessageBox
  inputBox: TextBox
  textareaBox: TextBox
}

declare module './app' {
  interface App extends QuestionServices {}
}

/** A box whose questions are answered by `answer`; the back key means `back`. */
function createQuestions<Request extends object, Answer>(app: App, flag: LayerFlag, back: () => Answer | undefined) {
  let settle = (_answer?: Answer) => {}
  const box = createOverlay<Request>(app.layers, flag, () => answer(back()))

  function answer(value?: Answer) {
    box.close()
    settle(value)
  }

  async function ask(request: Request) {
    settle()
    const asker = rememberAsker(app)
    app.$toast.close()
    box.open(request)
    const answered = new Promise<Answer | undefined>(resolve => (settle = resolve))
    if ('outlasts' in request && request.outlasts) return answered

    // What only tells is read on the next screen, too.
    const isAsked = effectScope(true)
    if (flag !== 'zarnHint') isAsked.run(() => watch(app.screen, async () => (await asker)() || answer()))
    const value = await answered
    isAsked.stop()
    return (await asker)() ? value : undefined
  }

  return { box, answer, ask }
}

function createMessages(app: App, flag: LayerFlag, onlyTells = false) {
  const { box, answer, ask } = createQuestions<AlertRequest, boolean>(app, flag, () => false)
  return { ask, box: Object.assign(box, { onlyTells, confirm: () => answer(true), cancel: () => answer(false) }) }
}

function createTexts(app: App, flag: LayerFlag) {
  const left = createLeftText()
  const { box, answer, ask } = createQuestions<InputRequest, string>(app, flag, () =>
    left.keep(textBox.request!, textBox.text),
  )
  const textBox: TextBox = Object.assign(box, {
    text: '',
    confirm() {
      if (textBox.text.trim() || box.request!.isNull === false) answer(textBox.text)
      else app.$toast.show('请输入内容')
    },
    cancel: () => answer(),
  })
  return {
    box: textBox,
    ask(request: InputRequest) {
      textBox.text = left.take(request)
      return ask(request)
    },
  }
}

export function createQuestionServices(app: App): QuestionServices {
  const alert = createMessages(app, 'zarnAlert')
  const confirm = createMessages(app, 'confirmDialog')
  const hint = createMessages(app, 'zarnHint', true)
  const input = createTexts(app, 'inputDialog')
  const textarea = createTexts(app, 'textareaDialog')

  /** What stands open stays; the newcomer ends at once. */
  const oneAtATime = ({ box, ask }: typeof alert) => {
    return async (request: AlertRequest) => (request.content && !box.isOpen ? ask(request) : undefined)
  }
  const zarnHintShow = oneAtATime(hint)
  const plain = (text: string) => `<div>${escapeHtml(text)}</div>`

  return {
    alertBox: alert.box,
    confirmBox: confirm.box,
    hintBox: hint.box,
    inputBox: input.box,
    textareaBox: textarea.box,
    zarnAlertShow: oneAtATime(alert),
    zarnHintShow,
    confirmShowAction: confirm.ask,
    inputShowAction: input.ask,
    textareaShowAction: textarea.ask,
    ask: (question, buttons) => confirm.ask({ content: plain(question), ...buttons }),
    tell: text => zarnHintShow({ content: plain(text || wordless) }),
  }
}
