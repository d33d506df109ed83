/** The pictures of a refund or change application. */
import type { Application, ApplicationPicture } from '@/core/records/ticket'
import { serverFileUrl } from '@/services/files'
import { attachmentName, ownSuffixOf, uploadSuffixOf, type EncodedPicture } from '../order/attachments'

const entriesOf = (pictures: EncodedPicture[], fileNameOf: (name: string, place: number) => string) =>
  pictures.map(({ name, content }, place): ApplicationPicture => ({
    applyType: '0',
    fileName: fileNameOf(name, place),
    name,
    attachContent: content,
  }))

/** The `attachList` of a classic form, whose files are named by the time: a millisecond apart, so that they differ. */
export function timedAttachList(pictures: EncodedPicture[]) {
  const now = Date.now()
  return entriesOf(pictures, (name, place) => `${now + place}${uploadSuffixOf(name)}`)
}

/** The `attachList` of the refund sheet: "附件1.png". */
export const numberedAttachList = (pictures: EncodedPicture[]) =>
  entriesOf(pictures, (name, place) => attachmentName(place, ownSuffixOf(name)))

/** What the server keeps with an application, each named by its path. */
export const storedPictures = (
  application?: Pick<Application, 'attachList'>,
  download?: 'fileDownloadByUrl',
) =>
  (application?.attachList ?? []).flatMap((entry) =>
    'filePath' in entry && entry.filePath
      ? [{ name: entry.filePath, url: serverFileUrl(entry.filePath, download) }]
      : [],
  )
