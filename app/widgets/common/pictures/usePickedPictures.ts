import { getCurrentScope, onScopeDispose, shallowReactive } from 'vue'
import { FlowEnded } from '@/core'
import { Dialog } from '@/lib'
import { maxAttachments, type EncodedPicture } from '@/services/rules/order/attachments'
import { photoCompress } from './jpeg'

interface PickedPicture {
  name: string
  /** Bytes, as it was picked. */
  size: number
  /** A local address that shows it. */
  url: string
  /** Base64, or the empty text when the file could not be converted. */
  content: Promise<string>
}

interface Options {
  /** The names of files on the server that count towards the limit. */
  storedNames?: () => string[]
  /** A file that is already there doesn't count when a choice is held against the limit. */
  dropsRepeatsFirst?: boolean
}

export type PickedPictures = ReturnType<typeof usePickedPictures>

/** The pictures that the user attaches to a classic form. Each shows at once, and is converted meanwhile. */
export function usePickedPictures({ storedNames = () => [], dropsRepeatsFirst }: Options = {}) {
  const scope = getCurrentScope()
  const pictures = shallowReactive<PickedPicture[]>([])
  /** By size, too: an iPhone's camera gives each photo the same name. */
  const isPicked = (file: File) => pictures.some(({ name, size }) => name === file.name && size === file.size)
  const isNew = (file: File) => file.name !== '' && !storedNames().includes(file.name) && !isPicked(file)
  const hasRoom = (more = 1) => storedNames().length + pictures.length + more <= maxAttachments

  function add(files: File[]) {
    const counted = dropsRepeatsFirst ? files.filter(isNew) : files
    if (!hasRoom(counted.length)) return void Dialog.alert('最多只能添加5张图片！')
    for (const file of files.filter(isNew)) {
      const url = URL.createObjectURL(file)
      pictures.push({
        name: file.name,
        size: file.size,
        url,
        content: photoCompress(file).catch(() => giveUp(url)),
      })
    }
  }

  function giveUp(url: string) {
    const place = pictures.findIndex((picture) => picture.url === url)
    if (place >= 0) {
      remove(place)
      void Dialog.alert('格式转换错误')
    }
    return ''
  }

  /** By its place among the picked ones, from 0. */
  function remove(place: number) {
    for (const { url } of pictures.splice(place, 1)) URL.revokeObjectURL(url)
  }

  function clear() {
    while (pictures.length) remove(0)
  }

  /** Waits for conversions under way. The flow ends when one of them fails, or the user leaves the form meanwhile. */
  async function encoded(): Promise<EncodedPicture[]> {
    const awaited = [...pictures]
    const contents = await Promise.all(awaited.map(({ content }) => content))
    if (contents.includes('') || scope?.active === false) throw new FlowEnded()
    const isUnchanged = awaited.length === pictures.length && awaited.every((one) => pictures.includes(one))
    return isUnchanged ? awaited.map(({ name }, place) => ({ name, content: contents[place] })) : encoded()
  }

  onScopeDispose(clear)
  return { pictures, hasRoom, add, remove, clear, encoded }
}
