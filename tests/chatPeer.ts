import type { Platform } from '../local-platform/platform'

export type Frame = Record<string, unknown>

/** Notes what the client sends over its chat socket. */
export function watchFrames(platform: Platform) {
  const frames: Frame[] = []
  const { connect } = platform
  platform.connect = (...ends) => {
    const connection = connect(...ends)
    return {
      ...connection,
      receive(text) {
        frames.push(JSON.parse(text))
        connection.receive(text)
      },
    }
  }
  return frames
}

/** Another account on the chat server, without a client. */
export function connectPeer(platform: Platform, selfNo: string) {
  const heard: Frame[] = []
  const { receive } = platform.connect(
    text => heard.push(JSON.parse(text)),
    () => {},
  )
  const send = (frame: object) => receive(JSON.stringify(frame))
  send({ action: 1, chatMsg: { selfNo }, extand: null })
  let count = 0

  return {
    heard,
    send,
    say(chatNo: string, friendNo: string, text: string, fields: object = {}) {
      const msgId = `${selfNo}-${++count}`
      const chatMsg = { selfNo, friendNo, msgId, chatNo, content: { content: text }, msgType: 0, ...fields }
      send({ action: 2, chatMsg, extand: null })
      return msgId
    },
    /** The texts that reached this account. */
    texts: () =>
      heard.flatMap(({ chatMsg }) => (chatMsg ? JSON.parse((chatMsg as { content: string }).content).content : [])),
  }
}
