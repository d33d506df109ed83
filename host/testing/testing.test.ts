/*
 * Tests the test helpers themselves, on real pages and on small widgets: navigation and reload,
 * what a user can reach, dialogs, field binding, requests without an answer and stray errors.
 */
import { expect, it } from 'vitest'
import { h } from 'vue'
import { usePsgStore } from '@/core'
import { serviceApi } from '@/core/request/serviceApi'
import { Dialog, Field, Toast } from '@/lib'
import * as app from '.'

it('walks from page to page and back, and loses the stores at a reload', async () => {
  await app.openPage('/choosePsg', { user: 'liuyang' })
  await app.tap('添加常客')
  expect(app.route().name).toBe('ChoosePsgAdd')
  await app.tap('张伟')
  expect(app.isOn('张伟')).toBe(true)
  await app.goBack()
  expect(app.route().name).toBe('ChoosePsg')

  usePsgStore().selectPsg = [app.aGuest('高远')]
  await app.reload()
  expect(usePsgStore().selectPsg).not.toContainEqual(app.aGuest('高远'))
  // The session history outlives the reload, so the way back still leads out of the app.
  await app.goBack()
  expect(app.route().path).toBe(app.outside)
})

it('reaches nothing behind a dialog, and remembers what was said', async () => {
  const ask = () => Dialog.confirm('删除？').then(() => Toast('已删除'))
  await app.openWidget({ render: () => h('button', { onClick: ask }, '移除') })
  await app.tap('移除')
  expect(app.dialog()).toBe('删除？')
  // The button exists but lies behind the dialog, so the search fails and its message lists the
  // dialog's controls instead.
  await expect(app.tap('移除')).rejects.toThrow('取消 | 确定')
  await app.tap('确定')
  await app.wait(5000)
  expect([app.dialog(), app.dialogs(), app.toasts()]).toEqual([undefined, ['删除？'], ['已删除']])

  // The refused text is part of the question "删除？", so the dialog is cancelled and `passes` turns
  // the `FlowEnded` into false.
  app.answerDialogs('删除')
  expect(await app.passes(ask())).toBe(false)
})

it('binds a widget as v-model does', async () => {
  const field = await app.openWidget(Field, { title: '姓名', modelValue: '' })
  await app.fill('姓名', '高远')
  expect([app.valueOf('姓名'), field.emitted('update:modelValue')]).toEqual(['高远', [['高远']]])
})

// Runs twice because the first run ends with a request still out; the second shows that its
// loading mask is gone.
it.each([1, 2])('leaves no unanswered call to the next test (%i)', async () => {
  app.startApp().trouble('queryPar', { silent: true })
  expect(app.isLoading()).toBe(false)
  void serviceApi.queryPar({ requestObject: { name: '张' } })
  await app.settle()
  expect([app.asked('queryPar'), app.isLoading()]).toEqual([[{ name: '张' }], true])
})

// Passes only if the click handler's error fails the test, though no line in the body awaits or
// expects that error.
it.fails('fails a test in which an error reaches the top', async () => {
  await app.openWidget({ render: () => h('button', { onClick: () => JSON.parse('') }, '保存') })
  await app.tap('保存')
})
