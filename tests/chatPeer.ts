import type { Platform } from '../local-platform/platform'

type Frame = Record<string, unknown>

/** The client's way to the chat server. */
export function watchLine(platform: Platform) {
  const line = {
    /** What the client has sent. */
    frames: [] as Frame[],
    /** From now on that gets lost. */
    isDeaf: false,
    before: (_frame: Frame) => {},
    /** How what the server sends gets there. */
    bring: (text: string, arrive: (text: string) => void) => arrive(text),
  }
  const { connect } = platform
  platform.connect = (arrive, hangUp) => {
    const connection = connect(text => line.bring(text, arrive), hangUp)
    return {
      ...connection,
      receive(text) {
        const frame = JSON.parse(text)
        line.frames.push(frame)
        line.before(frame)
        if (!line.isDeaf) connection.receive(text)
      },
    }
  }
  return line
}

export const watchFrames = (platform: Platform) => watchLine(platform).frames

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
