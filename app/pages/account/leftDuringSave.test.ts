/*
 * Saves are slowed to five seconds and their page is left before the answer comes; the late result
 * must still arrive. The first test runs one fixed sequence over a table of operations: open, slow
 * down, send, go back, wait, with `holds` reading the user record before and after. The second
 * follows two list records through an edit form and looks at the list itself.
 */
import { expect, it } from 'vitest'
import * as app from '@host/testing'
import { useLoginStore } from '@/core'
import type { UserVO } from '@/core/records/user'
import type { OperationName } from '@/core/request/operations'

const { fill, tap } = app

interface Save {
  operation: OperationName
  path: string
  send: () => Promise<unknown>
  told: string
  /** What the user record holds afterwards. */
  holds: (user: UserVO) => unknown
}

const editor = '/person/editAppPerInfo'

it.each<Save>([
  {
    operation: 'updateParForH5',
    path: editor,
    send: () => fill('工号', 'B9').then(() => tap('确认保存')),
    told: '保存成功',
    // The `length` makes the row also demand that the host was told of the new user record: with
    // no `updateLoginUser` it is 0, which is falsy.
    holds: ({ parInfo }) => parInfo?.employeeNo === 'B9' && app.told('updateLoginUser').length,
  },
  {
    operation: 'uploadAvatar',
    path: editor,
    async send() {
      await tap('头像')
      await app.pickPictures('me.jpg')
      await tap('确认上传')
    },
    told: '头像已上传',
    holds: ({ parInfo }) => parInfo?.faviconPath,
  },
  {
    operation: 'unBindMobile',
    path: editor,
    async send() {
      await tap('已绑定')
      await tap('发送验证码')
      await fill('验证码第1位', '123456')
      await tap('解除绑定')
    },
    told: '手机号解绑成功！',
    holds: ({ isBindLoginMobile }) => isBindLoginMobile === '0',
  },
  {
    operation: 'changePayPwd',
    path: '/person/tradersPwd',
    async send() {
      await tap('开启交易密码')
      // The password is asked for twice, so both rounds enter the same digits.
      for (const field of ['请设置', '请再次确认']) {
        await fill(field, '135790')
        await tap('确定')
      }
    },
    told: '保存成功',
    holds: ({ isPayPwd }) => isPayPwd === '1',
  },
  {
    operation: 'privacyStatus',
    path: '/person/info/exemption',
    send: () => tap('撤销同意').then(() => tap('确定')),
    told: '保存成功',
    // Withdrawing consent ends the login, so success here means an emptied user record and the
    // login page.
    holds: ({ userId }) => !userId && app.route().name === 'Login',
  },
  {
    operation: 'feishuUnbind',
    path: '/person/feishu',
    send: () => tap('撤销同意以上内容'),
    told: '撤销成功',
    holds: ({ userId }) => !userId && app.route().name === 'Login',
  },
])('keeps and tells what $operation has done after its page was left', async (save) => {
  await app.openPage(save.path, { from: '/flyRemind' })
  app.host.trouble(save.operation, { slow: 5000 })
  await save.send()
  await app.goBack()
  // Must be falsy first, or a value that was there from the start would pass for a saved one.
  expect(save.holds(useLoginStore().userVO)).toBeFalsy()
  await app.wait(6000)
  expect(save.holds(useLoginStore().userVO)).toBeTruthy()
  expect([app.toasts().at(-1), app.dialog(), app.told('nativeMethod')]).toEqual([save.told, undefined, []])
})

it.each<[list: string, record: string, field: string, entry: string, OperationName]>([
  ['/person/info/address', '编辑', '姓名', '李娜', 'updateAdr'],
  ['/person/info/cardPage?pageName=证件信息', '护照', '证件号码', 'E90807060', 'updateCert'],
])('%s shows what was saved after the way back to it', async (list, record, field, entry, operation) => {
  await app.openPage(list)
  await tap(record)
  await fill(field, entry)
  app.host.trouble(operation, { slow: 5000 })
  await tap('保 存')
  await app.goBack()
  // Taken while the save is still under way; the wait leaves two seconds after the answer for the
  // list to change.
  const before = app.text()
  await app.wait(7000)
  expect([app.toasts(), app.text() === before]).toEqual([['保存成功'], false])
})
