/** The test's DOM can neither decode nor draw a picture, so a picture here is a text that tells what it is. */
import { vi } from 'vitest'
import { settle } from './app'
import { findField } from './screen'

interface Look {
  width: number
  height: number
  /** Bytes as a JPEG of quality 1; a lower quality gives less in proportion. */
  weight: number
  /** Milliseconds that it takes to decode. */
  slow: number
  broken: boolean
}

const looks = new WeakMap<Blob, Look & { name: string }>()

export function aPicture(name: string, look: Partial<Look> = {}) {
  const file = new File([name], name, { type: 'image/png' })
  looks.set(file, { name, width: 800, height: 600, weight: 0, slow: 0, broken: false, ...look })
  return file
}

/** What the Base64 of an encoded picture holds: "发票.png 800x600 at 0.40". */
export const pictureIn = (base64 = '') => Buffer.from(base64, 'base64').toString().trim()

function standInForCanvas() {
  if (vi.isMockFunction(URL.createObjectURL)) return
  const files = new Map<string, Blob>()
  const drawn = new WeakMap<HTMLCanvasElement, HTMLImageElement>()
  const lookOf = (image: HTMLImageElement) => looks.get(files.get(image.src)!)!

  vi.spyOn(URL, 'revokeObjectURL').mockImplementation(() => {})
  vi.spyOn(URL, 'createObjectURL').mockImplementation((file) => {
    const address = `blob:https://app.example.com/${files.size}`
    files.set(address, file as Blob)
    return address
  })
  vi.spyOn(HTMLImageElement.prototype, 'decode').mockImplementation(async function (this: HTMLImageElement) {
    const { width, height, slow, broken } = lookOf(this)
    await new Promise((resolve) => setTimeout(resolve, slow))
    if (broken) throw new DOMException('', 'EncodingError')
    Object.defineProperties(this, { naturalWidth: { value: width }, naturalHeight: { value: height } })
  })
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(function (this: HTMLCanvasElement) {
    // As on an iPhone.
    if (this.width * this.height > 16_777_216) return null
    return { fillRect() {}, drawImage: (image: HTMLImageElement) => drawn.set(this, image) } as never
  })
  vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(function (
    this: HTMLCanvasElement,
    give,
    type,
    quality = 1,
  ) {
    const { name, weight } = lookOf(drawn.get(this)!)
    const text = `${name} ${this.width}x${this.height} at ${quality.toFixed(2)}`
    give(new Blob([text.padEnd(weight * quality)], { type }))
  })
  vi.spyOn(FileReader.prototype, 'readAsDataURL').mockImplementation(async function (this: FileReader, blob) {
    const base64 = Buffer.from(await blob.arrayBuffer()).toString('base64')
    Object.defineProperty(this, 'result', { value: `data:${blob.type};base64,${base64}` })
    this.dispatchEvent(new Event('load'))
  })
}

/** Chooses files at the tile that adds pictures; a name is a plain picture. */
export async function pickPictures(...pictures: (string | File)[]) {
  standInForCanvas()
  const files = pictures.map((picture) => (typeof picture === 'string' ? aPicture(picture) : picture))
  const input = findField('添加图片')
  Object.defineProperty(input, 'files', { value: files, configurable: true })
  input.dispatchEvent(new Event('change', { bubbles: true }))
  await settle()
}
