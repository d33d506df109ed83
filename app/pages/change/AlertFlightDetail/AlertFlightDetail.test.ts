/*
 * Drives the change page as its user would, against a simulated host whose answers can be
 * replaced, delayed or made to fail, and checks both what is shown and which requests went out. A
 * case usually starts the app, adjusts a sample ticket or an answer, and only then opens the form,
 * so that the page is built from the adjusted data. The sample decides the road: most applications
 * end in submitChgApply, those for the airline's own site in submitB2GChgApply. Long waits let
 * slow answers arrive while the user is elsewhere. Two cases call the entry and insurance
 * functions directly.
 */
import { describe, expect, it, vi } from 'vitest'
import { useApvOrderStore, useRefundStore } from '@/core'
import type { ChangeApplication } from '@/services/bctkt'
import { applicationEntries } from '@/services/rules/change/entries'
import { changeSamples } from '@host/server/world/samples/changeSamples'
import { salesSite } from '@host/server/world/refund/flightChanges'
import { samples } from '@host/server/world/samples/ticketSamples'
import {
  aFare,
  aFlight,
  aLaterFare,
  aPicture,
  answerDialogs,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  goBack,
  goForward,
  goTo,
  handOverSample,
  host,
  isDisabled,
  openChangeForm,
  outside,
  pickPictures,
  pictureIn,
  pressKey,
  route,
  sampleTicket,
  sheet,
  startApp,
  tap,
  text,
  texts,
  toasts,
  valueOf,
  wait,
} from '@host/testing'
import { setupInsurance } from './segments'

const busy = { code: 'BIZ_BUSY', text: '系统繁忙' }
/**
 * A function, so that each check reads the requests recorded up to that moment.
 */
const sent = () => asked<ChangeApplication>('submitChgApply')

/**
 * A reason is filled in because checkApplication stops without one; `times` stands for repeated
 * presses of the button.
 */
async function apply(times = 1) {
  await fill('改签原因', '会议改期')
  await tap('改签', { times })
}

