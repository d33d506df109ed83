import { describe, expect, it } from 'vitest'
import { h } from 'vue'
import * as app from '@host/testing'
import { attachFiles, ownSuffixOf } from '@/services/rules/order/attachments'
import AttachmentBlock from './AttachmentBlock.vue'
import FlightAlertAttrItem from './FlightAlertAttrItem.vue'
import ImageUploader from './ImageUploader.vue'
import { encodeFiles, type UploaderFile } from './uploaderFiles'
import { usePickedPictures } from './usePickedPictures'

const counter = () => app.texts('.velmora-image-preview .u-footer')[0]

async function swipe(pixels: number) {
  const strip = document.querySelector('.velmora-image-preview .u-list')!
  strip.dispatchEvent(new PointerEvent('pointerdown', { clientX: 200 }))
  for (const type of ['pointermove', 'pointerup', 'click']) {
    strip.dispatchEvent(new PointerEvent(type, { clientX: 200 + pixels }))
  }
  await app.settle()
}

describe('the uploader', () => {
  async function openUploader(props = {}) {
    let reported: UploaderFile[] = []
    const wrapper = await app.openWidget(ImageUploader, {
      ...props,
      onChange: (files: UploaderFile[]) => (reported = files),
    })
    return {
      names: () => reported.map(({ name }) => name),
      encoded: () => app.resultOf(encodeFiles(reported)),
      settled: () => (wrapper.vm as InstanceType<typeof ImageUploader>).settled(),
    }
  }

  it.each([
    [{ width: 3000, height: 2000 }, '1920x1280 at 0.80'],
    [{ width: 1290, height: 20_000 }, '1040x16127 at 0.80'],
    [{ weight: 200_000 }, '800x600 at 0.50'],
    [{ weight: 3_000_000 }, '800x600 at 0.05'],
  ])('makes a picture of %o small', async (look, result) => {
    const { encoded } = await openUploader()
    await app.pickPictures(app.aPicture('发票.jpeg', look))
    const { attachFile } = attachFiles(await encoded(), ownSuffixOf)
    expect([attachFile?.fileName, app.pictureIn(attachFile?.fileContent)]).toEqual([
      '附件1.jpeg',
      `发票.jpeg ${result}`,
    ])
  })

  it('takes five pictures and nothing else, and has room again after a deletion', async () => {
    const { names } = await openUploader()
    app.answerDialogs()
    const sheet = new File([''], 'a.pdf', { type: 'application/pdf' })
    await app.pickPictures(sheet, ...[1, 2, 3, 4, 5, 6, 7].map((n) => `${n}.png`))
    expect(app.dialogs()).toEqual(['仅支持图片格式', '最多上传5张图片', '最多上传5张图片'])
    expect(app.controls('field')).toEqual([])
    await app.tap('删除2.png')
    expect([names(), app.controls('field')]).toEqual([['1.png', '3.png', '4.png', '5.png'], ['添加图片']])
  })

  it('drops a picture that fails, reports the rest, and stops a form that waited for it', async () => {
    const { names, settled } = await openUploader()
    await app.pickPictures(app.aPicture('坏.png', { broken: true, slow: 1500 }), '好.png')
    expect(await app.passes(settled())).toBe(false)
    expect([app.dialogs(), names()]).toEqual([['图片加载失败'], ['好.png']])
  })

  it('never reports a picture that was deleted while it was compressed', async () => {
    const { names } = await openUploader()
    await app.pickPictures(app.aPicture('慢.png', { slow: 5000 }), '快.png')
    await app.tap('删除慢.png')
    await app.wait(5000)
    expect(names()).toEqual(['快.png'])
  })

  it('shows stored pictures from the start, and turns them by a long swipe only', async () => {
    const propsFiles = ['/a.jpg', '/b.PNG', '/c.pdf'].map((previewUrl) => ({ previewUrl }))
    await openUploader({ propsFiles, isPreview: true })
    expect([app.controls().length, app.controls('field')]).toEqual([3, []])

    await app.tap('附件3')
    expect(app.dialog()).toBe('抱歉，暂不支持此文档格式浏览，请使用网页版浏览')
    await app.tap('确认')
    await app.tap('附件2')
    await swipe(40)
    expect(counter()).toBe('2 / 3')
    await swipe(60)
    expect(counter()).toBe('1 / 3')
    await swipe(0)
    expect(counter()).toBeUndefined()
  })
})

async function openClassicForm() {
  let picked!: ReturnType<typeof usePickedPictures>
  await app.openWidget({
    setup() {
      picked = usePickedPictures()
      return () => h(AttachmentBlock, { picked })
    },
  })
  return picked
}

it.each([
  [4032, 3024, '4032x3024'],
  [4096, 4096, '4096x4096'],
  [5712, 4284, '4729x3547'],
  [6048, 8064, '3547x4729'],
])('a classic form sends a photo of %i by %i as %s', async (width, height, size) => {
  const picked = await openClassicForm()
  await app.pickPictures(app.aPicture('照片.jpeg', { width, height }))
  const sent = await app.resultOf(picked.encoded())
  expect(sent.map(({ content }) => app.pictureIn(content))).toEqual([`照片.jpeg ${size} at 0.40`])
})

it('a classic form keeps photos of one name, but no file twice', async () => {
  const { pictures } = await openClassicForm()
  for (const size of [2_100_000, 1_900_000, 2_100_000]) {
    await app.pickPictures(Object.defineProperty(app.aPicture('image.jpg'), 'size', { value: size }))
  }
  expect(pictures.map(({ name }) => name)).toEqual(['image.jpg', 'image.jpg'])
})

describe('the attachment list', () => {
  it.each([
    ['https://a.example/x.JPG', '1/1', undefined],
    ['/files/x', '1/1', undefined],
    ['blob:https://app.example.com/17', '1/1', undefined],
    ['https://a.example/x.pdf', undefined, '请使用网页版或APP浏览'],
  ])('opens %s if it is a picture', async (address, position, refusal) => {
    await app.openWidget(FlightAlertAttrItem, { attachments: [address] })
    await app.tap('附件1')
    expect([counter(), app.dialog()]).toEqual([position, refusal])
  })

  it('names the files of an order, and lets only new ones go', async () => {
    const attachments = [
      { url: '/a.jpeg', fileName: '发票.jpeg', exist: true },
      { url: 'blob:1', fileName: '行程' },
    ]
    const list = await app.openWidget(FlightAlertAttrItem, {
      attachments,
      isOrderDetail: true,
      isCanDelete: true,
    })
    expect(app.controls()).toEqual(['附件1.jpeg', '附件2', '删除附件2'])
    await app.tap('删除附件2')
    expect(list.emitted('deleteImageInIndex')).toEqual([[1]])
  })
})
