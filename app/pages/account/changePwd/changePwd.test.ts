/*
 * Tests the password rules on their own, then the whole page with the shell's part in it.
 */
import { answerOverHttp, dialog, fill, host, openPage, tap, toasts, told } from '@host/testing'
import { expect, it } from 'vitest'
import { passwordFaults } from './passwordFaults'

const weak = '您好您设置的新密码不符合Velmora密码强度规定，新密码设置失败请重新设置密码'

// The third password equals the user name given below. An empty confirmation counts both as
// missing and as different.
it.each([
  ['tra1n9x', 'tra1n9x', [weak]],
  ['train123', 'train123', [weak]],
  ['zhang8wei', 'zhang8wei', [weak]],
  ['tra1n9xq', '', ['密码确认不能为空', '两次密码不一致']],
  ['tra1n9xq', 'tra1n9xq', []],
])('judges "%s" and "%s"', (newPwd, reNewPwd, faults) =>
  expect(passwordFaults({ oldPwd: 'old', newPwd, reNewPwd }, 'zhang8wei')).toEqual(faults),
)

async function fillForm() {
  await fill('旧密码', 'velmora')
  await fill('新密码', 'tra1n9xq')
  await fill('密码确认', 'tra1n9xq')
}

it('names all faults at once, and tells the shell only of a change that the server confirms', async () => {
  // The HarmonyOS shell sends no requests, so the pages ask the server themselves.
  await openPage('/person/changePwd', { client: 'harmony' })
  answerOverHttp()
  await tap('确认修改')
  expect(toasts()).toEqual([`旧密码不能为空新密码不能为空密码确认不能为空${weak}`])

  await fillForm()
  // An empty answer proves neither success nor failure, so the page must not report a change.
  host.trouble('changePwd', { empty: true })
  await tap('确认修改')
  expect(dialog()).toBe('未能获取操作结果，请先到登录页确认，避免重复操作')
  await tap('确认')

  await fillForm()
  host.trouble('changePwd')
  host.answers.changePwd = () => ({})
  await tap('确认修改')
  // The shell hears of the change after the user closes the success dialog, not while it is open.
  expect([dialog(), told('pushtoModifyPwd')]).toEqual(['密码修改成功', []])
  await tap('确认')
  expect(told('pushtoModifyPwd')).toHaveLength(1)
})