describe('the application', () => {
  it('goes out once, with the pictures that are shown, and the way back leads to where the road began', async () => {
    startApp()
    await openChangeForm(samples.automatic, {}, aLaterFare({ codeShareAirline: 'FM', codeShareFltNo: '9' }))
    // The second picture is slow, so the application has to wait for its encoding before it can go
    // out.
    await pickPictures('a.png', aPicture('b.jpeg', { slow: 3000 }))
    await tap(/删除/)
    await apply(2)

    const { id, bcSegmentVOList } = sampleTicket(samples.automatic)
    // toMatchObject allows extra fields but not extra array items, so this also proves that two
    // presses made one request. The id sent for the old segment is its idForIos.
    expect(sent()).toMatchObject([
      {
        tktID: id,
        phoneNo: '',
        oldSegments: [{ tktId: id, id: bcSegmentVOList[0].idForIos, sequenceNo: 1 }],
        applyChgSegments: [{ marketFltNo: '5101', flyTime: '0:2', transFee: '20', carrierAirLine: 'FM' }],
      },
    ])
    // One remaining name shows that the deleted picture was left out and the slow one was not
    // lost.
    expect(
      sent()[0].attachList?.map((one) => 'attachContent' in one && pictureIn(one.attachContent)),
    ).toEqual(['b.jpeg 800x600 at 0.40'])
    expect(text()).toContain('申请改签中')
    // Earlier calls are forgotten here, so that the count below covers the two presses of the back
    // button alone.
    vi.mocked(history.go).mockClear()
    await tap('返回', { times: 2 })
    expect(history.go).toHaveBeenCalledOnce()
    expect(route().path).toBe(outside)
    expect(useRefundStore().newTktVO).toBeNull()
  })

  // Each row gets past the checks before its own. The first also lacks a reason, yet the segment's
  // state is reported first; in the last, a single space counts as a reason, so the phone number
  // is what fails.
  it.each([
    ['3', '', '', '已飞或已值机的行程暂不支持退改！'],
    ['1', '', '', '请填写改签原因'],
    ['1', ' ', '138-0013', '手机号码格式有误'],
  ])('is checked first (%#)', async (ticketStatus, reason, phone, message) => {
    startApp()
    sampleTicket(samples.automatic).bcSegmentVOList[0].ticketStatus = ticketStatus
    await openChangeForm(samples.automatic)
    await fill('改签原因', reason)
    await fill('改签手机', phone)
    await tap('改签')
    expect(dialog()).toBe(message)
    expect(sent()).toEqual([])
  })

  it("is not sent within the company's lead time", async () => {
    startApp({ userVO: { corpConfigVO: { minpreBookTime: '120' } } })
    await openChangeForm(
      samples.automatic,
      {},
      aLaterFare({ departureDate: '2026-01-03', departureTime: '11:59' }),
    )
    await apply()
    expect(isDisabled('改签')).toBe(true)
    expect(sent()).toEqual([])
  })

  it("has a crew member's real number behind its mask, and asks him for his share", async () => {
    startApp({ userVO: { cfgUserLevel: '0' } })
    await openChangeForm(
      samples.automatic,
      { mobile: '13912345678' },
      aLaterFare({ cabinType: 'C', price: 2000 }),
    )
    // The field shows the mask, while the application below must carry the full number.
    expect(valueOf('改签手机')).toBe('139****5678')
    await apply()
    expect(dialog()).toContain('升级补差1140元')
    await tap('确定')
    expect(sent()).toMatchObject([{ phoneNo: '13912345678' }])
  })

  it('asks again for a rule that did not come, and sends nothing without it', async () => {
    startApp()
    // Trouble stays in force for an operation until it is called again without a second argument,
    // as happens further down.
    host.trouble('queryApvRuleRefund', busy)
    answerDialogs()
    await openChangeForm(samples.twoLevels)
    await apply()
    expect(sent()).toEqual([])

    host.trouble('queryApvRuleRefund')
    await tap('改签')
    expect(sheet()).toContain('2级审批人')
    await tap('送审')
    expect(asked('queryApvRuleRefund').at(-1)).toMatchObject({ apverTypeEq: '3', international: '0' })
    // The comma shows that more than one approver was passed on, as a ticket with two levels
    // needs.
    expect(sent()).toMatchObject([{ approvalUrgency: '0', selectedApvers: expect.stringContaining(',') }])
    expect(dialogs().at(-1)).toBe('您的改签申请已送审成功')
    expect(controls()).toContain('撤回送审')
  })

  it('is not offered again when only its reload fails', async () => {
    startApp()
    answerDialogs()
    await openChangeForm(samples.private)
    // The application itself succeeds and the reload after it fails. awaitApplication has taken
    // the form away by then, so reloading is the one button left.
    host.answers.submitChgApply = () => ({})
    host.trouble('queryChgApplyDetail', busy)
    await apply()
    expect(texts('.velmora-button')).toEqual(['重新加载'])
  })

  // In these cases the page can't tell whether the application arrived. It must send its user to
  // the list to look, because a second attempt could apply twice.
  it.each([
    ['submitChgApply', samples.private, { silent: true }],
    ['submitChgApply', samples.private, { empty: true }],
    ['submitB2GChgApply', samples.b2g, { empty: true }],
  ] as const)(
    'is left after what may have been a success: %s for %i, %j',
    async (operation, journeyNo, trouble) => {
      startApp()
      await openChangeForm(journeyNo)
      host.trouble(operation, trouble)
      await apply()
      // The airline's own site asks for a confirmation before anything is sent.
      if (operation === 'submitB2GChgApply') await tap('确定')
      // A silent operation gives no answer, so the wait has to outlast the page's patience.
      await wait(62_000)
      expect(dialog()).toContain('请先到改签列表确认')
      await tap('确认')
      expect(route().path).toBe(outside)
    },
  )

  it('is as it was left after a side trip, and takes the form that was chosen there', async () => {
    // linksApprovalForm lets this company code alone tie a change to an approval form.
    startApp({ userVO: { corpCode: 'QJW' } })
    host.answers.queryJourneyByNo = () => ({ relatedApprovalNO: 'A1' })
    await openChangeForm(samples.withLounge, { apvRuleId: null })
    await fill('改签原因', '会议改期')
    await tap(/查看优选详情/)
    // The new form is chosen while the page is away, and it must replace A1 both in the text and
    // in what is sent.
    useApvOrderStore().COMMIT_APVORDER({ approvalNumber: 'A2' })
    await goBack()
    expect(text()).toMatch(/已关联出差单号: A1.*关联新出差单号:\s*A2/)
    await tap('改签')
    expect(sent()).toMatchObject([
      { applyBCDesc: '会议改期', relateApprovalNoVO: { relatedApprovalNO: 'A2' } },
    ])

    // A second trip, now after sending, must bring back the application and not the form.
    await tap(/查看优选详情/)
    await goBack()
    expect(controls()).toContain('取消改签')
  })

  it('does not wait for a rule that was asked for before a side trip', async () => {
    startApp()
    host.trouble('queryApvRuleRefund', { slow: 20_000 })
    await openChangeForm(samples.withLounge)
    await goTo({ name: 'YouXuanDetail' })
    // The delay is lifted while the first request is still out, so a request made after the return
    // is not held up by it.
    host.trouble('queryApvRuleRefund')
    await wait(21_000)
    await goBack()
    await apply()
    expect(sheet()).toContain('审批人')
  })

  it('is shown as sent when its answer came during a side trip', async () => {
    startApp()
    host.trouble('submitChgApply', { slow: 20_000 })
    await openChangeForm(samples.private)
    await apply()
    await goTo({ name: 'YouXuanDetail' })
    // The answer arrives while another page is shown. The visit records it through
    // awaitApplication, and the return must show the application with nothing but its cancel
    // button.
    await wait(21_000)
    await goBack()
    expect(texts('.velmora-button')).toEqual(['取消改签'])
  })

  it('takes the form that was chosen before "继续改签"', async () => {
    startApp({ userVO: { corpCode: 'QJW' } })
    host.answers.queryJourneyByNo = () => ({ relatedApprovalNO: 'A1' })
    await handOverSample(samples.changed)
    // The form is chosen before the new flight is searched for, so the steps in between must not
    // lose it.
    useApvOrderStore().COMMIT_APVORDER({ approvalNumber: 'A2' })
    await tap('继续改签')
    await tap(/首都.*虹桥/)
    await tap(/^经济舱/)
    expect(text()).toMatch(/关联新出差单号:\s*A2/)
  })

  it('gets its user back from the list of approval forms, with a form or without', async () => {
    startApp({ userVO: { corpCode: 'QJW' } })
    host.answers.queryJourneyByNo = () => ({ relatedApprovalNO: 'A1' })
    await openChangeForm(samples.private)
    await fill('改签原因', '会议改期')
    // The first trip comes back without a choice and the second with one; the typed reason has to
    // survive both.
    await tap(/关联新出差单号/)
    await tap('返回')
    await tap(/关联新出差单号/)
    await tap(/W-2601018/)
    await tap('去预订')
    expect(valueOf('改签原因')).toBe('会议改期')
    expect(text()).not.toContain('非必填')
  })

  it('gives each flight of a transfer an entry, also for one old segment', () => {
    startApp()
    const stopCityList = [{ airport: 'WUH', cityName: '武汉', arrivalTime: '09:00', departureTime: '09:40' }]
    const fare = aFare({
      flightVOForAppList: [aFlight({ stopCityList }), aFlight({ arrivalDate: '2026-01-06' })],
    })
    // Two new flights share one old segment, so both entries repeat its sequenceNo, oi and
    // accountCode. A stop becomes airport, city, arrival and departure joined by slashes and
    // closed by a semicolon.
    expect(applicationEntries(fare, [{ sequenceNo: 2, oi: '1', accountCode: 'GP' }])).toMatchObject([
      { sequenceNo: 2, oi: '1', accountCode: 'GP', stopOver: 1, stoppingPlaces: 'WUH/武汉/09:00/09:40;' },
      { sequenceNo: 2, oi: '1', accountCode: 'GP', stopOver: 0, flyTime: '1:2' },
    ])
  })
})

