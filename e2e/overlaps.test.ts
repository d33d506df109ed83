/*
 * Checks two details of layout and style that only a drawn page can show: how far a link reaches
 * above its words, and whether the picture of a barred offer is blurred.
 */
import { expect, it } from 'vitest'
import { openPhone } from './phone'

it('keeps the links of an agreement from reaching into the line above', async () => {
  const pages = await openPhone({ client: 'browser', user: '', path: '/login' })
  const link = pages.locator('.velmora-checkbox .velmora-link').last()
  const roomAbove = await link.evaluate((button) => {
    // A Range measures the words without the button's padding. Words at 100 in a button that
    // starts at 97 give 3 and pass, while a button starting at 94 gives 6 and fails.
    const words = new Range()
    words.selectNodeContents(button)
    return words.getBoundingClientRect().top - button.getBoundingClientRect().top
  })
  expect(roomAbove).toBeLessThan(5)
})

it('leaves no words of a barred offer to read under "暂无权限"', async () => {
  const pages = await openPhone({ client: 'browser', user: 'zhangwei', path: '/home' })
  const picture = pages.getByRole('button', { name: '暂无权限' }).last().locator('img')
  expect(await picture.evaluate((image) => getComputedStyle(image).filter)).toContain('blur')
})
