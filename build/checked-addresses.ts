import type { Plugin } from 'vite'

const servers = ['SERVER', 'FILE_SERVER', 'DOCUMENT_PREVIEW', 'PAY_RETURN', 'MAP_TILES']
const pages = ['JOB_SITE', 'COMPANY_ALBUM', 'VIDEO_PAGE']

/** Refuses settings that would only fail once the client runs, such as a server without its `http://`. */
export const checkedAddresses: Plugin = {
  name: 'checked-addresses',
  configResolved({ env }) {
    function check(setting: string, start: RegExp) {
      const address: string = env[`VITE_${setting}`] || ''
      if (address && !(start.test(address) && URL.canParse(address))) {
        throw new Error(`VITE_${setting} is no address: ${address}`)
      }
    }
    for (const setting of [...servers, ...pages]) check(setting, /^https?:\/\//)
    check('CHAT_SOCKET', /^wss?:\/\//)
  },
}