describe("a ticket from the airline's own site", () => {
  async function applyThere(answer: ReturnType<typeof salesSite>['answer']) {
    startApp()
    salesSite(host.world).answer = answer
    await openChangeForm(samples.b2g)
    await apply()
    await tap('确定')
  }

  it('is changed at once', async () => {
    await applyThere('changed')
    // The flight number is there because this road sends whole segments, where the agent gets
    // three fields of each.
    expect(asked('submitB2GChgApply')).toMatchObject([{ oldSegments: [{ marketFltNo: '5411' }] }])
    // A fee that isn't above zero is shown as unknown on this road, where other tickets would drop
    // the row.
    expect(text()).toMatch(/已改签.*改签费 :\s*¥43.00\s*改签差价 :\s*¥未知/)
  })

  it('waits for the administrator whichever button is pressed', async () => {
    await applyThere('unpaid')
    await tap('取消')
    expect(text()).toContain('申请改签中')
    expect(texts('.velmora-button')).toEqual([])
  })

  it('goes to the agent, without approvers, after "重新改签" but not after Escape', async () => {
    await applyThere('refused')
    // Escape closes the question without choosing, so the agent must not be asked; the second
    // round picks the button that does it.
    await pressKey('Escape')
    expect(sent()).toEqual([])
    await tap('改签')
    await tap('确定')
    await tap('重新改签')
    // Comparing the exact keys matters, as toMatchObject would let a whole segment pass.
    expect(Object.keys(sent()[0].oldSegments![0])).toEqual(['tktId', 'id', 'sequenceNo'])
    expect(asked('queryApvRuleRefund')).toEqual([])
  })

  it('goes to the agent at once when it is on HO', async () => {
    startApp()
    // This airline skips the site and its confirmation, so apply alone is enough to send.
    sampleTicket(samples.b2g).bcSegmentVOList[0].marketAirline = 'HO'
    host.answers.queryPage = () => ({ resultList: [{}] })
    await openChangeForm(samples.b2g)
    await apply()
    expect(sent()).toHaveLength(1)
  })

  it('takes neither its airline nor its fare right from a replaced segment', async () => {
    startApp()
    const segments = sampleTicket(samples.b2g).bcSegmentVOList
    const replaced = { isOldSegment: '1', marketAirline: 'HO', agentFareLegalRightVO: { cabinLabel: '贵宾' } }
    // The replaced segment is put first, where code that reads the first segment without filtering
    // would find it. Its airline would then lead to the agent, as in the case above.
    segments.unshift({ ...segments[0], ...replaced, id: 1 })
    host.answers.queryPage = () => ({ resultList: [{}] })
    answerDialogs()
    await openChangeForm(samples.b2g)
    // A soft check lets the rest of the case run, so a failure here doesn't hide one in the road
    // taken.
    expect.soft(text()).not.toContain('优选')
    await apply()
    expect(asked('submitB2GChgApply')).toHaveLength(1)
  })
})

