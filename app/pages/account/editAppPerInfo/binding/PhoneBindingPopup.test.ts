/*
 * Tests the popup that binds or releases a mobile number, and the six code boxes inside it. The
 * popup stays mounted while it is closed and opened through `modelValue`, so the tests can see
 * what outlasts a closing, such as the send limit, and what doesn't, such as the typed code.
 */
import { asked, dialog, fill, isDisabled, openWidget, sheet, tap, toasts, valueOf, wait } from '@host/testing'
import { expect, it } from 'vitest'
import PhoneBindingPopup from './PhoneBindingPopup.vue'
import VerifyCode from './VerifyCode.vue'

const open = (phone: string, user = 'zhaomin') =>
  openWidget(PhoneBindingPopup, { modelValue: true, phone }, { user })
/**
 * The whole code goes into the first box, which spreads it over the others.
 */
const enterCode = () => fill('验证码第1位', '123456')

it('binds only the number that the code went to', async () => {
  const popup = await open('13912345678')
  await tap('发送验证码')
  await enterCode()
  // Another number after the code was sent disables the button. Typing the first number again
  // makes the same code usable.
  await fill('手机号', '13900000000')
  await tap('确认绑定')
  expect([isDisabled('确认绑定'), dialog(), asked('bindMobile')]).toEqual([true, undefined, []])

  await fill('手机号', '13912345678')
  await tap('确认绑定')
  expect(dialog()).toContain('不一致')
  await tap('确定')
  expect(asked('bindMobile')).toEqual([
    { flag: true, noLoginLocal: 'cn', userId: 505, verificationCode: '123456' },
  ])
  expect(popup.emitted('handleFinishCode')).toEqual([['1', '13912345678']])
})

it('releases and binds again with the same code, in empty boxes each time', async () => {
  const popup = await open('13800010001', 'zhangwei')
  expect(valueOf('手机号')).toBe('138****0001')
  for (const button of ['解除绑定', '确认绑定']) {
    await tap('发送验证码')
    await enterCode()
    await tap(button)
    expect(sheet()).toBeUndefined()
    await wait(60_000)
    await popup.setProps({ modelValue: true })
    expect(valueOf('验证码第6位')).toBe('')
  }
  // The first code was for a release, the second for a binding.
  expect(asked('sendModifyMsgCode').map(({ useType }) => useType)).toEqual(['2', ''])
  expect(toasts()).toEqual(['验证码已发送！', '手机号解绑成功！', '验证码已发送！', '手机号绑定成功！'])
})

it('sends two codes; the third attempt shuts the popup’s buttons for five minutes', async () => {
  const popup = await open('')
  await tap('发送验证码')
  expect(dialog()).toBe('填写的新号码不能为空')
  await tap('确认')
  await fill('手机号', '13800010005')
  await enterCode()
  // The attempts fall at 0, 60 and 120 seconds, and the third starts the five minutes. When the
  // loop ends, 60 of the 300 seconds have passed.
  for (let attempt = 0; attempt < 3; attempt++) {
    await tap('发送验证码')
    await wait(60_000)
  }
  await tap('关闭')
  await popup.setProps({ modelValue: true })
  await wait(230_000)
  // This is 290 seconds after the third attempt. A refused tap isn't counted and doesn't prolong
  // the wait, so ten more seconds open the buttons.
  await tap('发送验证码')
  expect([asked('sendModifyMsgCode').length, isDisabled('确认绑定')]).toEqual([2, true])
  expect(sheet()).toContain('您的操作过于频繁')

  await wait(10_000)
  expect(isDisabled('确认绑定')).toBe(false)
  await tap('发送验证码')
  expect([asked('sendModifyMsgCode').length, sheet()]).toEqual([3, expect.stringMatching(/\d+s/)])
})

// Digits that don't fit behind the starting box are dropped. The focus goes to the box after the
// last digit, or stays in the sixth.
it.each([
  [0, '12a34-56789', '1,2,3,4,5,6', 5],
  [5, '99', ',,,,,9', 5],
  [1, '78', ',7,8,,,', 3],
])('pastes into box %i the digits of %s', async (box, pasted, digits, focused) => {
  const boxes = (await openWidget(VerifyCode)).findAll('input')
  await boxes[box].trigger('paste', { clipboardData: { getData: () => pasted } })
  await wait(1)
  expect(boxes.map(({ element }) => element.value).join()).toBe(digits)
  expect(document.activeElement).toBe(boxes[focused].element)
})

it('takes no letter, and steps back from an empty box', async () => {
  const boxes = (await openWidget(VerifyCode)).findAll('input')
  await boxes[1].setValue('a')
  expect(boxes[1].element.value).toBe('')
  await boxes[1].trigger('keydown', { key: 'Backspace' })
  await wait(1)
  expect(document.activeElement).toBe(boxes[0].element)
})
