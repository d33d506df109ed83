/*
 * Enters the pages by ways other than the shell's usual flows: a sign-on form, Feishu and WeChat
 * accounts, a return from Alipay, a framed site and content carried in the address. comeIn opens a
 * path in the browser client with no user given, and later moves set location.hash, which keeps
 * the loaded document. Where a foreign site is needed, a small HTTP server or a Playwright route
 * answers for it.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it } from 'vitest'
import { openPhone, press } from './phone'

const comeIn = (path: string, search?: string) => openPhone({ client: 'browser', user: '', path, search })

it('comes from the test page with an outside approval to the chosen travellers', async () => {
  const pages = await comeIn('/ssotest')
  await pages.getByRole('textbox', { name: '公司编码' }).fill('beichen')
  await pages.getByRole('textbox', { name: '用户名' }).fill('zhaomin')
  await pages.getByRole('textbox', { name: '选择跳转页面' }).click()
  await pages.getByRole('radio', { name: '机票查询' }).click()
  await press('确定')
  await pages.getByRole('textbox', { name: '外部审批单' }).fill('W-2601018')
  await pages.getByRole('textbox', { name: '员工号' }).fill('B1001,B1008')
  await press('登录')

  await pages.getByText('欧阳若兰').waitFor()
  await pages.getByText('张伟').waitFor()
  // The two staff numbers have become travellers shown by name, and the page picked in the form
  // has become the routeName of the address.
  expect(pages.url()).toContain('#/choosePsg?type=flight&routeName=FlightQuery')
})

it('binds a Feishu user by a mobile number, then revokes the binding', async () => {
  const pages = await comeIn('/phoneRegister')
  await press('未绑定的用户')
  await pages.getByPlaceholder('请输入手机号').fill('13800010002')
  await press('获取验证码')
  await pages.getByText('秒后重试').waitFor()
  await pages.getByPlaceholder('请输入验证码').fill('123456')
  // Reading the agreement leaves the form and comes back to it. The number and the code are not
  // typed again, so the form has to keep them.
  await press('《个人账号激活及绑定协议》')
  await pages.getByText('三、未成年人').waitFor()
  await press('返回')
  await pages.getByRole('checkbox').click()
  await press('确认绑定')
  await press('确认')
  await pages.getByRole('navigation', { name: '预订' }).waitFor()

  await pages.evaluate(() => (location.hash = '#/person'))
  await press(/飞书/)
  await press('撤销同意以上内容，并退出登录')
  await pages.getByPlaceholder('请输入公司编码').waitFor()
})

it('registers a new WeChat user and shows the WeChat home', async () => {
  const pages = await comeIn('/wx-start', 'code=new&state=3')
  await pages.getByPlaceholder('请输入姓名').fill('张伟')
  await pages.getByPlaceholder('请输入手机号').fill('13800010001')
  await pages.getByPlaceholder('请输入验证码').fill('123456')
  await pages.getByRole('checkbox').click()
  await press('注 册')
  await press('确认')
  await pages.getByText('Velmora精选').waitFor()
  expect(pages.url()).toContain('#/wx-home')
})

it('shows the paid order when Alipay leads its frame back, where no shell answers', async () => {
  const pages = await openPhone({ client: 'android', entry: 'ORDER' })
  await pages.getByText('全部').first().waitFor()
  // What stands before the # is the address of the pages' document, which the outside page needs
  // to lead the frame back.
  const [home] = pages.url().split('#')
  const alipay = createServer((_, response) => {
    response.setHeader('Content-Type', 'text/html')
    // This return address names no journey, so the order to show has to be known from before the
    // payment. replace also leaves no history entry for the outside page.
    response.end(`<script>location.replace('${home}#/order/alipay')</script>`)
  }).listen(0, '127.0.0.1')
  // Port 0 lets the system pick a free port, which can be read only once the server is listening.
  await once(alipay, 'listening')
  const { port } = alipay.address() as AddressInfo
  await pages.evaluate(
    (alipayUrl) => (location.hash = `#/order/alipay?journeyNo=2601170002&alipayUrl=${alipayUrl}`),
    `http://127.0.0.1:${port}`,
  )
  await pages.getByText('机票信息').waitFor()
  alipay.close()
})

it('closes a framed site to the page that opened it, also after a step back inside', async () => {
  const pages = await comeIn('/error')
  // The route is set before the frame asks for this address, so the answer comes from the test and
  // not from the network.
  await pages.page().route('https://partner.example/', (route) => route.fulfill({ body: 'partner' }))
  for (const path of ['/phoneRegister', '/webview?url=https://partner.example/'])
    await pages.evaluate((hash) => (location.hash = hash), path)
  const site = pages.frameLocator('iframe').getByText('partner')
  // The script runs inside the framed site, and its two entries join the history of the whole tab.
  // 返回 takes back only #b, so 关闭 has to pass over #a and the site itself to reach the page that
  // opened it.
  await site.evaluate(() => ['#a', '#b'].forEach((step) => history.pushState(null, '', step)))
  await press('返回')
  await press('关闭')
  await pages.getByText('未绑定的用户').waitFor()
})

const hostile = '<b>贵宾厅</b><img src=x onerror="alert(1)"><a href="javascript:alert(1)">领取</a>'

// The same markup arrives once as a bare string and once in a list inside an object.
it.each([
  ['/youxuanDetail', 'detailsPage', hostile],
  ['/youXuanFeiDetail', 'content', { lccRegulationList: [hostile] }],
])('lets no link run a script in %s', async (path, key, value) => {
  const pages = await comeIn(`${path}?${key}=${encodeURIComponent(JSON.stringify(value))}`)
  // The bold words show that the content has been drawn. Without this wait, the count of 0 would
  // also pass on an empty page.
  await pages.locator('b', { hasText: '贵宾厅' }).waitFor()
  expect(await pages.locator('main img, main [href]').count()).toBe(0)
})
