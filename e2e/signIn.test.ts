/*
 * Follows a first sign-in in the browser from the empty login form to the home page. The agreement
 * can be read and closed before its box is ticked, and the privacy consent comes up only after the
 * login.
 */
import { expect, it } from 'vitest'
import { openPhone } from './phone'

it('signs in with a password, asks for the consent, and shows the menus that the user may use', async () => {
  const pages = await openPhone({ client: 'browser', user: '', path: '/login' })
  await pages.getByPlaceholder('请输入公司编码').fill('beichen')
  await pages.getByPlaceholder('请输入用户名').fill('wanghao')
  await pages.getByPlaceholder('请输入密码').fill('velmora')
  await pages.getByRole('button', { name: '《服务协议》' }).click()
  await pages.getByRole('dialog', { name: '服务协议' }).getByRole('button', { name: '关闭' }).click()
  await pages.getByRole('checkbox', { checked: false }).click()
  await pages.getByRole('button', { name: '登 录' }).click()

  await pages.getByRole('button', { name: '《Velmora客户隐私条款》' }).click()
  await pages.getByText('我们申请的权限').waitFor()
  await pages.page().keyboard.press('Escape')
  // The exact name keeps this from matching a longer button name that contains the same word.
  await pages.getByRole('button', { name: '同意', exact: true }).click()

  const products = pages.getByRole('navigation', { name: '预订' })
  await products.waitFor()
  // The full list is compared, so a product that this user may not book fails the test as well.
  expect(await products.getByRole('button').allInnerTexts()).toEqual(['酒店'])
  await pages.getByText('Velmora精选').waitFor()
})
