/*
 * Covers reporting a problem, the list and the detail with its replies, against a simulated
 * server. The tests fill the form by its labels and then compare the request sent, the dialogs
 * shown and the lines that `problemLines` builds.
 */
import {
  answerDialogs,
  asked,
  dialogs,
  fill,
  openPage,
  route,
  startApp,
  tap,
  text,
  texts,
} from '@host/testing'
import { expect, it } from 'vitest'

it('sends a problem with its type as a number, and lists it first', async () => {
  await openPage('/person/advice')
  await tap('新 建')
  await fill('问题标题', '无法支付')
  await fill('问题描述', '点击支付没有反应')
  // Two taps, yet a single `saveProblem`.
  await tap('新 建', { times: 2 })

  // `type` is the position in `problemTypes`, so 业务咨询 is 0.
  expect(asked('saveProblem')).toEqual([
    {
      chnsName: null,
      employeeNo: null,
      type: 0,
      typeName: '业务咨询',
      title: '无法支付',
      content: '点击支付没有反应',
    },
  ])
  expect(texts('main > button')[0]).toContain(
    '新建问题提交人：zhangwei问题提交时间：2026-01-03问题类型：业务咨询问题标题：无法支付',
  )
})

it('asks a restricted user who he is', async () => {
  // Level '0' makes the user a restricted one, whose form also has name and staff number.
  await openPage('/person/advice/add', { from: '/person/advice', userVO: { cfgUserLevel: '0' } })
  answerDialogs()
  // Each round taps first and fills afterwards, so its dialog answers the entry of the round
  // before: 张 is refused as a name in round two, 一号 as a staff number in round four. The tap after
  // the loop finds the form complete.
  for (const [field, entry] of [
    ['姓名', '张'],
    ['姓名', '张三'],
    ['工号', '一号'],
    ['工号', '京1'],
    ['问题标题', '标题'],
    ['问题描述', '描述'],
  ]) {
    await tap('新 建')
    await fill(field, entry)
  }
  await tap('新 建')
  expect(dialogs()).toEqual([
    '姓名不能为空',
    '姓名格式错误',
    '工号不能为空',
    '只能输入非中文的字符',
    '问题标题不能为空',
    '问题描述不能为空',
  ])
  expect(text()).toContain('问题提交人/工号：张三 京1')
})

it('shows a problem with its replies, on the clock of Shanghai', async () => {
  await openPage('/person/advice')
  await tap('FK2201')
  expect(asked('queryReplyByProblemId')).toEqual(['2201'])
  expect(text()).toContain('问题状态：已处理')
  expect(texts('h2')).toEqual([
    '客服小周于2025-12-25 10:03:00回复如下',
    '客服小周于2025-12-26 14:30:00回复如下',
  ])
})

it('asks for no replies to a problem that didn’t come', async () => {
  startApp().trouble('queryProblemById', { empty: true })
  await openPage('/person/advice/detail?problemId=2201')
  await tap('确认')
  // Without the problem the replies aren't requested, and the page offers to load again.
  expect([asked('queryReplyByProblemId'), text()]).toEqual([[], expect.stringContaining('重新加载')])
})

it('leads from a detail without an id to the list', async () => {
  await openPage('/person/advice/detail')
  expect(route().name).toBe('Advice')
})
