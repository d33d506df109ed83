/*
 * Drives the preview with raw pointer events and reads its page from the footer text.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { ImagePreview } from '.'

const images = ['a', 'b', 'c', 'd', 'e'].map((name) => `data:,${name}`)
/**
 * Searches the whole document afresh at each call, and gives null while no layer is there.
 */
const layer = () => document.querySelector('.velmora-image-preview')

it('turns the page at a swipe of more than 30 pixels, and not beyond the last picture', async () => {
  const preview = mount(ImagePreview, { props: { images, selectIndex: 2 }, attachTo: document.body })
  await preview.setProps({ show: true })
  const footers: (string | undefined)[] = []
  // Pages count from 0 in `selectIndex` and from 1 in the footer. Moves of 0 and -20 stay on 3,
  // two of -40 reach 5, the third has nowhere to go, and 40 returns to 4.
  for (const distance of [0, -20, -40, -40, -40, 40]) {
    for (const [type, clientX] of [
      ['pointerdown', 200],
      ['pointermove', 200 + distance],
      ['pointerup', 200 + distance],
    ] as const)
      layer()!.querySelector('.u-list')!.dispatchEvent(new PointerEvent(type, { clientX }))
    await preview.vm.$nextTick()
    footers.push(layer()!.querySelector('.u-footer')!.textContent!)
  }
  expect(footers).toEqual(['3/5张', '3/5张', '4/5张', '5/5张', '5/5张', '4/5张'])

  layer()!.querySelector<HTMLElement>('.icon-velmora-close')!.click()
  expect(preview.emitted('update:show')).toEqual([[false]])
  preview.unmount()
})

it('shows nothing without pictures', async () => {
  const preview = mount(ImagePreview, { props: { show: true, images: [] }, attachTo: document.body })
  expect(layer()).toBeNull()
  preview.unmount()
})
