import { describe, expect, it } from 'vitest'
import { findJourney } from '@host/server/world/order/journeys'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import { firstPayPwd, payPasswords } from '@host/server/world/order/submissions'
import * as app from '@host/testing'
import { paramsOf, useLoginStore, useOrderStore, withParams } from '@/core'
import type { CorpPref } from '@/core/records/user'
import type { OrderSubmission } from '@/services/journey'
import { policyAmountOf } from '@/services/rules/order/submission'

const journeyNo = toSubmit.withPassword
const address = (isNeedPayOrder = false) =>
  withParams('OrderSubmit', { submitParams: { orderId: journeyNo, isNeedPayOrder } })

/** Unless the test says otherwise, the company requires nothing and the journey asks for no password. */
function start(fields: object = {}, pref: CorpPref = {}) {
  const { world } = app.startApp()
  Object.assign(useLoginStore().userVO.corpPrefConfig!, { isFillJourneyPurpose: '0' }, pref)
  return Object.assign(findJourney(world, journeyNo), { isPayPwd: '0' }, fields)
}

async function open(fields?: object, pref?: CorpPref) {
  const journey = start(fields, pref)
  await app.openPage(address())
  return journey
}

/** Through the ticket question. */
async function submit() {
  app.answerDialogs()
  await app.tap('确定')
}

const sent = () => app.asked<OrderSubmission>('submitOrder')

it('sends nothing at a tap on the greyed button, while the form loads', async () => {
  start()
  app.host.trouble('queryTravelTarget', { slow: 8000 })
  await app.openPage(address())
  await submit()
  expect([app.dialogs(), sent()]).toEqual([[], []])
  await app.wait(8000)
  await app.tap('确定')
  expect(sent()).toHaveLength(1)
})

async function choose(field: string, ...choices: string[]) {
  await app.tap(field)
  for (const choice of choices) await app.tap(choice)
  await app.tap(field === '出差目的' ? '确认' : '确定')
}

it('sends what was entered, once, after the ticket question', async () => {
  await open({ costCenterInfo: '研发;平台;组' })
  expect(app.text()).toContain('研发平台;组')
  await choose('出差目的', '手工填写')
  await app.fill('目的说明', '展会')
  await choose('出差目的', '项目实施')
  await choose('出差目的', '手工填写')
  await choose('同行部门', '财务部', '研发中心')
  await app.fill('出差原因', '验收')

  await app.tap('确定')
  await app.tap('取消')
  expect(sent()).toEqual([])
  await app.tap('确定', { times: 2 })
  await app.tap('确定')

  const custom = (customNameChn: string, inputValueChn?: string) => ({
    journeyNo,
    customNameChn,
    inputValueChn,
  })
  expect(sent()).toEqual([
    {
      journeyNo,
      travelPurpose: '展会',
      description: '验收',
      customFieldVals: [
        custom('费用类别'),
        custom('客户承担'),
        custom('同行部门', '财务部,研发中心'),
        custom('项目编号'),
        custom('预算科目'),
      ],
    },
  ])
  expect([app.toasts(), app.route().name]).toEqual([['提交订单成功'], 'OrderDetail-s'])
  await app.goBack()
  expect(app.route().path).toBe(app.outside)
})

it.each<[CorpPref, string]>([
  [{ isFillJourneyPurpose: '1', isFillJourneyDesc: '1' }, '您还没有填写出差目的!'],
  [{ isFillJourneyDesc: '1' }, '您还没有填写出差原因!'],
  [{ customFields: [{ nameChn: '科目', type: '1', canuse: '1', mustfill: '1' }] }, '您的订单信息不完整'],
])('stops at what the company requires: %j', async (pref, message) => {
  await open({}, pref)
  await submit()
  expect([app.toasts(), sent()]).toEqual([[message], []])
})

it('shows and ticks the choice that an earlier journey left in the record', async () => {
  const field = { nameChn: '科目', type: '1', valueChn: '甲,乙', canuse: '1', customFieldInfo: '乙' }
  await open({}, { customFields: [field] })
  expect(app.valueOf('科目')).toBe('乙')
  await app.tap('科目')
  expect([app.isOn('甲'), app.isOn('乙')]).toEqual([false, true])
})

it('says so when the company has no purposes', async () => {
  start({}, { canFillOtherJourneyPurpose: '0' })
  app.host.answers.queryTravelTarget = () => null
  await app.openPage(address())
  await app.tap('出差目的')
  expect(app.toasts()).toEqual(['您的公司暂时没有设置出差目的!'])
})

it('sends the notice to the chosen person, or to a typed mobile number', async () => {
  await open({ bookerTel: '13900000002' })
  await app.tap('发送已订妥通知短信')
  await app.tap('预订人')
  expect([app.valueOf('手机号'), app.isOn('联系人')]).toEqual(['139******02', false])
  await app.tap('预订人')
  await submit()
  await app.fill('手机号', '1390')
  await submit()
  expect(app.toasts()).toEqual(['请您填写通知手机号', '手机号码格式有误!'])
  await app.fill('手机号', ' 13700000003 ')
  await submit()
  expect(sent()).toMatchObject([{ isSendSms4BookedJourney: '1', sendSmsMobile4BookedJourney: '13700000003' }])
})

