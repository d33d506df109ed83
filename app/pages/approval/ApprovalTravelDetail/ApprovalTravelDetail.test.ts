import { beforeEach, expect, it } from 'vitest'
import * as app from '@host/testing'

const open = (slipId: number, status = '0') =>
  app.openPage({ name: 'ApprovalTravelDetail', query: { slipId, status } })

beforeEach(() => void app.startApp({ user: 'chenjing' }))

it('shows plans and history, without buttons from a tab of decided orders', async () => {
  await open(70_201, '2')
  expect(app.text()).toMatch(
    /出差计划1.*北京\s至\s上海.*出差计划2.*酒店.*上海\s*支付方式\s*预付.*一级审批人.*已通过.*同意/,
  )
  expect(app.controls()).not.toContain('通过')
})

it('hands on to the approver that was picked, leaves out an empty reason, and goes back', async () => {
  await open(70_207)
  await app.decideAsApprover('通过')
  await app.tap('确认')
  expect(app.asked('travelApvPass')).toEqual([{ curApvParId: 10_003, slipId: 70_207, nextApvParId: 10_027 }])
  expect(app.dialog()).toBe('您已通过 张伟 的出差单审批')
  await app.tap('确认')
  expect(app.route().name).not.toBe('ApprovalTravelDetail')
})

it('says so when there is no next approver, and can still reject', async () => {
  app.host.answers.queryApvRuleRefund = () => []
  await open(70_207)
  await app.decideAsApprover('通过')
  expect(app.dialog()).toContain('没有可选的下一级审批人')
  await app.tap('确认')
  await app.decideAsApprover('拒绝')
  expect(app.asked('travelApvPass')).toEqual([])
  expect(app.dialog()).toBe('您已拒绝 张伟 的出差单审批')
})

it('offers no decision until all has loaded', async () => {
  app.host.trouble('travelApvHistory', { code: 'BIZ_BUSY' })
  await open(70_206)
  expect(app.controls()).not.toContain('通过')
  app.host.trouble('travelApvHistory')
  await app.tap('重新加载')
  await app.decideAsApprover('通过')
  expect(app.asked('travelApvPass')).toEqual([{ curApvParId: 10_003, slipId: 70_206 }])
})
