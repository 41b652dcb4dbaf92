import { md5 as digest } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** Lower-case hex digest of the text in UTF-8, as the server compares it. */
export const md5 = (text: string) => bytesToHex(digest(utf8ToBytes(text)))
