/*
 * Turns text into upper-case AES-ECB hex and back, with the base64 key from the settings.
 */
import { ecb } from '@noble/ciphers/aes.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js'
import { settings } from '@/settings'

/**
 * Built for each call, so a changed key counts at once.
 */
const aes = () => ecb(Uint8Array.from(atob(settings.cacheKey), (char) => char.charCodeAt(0)))

export const aesEncrypt = (text: string) => bytesToHex(aes().encrypt(utf8ToBytes(text))).toUpperCase()

/**
 * `fatal` makes bytes that aren't UTF-8 throw instead of turning into replacement characters.
 */
export const aesDecrypt = (hex: string) =>
  new TextDecoder('utf-8', { fatal: true }).decode(aes().decrypt(hexToBytes(hex)))