describe('pictures', () => {
  it('are numbered by their place, however long each takes and whichever was deleted', async () => {
    const journey = await open()
    const slow = { slow: 8000, width: 4000, height: 3000 }
    await app.pickPictures(app.aPicture('删.png', slow), app.aPicture('慢.jpeg', slow), '快.PNG')
    await app.pickPictures('快.PNG')
    await app.tap('删除附件1')
    await submit()
    expect(sent()).toEqual([])
    await app.wait(8000)
    await app.settle()

    const [{ attachFile, attachFile1, attachFile2 }] = sent()
    expect([attachFile, attachFile1, attachFile2]).toMatchObject([
      { applyType: '0', fileName: '附件1.jpg', name: '慢.jpeg' },
      { fileName: '附件2.PNG', name: '快.PNG' },
      undefined,
    ])
    expect(app.pictureIn(app.host.uploaded(String(journey.icsAttachment)))).toBe('慢.jpeg 4000x3000 at 0.40')
  })

  it('keep an order from going out behind a user who has left while they were converted', async () => {
    await open()
    await app.pickPictures(app.aPicture('慢.png', { slow: 8000 }))
    await submit()
    await app.goBack()
    await app.wait(8000)
    expect([app.dialogs(), sent()]).toEqual([[], []])
  })

  it('are refused as a whole beyond five, and one that fails leaves the list before anything is sent', async () => {
    await open()
    app.answerDialogs()
    await app.pickPictures('1.png', '2.png', app.aPicture('3.png', { broken: true, slow: 6000 }))
    await app.pickPictures('1.png', '4.png', '5.png')
    await submit()
    await app.wait(6000)
    expect([app.dialogs(), sent()]).toEqual([['最多只能添加5张图片！', '格式转换错误'], []])
    expect(app.controls().filter((name) => name.startsWith('删除'))).toHaveLength(2)
  })
})

describe('the transaction password', () => {
  it.each([
    ['2', '根据您公司偏好及个人设置,您需要输入交易密码。但您的交易密码尚末设置。'],
    ['3', '交易账号已被锁定'],
  ])('stops a user whose state is %s', async (isPayPwd, message) => {
    await open({ isPayPwd })
    await submit()
    expect([app.toasts(), sent()]).toEqual([[message], []])
  })

  it('may be tried again after a wrong one', async () => {
    const journey = await open({ isPayPwd: '1' })
    payPasswords(app.host.world).set(app.host.session.user!.userId, '135790')
    await submit()
    await app.enterPayPwd(firstPayPwd)
    expect([app.dialogs().at(-1), journey.jourState]).toEqual(['交易密码错误', '1'])
    await submit()
    await app.enterPayPwd('135790')
    expect(journey.jourState).toBe('5')
  })

  it('reaches the pay page in memory, and no ticket question comes before', async () => {
    start({ isPayPwd: '1', costCenterInfo: '研发;平台' })
    await app.openPage(address(true))
    await app.tap('确定')
    await app.enterPayPwd(firstPayPwd)
    expect([app.route().name, paramsOf(app.route())]).toEqual([
      'OrderPay',
      {
        journeyNo,
        journeyCache: { journeyNo, travelPurpose: '', description: '', costCenterInfo: '研发;平台' },
      },
    ])
    expect(useOrderStore().orderPayInfo).toEqual({ journeyNo: String(journeyNo), payPwd: firstPayPwd })
  })
})

it('takes up the entries of an earlier attempt to pay', async () => {
  start({ payconfirm: '1' })
  app.host.answers.alipayCacheQuery = () => ({
    travelPurpose: '展会',
    description: null,
    costCenterInfo: '甲;乙',
  })
  await app.openPage(address())
  expect([app.valueOf('出差目的'), app.valueOf('出差原因')]).toEqual(['展会', ''])
  expect(app.text()).toContain('甲乙')
})

it('can not be sent without its journey, which it offers to load again', async () => {
  start()
  app.answerDialogs()
  app.host.trouble('queryJourDetailWithApvHisByNo', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await app.openPage(address())
  expect(app.controls()).not.toContain('确定')
  app.host.trouble('queryJourDetailWithApvHisByNo')
  await app.tap('重新加载')
  expect(app.controls()).toContain('确定')
})

it.each([
  [{ airItemVOList: [{ contrPolicy: '1' }] }, 320],
  [{ hotelItemVOList: [{ isDenyTravelPolicy: '0' }] }, 320],
  [{ trainItemVOList: [{ contrPolicy: '0' }, { contrPolicy: '1' }], carItemVOList: [] }, undefined],
])('takes the policy amount from the first items: %j', (items, amount) => {
  expect(policyAmountOf({ ...items, amountPolicyPrice: 320 })).toBe(amount)
})
