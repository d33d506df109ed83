import { suffixOf, type EncodedPicture } from '@/services/rules/order/attachments'
import { base64Of } from './jpeg'

/** A picture of `ImageUploader`. */
export interface UploaderFile {
  name?: string
  /** Bytes, as it was picked. */
  size?: number
  previewUrl: string
  /** In a report the compressed JPEG. A stored picture has none. */
  raw?: Blob
}

const viewable = ['.jpg', '.jpeg', '.png', '.gif', '.bmp', '.svg', '.webp', '.avif']

/** A stored file may be any document. */
export const canView = ({ raw, name, previewUrl }: UploaderFile) =>
  Boolean(raw) || viewable.includes(suffixOf(name || previewUrl).toLowerCase())

/** The reported pictures, ready for a request. */
export const encodeFiles = (files: UploaderFile[]): Promise<EncodedPicture[]> =>
  Promise.all(files.map(async ({ name = '', raw }) => ({ name, content: raw ? await base64Of(raw) : '' })))
