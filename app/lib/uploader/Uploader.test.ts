/*
 * Feeds files to the hidden side of the uploader, its file input, and follows the list it holds
 * through the `change` events. The page is attached to the document so that visibility can be
 * checked.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { Uploader } from '.'

it('holds named files up to its limit, and lets them go', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  const uploader = mount(Uploader, { props: { maxCount: 2 }, attachTo: document.body })
  const input = uploader.get('input')
  async function choose(...files: File[]) {
    // A file input takes no plain array as its `files`, so the property is redefined;
    // `configurable` lets the next call do it again.
    Object.defineProperty(input.element, 'files', { value: files, configurable: true })
    await input.trigger('change')
    return uploader.emitted('change')?.map(([held]) => (held as File[]).map(({ name }) => name))
  }
  const picture = new File(['x'], 'a.png', { type: 'image/png' })
  const letter = new File(['x'], 'b.pdf', { type: 'application/pdf' })

  expect(await choose()).toBeUndefined()
  await choose(picture)
  // The same picture a second time adds nothing and emits nothing.
  expect(await choose(picture)).toEqual([['a.png']])
  expect(await choose(letter)).toEqual([['a.png'], ['a.png', 'b.pdf']])
  // Two files reach `maxCount`, which hides the button until one is removed.
  expect(uploader.get('.velmora-uploader__upload').isVisible()).toBe(false)
  expect(uploader.findAll('.preview-item img')).toHaveLength(1)
  expect(uploader.get('.preview-item-other').text()).toBe('b.pdf')

  for (const remaining of [['b.pdf'], []]) {
    // `get` finds the first close icon, so the picture goes before the letter.
    await uploader.get('.icon-velmora-tab_close').trigger('click')
    expect((uploader.emitted('change')!.at(-1)![0] as File[]).map(({ name }) => name)).toEqual(remaining)
  }
  expect(uploader.get('.velmora-uploader__upload').isVisible()).toBe(true)
})