describe('an answer that comes after the page was left', () => {
  // Gives back a function because the table is built before any app has started; the form opens
  // when the case runs it.
  const form = (journeyNo: number) => async () => {
    await openChangeForm(journeyNo)
    await apply()
  }
  async function withdrawal() {
    await handOverSample(changeSamples.waitsForApprover)
    await tap('撤回送审')
    await fill('撤回送审', '不改了')
  }

  it.each([
    ['submitChgApply', 'changed', form(samples.twoLevels), '送审'],
    ['submitB2GChgApply', 'unpaid', form(samples.b2g), '确定'],
    ['submitB2GChgApply', 'refused', form(samples.b2g), '确定'],
    ['bckApprovalBack', 'changed', withdrawal, '确定'],
  ] as const)('asks nothing and leads nowhere: %s (%#)', async (operation, answer, prepare, button) => {
    startApp()
    salesSite(host.world).answer = answer
    host.trouble(operation, { slow: 30_000 })
    await prepare()
    await tap(button)
    await goTo(outside)
    await wait(40_000)
    // One recorded request proves that the answer was really under way, so the missing dialog
    // isn't due to nothing having been sent.
    expect(asked(operation)).toHaveLength(1)
    expect(dialog()).toBeUndefined()
    expect(route().path).toBe(outside)
  })
})

