import type { AttachFileVO, Attachments } from '@/services/common'

export const maxAttachments = 5

export interface EncodedPicture {
  /** The file's name as it was picked. */
  name: string
  /** JPEG in Base64. */
  content: string
}

/** From the last "." on; nothing for a name without one. */
export const suffixOf = (name = '') => (name.includes('.') ? name.slice(name.lastIndexOf('.')) : '')

/** The suffix under which a picture of `ImageUploader` is stored: a name without one stands in for it. */
export const ownSuffixOf = (name: string) => suffixOf(name) || name

/** The suffix under which the classic forms store a picture. */
export function uploadSuffixOf(name: string) {
  const suffix = ownSuffixOf(name)
  return ['.jpeg', '.JPEG'].includes(suffix) ? '.jpg' : suffix
}

/** What the attachment at a place from 0 is called. */
export const attachmentName = (place: number, suffix: string) => `附件${place + 1}${suffix}`

/** The pictures as a request carries them. Those of `ImageUploader` keep their own suffix: pass `ownSuffixOf`. */
export function attachFiles(
  pictures: EncodedPicture[],
  suffix: (name: string) => string = uploadSuffixOf,
): Attachments<AttachFileVO> {
  const entries = pictures.map(({ name, content }, place): [string, AttachFileVO] => [
    `attachFile${place || ''}`,
    { applyType: '0', fileName: attachmentName(place, suffix(name)), name, fileContent: content },
  ])
  return Object.fromEntries(entries)
}
