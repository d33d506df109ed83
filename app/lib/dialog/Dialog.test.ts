/*
 * Checks what the dialogs show and how their promises settle. Dialogs are mounted on the body and
 * not inside a wrapper, so the helpers look them up in the document at each call. A promise
 * resolves with an answer or rejects with `FlowEnded`, and the tests act on buttons and keys first
 * and await the outcome afterwards.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { FlowEnded } from '../flowEnded'
import { Dialog } from '.'

const find = (selector: string) => document.querySelector<HTMLElement>(selector)
const buttons = () => [...document.querySelectorAll<HTMLElement>('.dialog-btn-text')]
const texts = () => ['.dialog-title', '.dialog-message'].map((part) => find(part)?.innerHTML)
/**
 * A constructed event doesn't bubble by default, so it is sent straight to the dialog's root.
 */
const press = (key: string) => find('.velmora-dialog')!.dispatchEvent(new KeyboardEvent('keydown', { key }))

afterEach(() => document.body.replaceChildren())

describe('alert', () => {
  // The title is plain text and comes out escaped, while the message keeps its `<br>` as markup.
  it.each([
    ['必须输入拒绝原因<br>请重试', '提示', '必须输入拒绝原因<br>请重试', '确认'],
    [
      { title: '<b>下单失败</b>', message: '余额不足', confirmText: '知道了' },
      '&lt;b&gt;下单失败&lt;/b&gt;',
      '余额不足',
      '知道了',
    ],
    [new Error('数据请求失败'), '提示', '数据请求失败', '确认'],
    [undefined, '提示', '', '确认'],
  ])('shows %s', (message, title, body, button) => {
    void Dialog.alert(message)
    expect(texts()).toEqual([title, body])
    expect(buttons().map((one) => one.textContent!.trim())).toEqual([button])
  })

  // A bare newline gives one class, `<br>` in its three spellings the other, and a message with
  // both gets neither.
  it.each([
    ['余额不足\n请充值', ['dialog-message-text']],
    ['余额不足<br>\n请充值', []],
    ['须知<br>一<br/>二<BR>三', ['dialog-message-lines']],
  ])('sets %j by its kind', (message, kinds) => {
    void Dialog.alert(message)
    expect([...find('.dialog-message')!.classList]).toEqual(['dialog-message', ...kinds])
  })

  it('resolves with the button and not before, and leaves nothing', async () => {
    const closed = vi.fn()
    void Dialog.alert('已提交').then(closed)
    // Neither the mask nor Escape settles an alert. A promise settles once, so the call after the
    // button also proves that Escape hadn't rejected it.
    find('.velmora-dialog-mask')!.click()
    press('Escape')
    await Promise.resolve()
    expect(closed).not.toHaveBeenCalled()

    buttons()[0]!.click()
    await vi.waitFor(() => expect(closed).toHaveBeenCalled())
    await vi.waitFor(() => expect(find('.velmora-dialog')).toBeNull())
  })
})

// The last two columns are the outcomes of `confirm` and `choose`. They differ at the left button,
// which ends the flow for `confirm` but is a plain false for `choose`.
it.each([
  ['the right button', () => buttons()[1]!.click(), undefined, true],
  ['the left button', () => buttons()[0]!.click(), 'ended', false],
  ['Escape', () => press('Escape'), 'ended', 'ended'],
  ['a navigation', Dialog.closeAll, 'ended', 'ended'],
])('a question settles with %s', async (_, act, confirmed, chosen) => {
  const outcomes = []
  for (const ask of [Dialog.confirm, Dialog.choose]) {
    const answered = ask({ message: '余票紧张', confirmText: '立即抢票', cancelText: '我再看看' })
    expect(buttons().map((one) => one.textContent!.trim())).toEqual(['我再看看', '立即抢票'])
    act()
    outcomes.push(await answered.catch((reason) => reason instanceof FlowEnded && 'ended'))
    // Takes the answered dialog away, so that `buttons` finds just the two of the next question.
    Dialog.closeAll()
  }
  expect(outcomes).toEqual([confirmed, chosen])
})

it('prompt resolves with the typed text', async () => {
  const reason = Dialog.prompt({ title: '取消原因', type: 'textarea' })
  const field = find('textarea') as HTMLTextAreaElement
  // No `maxlength` was given, so this is the default.
  expect(field.maxLength).toBe(50)
  field.value = '行程变更'
  // Setting the value from a script fires no event, so the dialog has to be told.
  field.dispatchEvent(new Event('input'))
  buttons()[1]!.click()
  expect(await reason).toBe('行程变更')
})

it('a dialog takes the focus and gives it back', async () => {
  document.body.innerHTML = '<button id="save"></button>'
  find('#save')!.focus()
  const closed = Dialog.alert('已保存')
  await vi.waitFor(() => expect(document.activeElement).toBe(buttons()[0]))
  buttons()[0]!.click()
  // The focus is back by the time the promise resolves, so what runs after the alert can rely on
  // it.
  await closed
  expect(document.activeElement).toBe(find('#save'))
})
