/*
 * Covers linking a railway account, changing it, unlinking it and a code that the railway refuses.
 * The tests fill the form through `fillAccount`, then read the toasts, dialogs and recorded
 * requests.
 */
import { asked, controls, dialogs, fill, host, openPage, route, tap, text, toasts } from '@host/testing'
import { expect, it } from 'vitest'

async function fillAccount(accountNo: string) {
  await fill('用户名', accountNo)
  await fill('密码', 'secret')
  await fill('证件号后四位', '123X')
}

it('links an account after both consents and the railway’s code', async () => {
  await openPage('/person/train12306')
  await tap('添加')
  // The taps on this button meet the checks in turn: no user name, no agreement, no consent to
  // saving the password. The next one sends the account without a code, and the one after it asks
  // for the code.
  await tap(/^关联/)
  await fillAccount('yanzheng')
  await tap(/^关联/)
  await tap(/^同意/)
  await tap(/^关联/)
  await tap('保存账号密码')
  await tap(/^关联/)
  await tap(/^关联/)
  await fill('验证码', '123456')
  // Two quick taps must send one request.
  await tap(/^关联/, { times: 2 })

  expect(toasts()).toEqual(['请输入用户名', '请同意 《账号授权协议》', '请同意 保存账号密码', '请输入验证码'])
  expect(dialogs()).toEqual([])
  const account = { accountNo: 'yanzheng', accountPwd: 'secret', certLastFewDigits: '123X' }
  expect(asked('accountBuild')).toEqual([account, { ...account, randCode: '123456' }])
  expect(text()).toContain('ya****ng')
})

it('changes an account without consents, and unlinks it', async () => {
  await openPage('/person/train12306')
  await tap('切换')
  expect(controls('checkbox')).toEqual([])
  await fillAccount('13912345678')
  await tap('确定')
  expect(asked('accountUpdateBuild')).toMatchObject([{ purchaseAccountId: '12316001' }])
  expect([route().name, text()]).toEqual(['Train12306', expect.stringContaining('139****5678')])

  await tap('解绑')
  await tap('确定')
  expect([toasts(), text()]).toEqual([['解绑成功'], expect.stringContaining('暂无关联账号')])
})

it('tells that the railway wants another code', async () => {
  await openPage({ name: 'Train12306Modify', query: { purchaseAccountId: 1 } })
  await fillAccount('yanzheng')
  // The first request carries no code. That the railway wants one is no error, so no dialog opens.
  await tap('确定')
  expect(dialogs()).toEqual([])
  host.trouble('accountUpdateBuild', { code: 'YEE_ERROR_108', text: '验证码已过期' })
  await fill('验证码', '123456')
  await tap('确定')
  expect(dialogs()).toEqual(['验证码已过期'])
})

it('keeps the keyboard from capitalising the name', async () => {
  await openPage({ name: 'Train12306Modify' })
  // The attribute sits on the form, from which its text fields inherit it.
  expect(document.querySelector('input')!.form?.getAttribute('autocapitalize')).toBe('off')
})
