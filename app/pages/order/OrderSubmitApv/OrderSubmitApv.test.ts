import { describe, expect, it } from 'vitest'
import { findJourney } from '@host/server/world/order/journeys'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import * as app from '@host/testing'
import { paramsOf, useLoginStore, withParams } from '@/core'
import { candidatesByLevel } from '@/services/rules/order/approvers'

const journeyNo = toSubmit.twoLevels
const urgent = { titleText: '紧急送审' }
const pref = () => useLoginStore().userVO.corpPrefConfig!

function start(fields: object = {}) {
  const { world } = app.startApp()
  app.answerDialogs()
  pref().isFillJourneyPurpose = '0'
  return Object.assign(findJourney(world, journeyNo), fields)
}

function open(params: object = {}) {
  const apvParams = { orderId: journeyNo, titleText: '送审', isHasAirItem: true, jourState: '1', ...params }
  return app.openPage(withParams('OrderSubmitApv', { apvParams }))
}

async function pick(row: string, choice: string) {
  await app.tap(row)
  await app.tap(choice)
  await app.tap('确认')
}

const sent = () => app.asked('approvalSubmit')

it('sends the journey to one approver of each level', async () => {
  start()
  await open()
  await pick('审批人1', '赵敏')
  await pick('出差目的', '手工填写')
  await app.fill('目的说明', '展会')
  await pick('出差目的', '会议培训')
  await pick('出差目的', '手工填写')
  expect(app.valueOf('目的说明')).toBe('')
  await app.fill('目的说明', '年会')
  await app.fill('项目编号', 'P-7')
  await app.tap('确定送审')

  const values = { 费用类别: '', 客户承担: '', 同行部门: '', 项目编号: 'P-7' }
  expect(sent()).toEqual([
    {
      journeyNo,
      selectedApvers: '10005,10006',
      approvalUrgency: '0',
      travelPurpose: '年会',
      travelPurposeEn: '年会',
      description: '',
      customFieldVals: Object.entries(values).map(([customNameChn, inputValueChn]) => ({
        journeyNo,
        customNameChn,
        inputValueChn,
      })),
      jourState: '1',
      isSendSms4BookedJourney: '0',
      submitDirectly: '1',
      jourHighestApvLevel: '2',
    },
  ])
  expect([app.toasts(), paramsOf(app.route())]).toEqual([[], { id: journeyNo, isInter: 'd' }])
  await app.goBack()
  expect(app.route().path).toBe(app.outside)
})

it.each([
  ['2', '1', false, ['乙丙', '甲']],
  ['2', '0', false, ['乙丙']],
  ['2', '0', true, ['乙丙', '甲']],
  ['1', '1', true, ['乙丙']],
  [undefined, '1', false, ['乙丙']],
])(
  'offers by highest level %s, mode %s, urgent %s',
  (jourHighestApvLevel, chooseApverMode, isUrgent, names) => {
    const apverVOList = ['甲2', '乙1', '丁0', '丙01'].map((one) => ({
      apverName: one[0],
      apverLevel: one.slice(1),
    }))
    const levels = candidatesByLevel({ chooseApverMode, apverVOList }, { jourHighestApvLevel }, isUrgent)
    expect(levels.map((level) => level.map(({ apverName }) => apverName).join(''))).toEqual(names)
  },
)

it.each([
  { params: {}, paysOnline: false, isOn: true, asks: true, submitDirectly: '1' },
  { params: {}, paysOnline: false, isOn: false, asks: false, submitDirectly: '0' },
  { params: {}, paysOnline: true, isOn: true, asks: false, submitDirectly: '1' },
  { params: { isHasAirItem: false }, paysOnline: false, isOn: true, asks: false, submitDirectly: '1' },
  { params: urgent, paysOnline: true, isOn: true, asks: true, submitDirectly: '0' },
])('asks about the tickets when nothing else will: %j', async ({ params, paysOnline, isOn, ...expected }) => {
  start()
  if (!paysOnline) app.host.answers.queryOnlinePayment = () => null
  await open(params)
  if (!isOn) await app.tap('审批通过后自动提交订单')
  await app.tap('确定送审')
  expect({ asks: app.dialogs().length > 0, submitDirectly: sent()[0].submitDirectly }).toEqual(expected)
})

it('hands an urgent approval over to the payment, which brings it to the approvers', async () => {
  const journey = start({ airItemPayStatus: '0', bookType: '2' })
  await open({ ...urgent, isUrgencyCanPay: true })
  await app.tap('确认并支付')
  expect([app.dialogs(), sent()]).toEqual([[], []])
  expect(paramsOf(app.route())).toMatchObject({
    journeyCache: { selectedApvers: '10003,10006', approvalUrgency: '1', submitDirectly: '0' },
  })
  await app.tap('公司账号代扣')
  await app.tap('确认并支付')
  expect(journey).toMatchObject({ jourState: '2', airItemPayStatus: '1', approvalUrgency: '1' })
})

