/*
 * Does by links what a phone's browser can do with them, such as dialling or writing a message,
 * and elsewhere tells in a dialog what a phone would do. Sharing takes the browser's own share
 * sheet on a phone that has one, else it offers to copy the link through the clipboard defined
 * here.
 */
import type { Apps, Clipboard, NativeDialogs, Sharing } from '../phone'

const isPhone = /Android|iPhone|iPad/.test(navigator.userAgent)
const settingsPages = { app: '应用权限', position: '位置服务' }

/**
 * A clicked link can carry a file name or a target. It has to stay in the page only for the click.
 */
function follow(address: string, options: Partial<HTMLAnchorElement> = {}) {
  const link = Object.assign(document.createElement('a'), { href: address, ...options })
  document.body.append(link)
  link.click()
  link.remove()
}

export const browserClipboard: Clipboard = {
  async write(text) {
    // Pages without a secure address have no clipboard of their own.
    if (navigator.clipboard) return navigator.clipboard.writeText(text)
    const field = Object.assign(document.createElement('textarea'), { value: text })
    document.body.append(field)
    // The copy command takes what is selected, so the field must be in the page and selected
    // first.
    field.select()
    const isDone = document.execCommand('copy')
    // Goes before the result is looked at, so that a refused copy leaves no field behind.
    field.remove()
    if (!isDone) throw new Error('The browser refused to copy')
  },
}

/** A desktop has none of these applications: it says what a phone would open. */
export const createBrowserApps = (dialogs: NativeDialogs): Apps => ({
  isInstalled: () => true,
  open(address, fileName) {
    // The order matters: a file name makes even a web address a download, and only addresses of
    // other kinds depend on the device.
    if (fileName) follow(address, { download: fileName })
    else if (/^https?:/.test(address)) follow(address, { target: '_blank' })
    else if (isPhone) follow(address)
    else void dialogs.alert(`手机将打开应用：\n${address}`)
  },
  async dial(number) {
    const isMeant = await dialogs.confirm({ title: '拨打电话', text: number, yes: '呼叫', no: '取消' })
    if (isMeant && isPhone) follow(`tel:${number}`)
    else if (isMeant) void dialogs.alert(`手机将呼叫：\n${number}`)
  },
  writeSms(number, text) {
    // Unencoded, an & in the text would end the body early: "a&b" goes out as "a%26b".
    if (isPhone) follow(`sms:${number}?body=${encodeURIComponent(text)}`)
    else void dialogs.alert(`手机将打开短信：\n${number}\n${text}`)
  },
  openSettings: page => void dialogs.alert(`手机将打开系统设置：${settingsPages[page]}`),
  install: address => follow(address, { download: 'app.apk' }),
})

const shareNames = { weixin: '微信', qq: 'QQ' }

export const createBrowserSharing = (dialogs: NativeDialogs): Sharing => ({
  services: async () =>
    Object.entries(shareNames).map(([id, name]) => ({
      id,
      isAuthorised: true,
      async authorise() {},
      async send({ title, content, href }) {
        // The promise is passed on, so closing the share sheet reaches the caller as a failure.
        if (isPhone && navigator.share) return navigator.share({ title, text: content, url: href })
        const copies = await dialogs.confirm({
          title: `分享到${name}`,
          text: [title, content, href].join('\n'),
          yes: '复制链接',
          no: '关闭',
        })
        if (copies) await browserClipboard.write(href)
      },
    })),
})
