/*
 * Drives the personal pages in a real browser and checks each outcome on screen, in the notice
 * that the shell receives or in the server's world. Every test opens its own phone first, because
 * press acts on the frame that openPhone stored last. The server is made anew before each test, so
 * a bound mobile or a withdrawn consent doesn't reach the next one.
 */
import { expect, it } from 'vitest'
import { openPhone, press, searchFlightsTo, server } from './phone'

it('binds a mobile and saves a passport, and the shell gets both', async () => {
  const pages = await openPhone({ user: 'zhaomin', path: '/person' })
  const field = (name: string | RegExp) => pages.getByRole('textbox', { name })

  await press('个人资料')
  await field('手机号码').fill('13800010005')
  await press('去绑定')
  await press('发送验证码')
  await pages.getByText('验证码已发送！').waitFor()
  await field('验证码第1位').click()
  // The click above only sets the focus; the six digits are typed on the keyboard of the page, so
  // the form itself must move on from box to box.
  await pages.page().keyboard.type('123456')
  await press('确认绑定')
  await pages.getByRole('button', { name: '已绑定' }).waitFor()

  await field('证件类型').click()
  await pages.getByRole('spinbutton').press('ArrowDown')
  // Confirming before the wheel has settled could take the old type, so the test waits until the
  // wheel itself reports the passport.
  await pages.locator('[role=spinbutton][aria-valuetext=护照]').waitFor()
  await press('确认')
  await field('有效期').waitFor()
  await field('证件号码').click()
  await field('证件号码').fill('E7654321')
  await press('确认保存')

  const notice = await pages
    .page()
    .getByText(/^updateLoginUser "/)
    .textContent()
  // The notice holds a JSON string inside a JSON string: the first parse gives text, the second
  // the object. The array must match in length too, so the passport is added as a second
  // certificate and the first one stays. The expiry date is midnight at UTC+8, whatever the zone
  // of the machine.
  expect(JSON.parse(JSON.parse(notice!.replace('updateLoginUser', '')))).toMatchObject({
    isBindLoginMobile: '1',
    loginMobile: '13800010005',
    certCardVOAPPs: [{ type: '1' }, { certNO: 'E7654321', expiryDate: Date.parse('2031-05-20T00:00+08:00') }],
  })
  await pages.page().getByRole('button', { name: '个人信息' }).waitFor()
  expect(server.world.people[4].certCardVOAPPs[1].certNO).toBe('E7654321')
})

it('adds an address from the flight booking form and comes back with it', async () => {
  const pages = await openPhone({ entry: 'FLIGHT' })
  await press('下一步')
  await pages.getByText('因私').click()
  await searchFlightsTo('上海')
  await pages.getByRole('button', { name: '首都' }).first().click()
  await press('订')

  await pages.getByRole('switch', { name: '报销凭证' }).click()
  await press(/望京东路/)
  await press('新增邮寄地址')
  await pages.getByRole('textbox', { name: '姓名' }).fill('李娜')
  await pages.getByRole('textbox', { name: '电话' }).fill('13912345678')
  await pages.getByRole('textbox', { name: '选择省市区' }).click()
  await press('确认')
  await pages.getByRole('textbox', { name: '详细地址' }).fill('东四北大街1号')
  await press('保 存')
  await press(/李娜/)

  await pages.getByText('配送费：15元').waitFor()
  expect(await pages.getByRole('button', { name: /李娜 13912345678/ }).textContent()).toContain(
    '东四北大街1号',
  )
})

it('stays signed out after the consent is withdrawn and the pages are reloaded', async () => {
  const pages = await openPhone({ client: 'browser', user: '', path: '/login' })
  await pages.getByPlaceholder('请输入公司编码').fill('beichen')
  await pages.getByPlaceholder('请输入用户名').fill('zhangwei')
  await pages.getByPlaceholder('请输入密码').fill('velmora')
  await pages.getByRole('checkbox', { checked: false }).click()
  await press('登 录')
  await press('我的')

  async function reloadAtPerson() {
    // A change after the "#" alone would not load the document again, so a new time goes into the
    // query. "/?5#/login" becomes "/?1700000000000#/person", with the old query dropped.
    await pages.goto(pages.url().replace(/(\?.*)?#.*/, `?${Date.now()}#/person`))
    // The parent's text is the label followed by its value, so a signed-out user gives the bare
    // label.
    return pages.getByText('成本中心').locator('..').textContent()
  }
  expect(await reloadAtPerson()).toContain('研发中心')

  await press('隐私条款')
  await press('撤销同意以上内容，并退出登录')
  await press('确定')
  // Reloading before the login page is reached could overtake the sign-out.
  await pages.waitForURL(/#\/login/)
  expect(await reloadAtPerson()).toBe('成本中心')
  expect(server.world.users[0].privacyStatus).toBe('0')
})

it('shows all faults of a new login password within the screen', async () => {
  const pages = await openPhone({ client: 'harmony', path: '/person/changePwd' })
  await press('确认修改')
  // Measured inside the frame: a toast that ends at 650 in a window 700 high leaves 50, and one
  // that runs over the lower edge gives a negative number.
  const roomBelow = await pages
    .getByText('旧密码不能为空')
    .evaluate((toast) => window.innerHeight - toast.getBoundingClientRect().bottom)
  expect(roomBelow).toBeGreaterThan(0)
})