it.each([
  ['the shell opens another flow', () => app.enterFlow('ORDER')],
  ['the user goes home', () => app.goTo('/home')],
])('forgets the approver that was chosen when %s from the payment', async (_, leave) => {
  start({ airItemPayStatus: '0', bookType: '2' })
  await open({ ...urgent, isUrgencyCanPay: true })
  const { fullPath } = app.route()
  await pick('审批人1', '赵敏')
  await app.tap('确认并支付')
  await leave()
  await app.goTo(fullPath)
  expect(app.text()).not.toContain('赵敏')
})

it('tells of a rule without approvers, and sends nothing', async () => {
  start({ apvruleId: 403 })
  await open()
  await app.tap('确定送审')
  expect([app.dialogs(), app.toasts(), sent()]).toEqual([
    ['审批规则不完整，请联系管理员完善审批规则！'],
    ['缺少审批人信息!'],
    [],
  ])
})

it('asks for required fields also when the preferences fail to load', async () => {
  start()
  pref().customFields![3].mustfill = '1'
  app.host.trouble('queryParPrefVOByParId', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await open()
  await app.tap('确定送审')
  expect([app.toasts(), sent()]).toEqual([['您的送审信息不完整'], []])
  expect(app.controls()).toContain('重新加载')
})

it.each(['queryApvRuleWithApverById', 'approvalSubmit'] as const)(
  'leaves a user alone who has gone while %s was asked',
  async (operation) => {
    start({ jourHighestApvLevel: undefined })
    app.host.trouble(operation, { slow: 20_000 })
    await open()
    if (operation === 'approvalSubmit') await app.tap('确定送审')
    const told = app.dialogs().length
    await app.goTo(app.outside)
    await app.wait(30_000)
    expect([app.asked(operation).length, app.route().path, app.dialogs().length]).toEqual([
      1,
      app.outside,
      told,
    ])
  },
)

it('alerts a password that was never set', async () => {
  start({ isPayPwd: '2' })
  await open()
  await app.tap('确定送审')
  expect([app.dialogs(), sent()]).toEqual([[expect.stringContaining('交易密码尚末设置')], []])
})

describe('the record of an earlier attempt to pay', () => {
  const record = { travelPurpose: '展会', costCenterInfo: '南海项目', selectedApvers: '10005,10006' }

  it.each([
    { cache: record, paid: '1', approvers: '10005,10006', isTaken: true, isLocked: true },
    { cache: record, paid: '0', approvers: '10005,10006', isTaken: true, isLocked: false },
    {
      cache: { ...record, travelPurpose: '' },
      paid: '1',
      approvers: '10005,10006',
      isTaken: true,
      isLocked: false,
    },
    {
      cache: { ...record, selectedApvers: '10005' },
      paid: '1',
      approvers: '10003,10006',
      isTaken: false,
      isLocked: false,
    },
    {
      cache: { ...record, selectedApvers: '10005,9' },
      paid: '1',
      approvers: '10003,10006',
      isTaken: false,
      isLocked: false,
    },
  ])('is taken where it fits: %j', async ({ cache, paid, approvers, isTaken, isLocked }) => {
    start({ payconfirm: '1', airItemPayStatus: paid })
    pref().isFillJourneyPurpose = '1'
    app.host.answers.alipayCacheQuery = () => cache
    await open()
    expect(app.text().includes('南海项目')).toBe(isTaken)
    if (isLocked) expect(app.text()).toMatch(/出差目的\s*展会/)
    else expect(app.valueOf('出差目的')).toBe(cache.travelPurpose)
    expect(app.controls().some((name) => name.startsWith('审批人1'))).toBe(!isLocked)
    if (!cache.travelPurpose) await pick('出差目的', '客户拜访')
    await app.tap('确定送审')
    expect(sent()).toMatchObject([{ selectedApvers: approvers }])
  })

  it('does not overwrite what the user has changed when another load is repeated', async () => {
    start({ payconfirm: '1' })
    app.host.answers.alipayCacheQuery = () => record
    app.host.trouble('queryParPrefVOByParId', { code: 'BIZ_BUSY', text: '系统繁忙' })
    await open()
    await pick('审批人1', '陈静')
    await app.fill('出差原因', '布展')
    app.host.trouble('queryParPrefVOByParId')
    await app.tap('重新加载')
    expect(app.text()).toContain('南海项目')
    await app.tap('确定送审')
    expect(sent()).toMatchObject([{ selectedApvers: '10003,10006', description: '布展' }])
  })
})