describe('an application that exists', () => {
  it('is cancelled with a reason, which ends the offer to carry it out', async () => {
    startApp()
    await handOverSample(changeSamples.automatic)
    // The phone number is masked in this state and shown in full once the cancellation is applied
    // for, as reasonRows decides.
    expect(text()).toMatch(/138\*{4}8000.*自动改签操作管理费：\s*¥5\s*改签手续费：\s*¥43.00/)
    await tap('取消改签')
    // Confirming without a reason ends in the first toast and cancels nothing, hence the second
    // round.
    await tap('确定')
    await tap('取消改签')
    await fill('请输入申请取消原因', '会议照常')
    await tap('确定')

    expect(toasts()).toEqual(['请输入申请取消原因', '申请取消改签成功'])
    expect(text()).toMatch(/13800138000.*申请取消改签中.*会议照常/)
    expect(text()).not.toContain('自动改签')
  })

  it('is carried out by the traveller', async () => {
    startApp()
    await handOverSample(changeSamples.automatic)
    await tap('自动改签')
    await tap('确定')
    expect(text()).toMatch(/改签状态:\s*已改签/)
    expect(texts('.velmora-button')).toEqual([])
    // Going back and forward again must not return to the page of a change that is finished.
    await goBack()
    await goForward()
    expect(route().path).toBe(outside)
  })

  it('is withdrawn with the reason as it was typed', async () => {
    startApp()
    await handOverSample(changeSamples.waitsForApprover)
    await tap('撤回送审')
    await fill('撤回送审', ' 不改了')
    await tap('确定')
    await tap('确认')
    // The leading space is kept, so the reason is passed on untrimmed.
    expect(asked('bckApprovalBack')).toMatchObject([{ apvComm: ' 不改了' }])
    expect(route().name).toBe('AlertList')
  })

  // New flights are numbered by their place in the answer. The expected '2', '1' thus means that
  // the flight to SHA, listed second, is shown first.
  it.each([
    ['listed the other way round', ['CTU', 'SHA'], ['2', '1']],
    ['through another city', ['WUH', 'CTU'], ['1', '2']],
  ])('shows new segments %s beside the old ones', async (_, cities, order) => {
    startApp()
    host.answers.queryChgApplyDetail = () => ({
      oldSegments: sampleTicket(samples.transfer).bcSegmentVOList,
      applyChgSegments: cities.map((arriveCity, place) => ({
        arriveCity,
        marketAirLine: 'ZH',
        marketFltNo: place + 1,
      })),
    })
    await handOverSample(samples.transfer, { bcAppStatus: '4' })
    // Cards without a new flight number yield an empty array, which flatMap drops.
    expect(texts('.segment').flatMap((card) => /ZH(\d)/.exec(card)?.[1] ?? [])).toEqual(order)
  })

  it.each([
    ['0', 'CA1'],
    ['7', '东航MU9'],
  ])('names the insured flights of a ticket in state %s', (bcAppStatus, label) => {
    // The empty second insurance of each flight must yield nothing, so four entries give two
    // results.
    const old = ['1', '2'].map((marketFltNo) => ({
      marketAirline: 'CA',
      marketFltNo,
      bcSegmentInsureList: [{ name: '航意险' }, {}],
    }))
    // One new flight stands against two old ones. In state 7 the first insurance names it by short
    // name, code and number; in state 0 it keeps the old flight, CA1.
    const insurances = setupInsurance({ bcAppStatus }, old, [
      { airlineShortName: '东航', airlineCode: 'MU', fltNo: '9' },
    ])
    expect(insurances).toMatchObject([{ oAirLineCode: 'CA1', nAirLineCode: label }, { oAirLineCode: 'CA2' }])
  })
})
