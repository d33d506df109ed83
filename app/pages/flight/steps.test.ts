/** The flight road with the back key, the forward button and the way home. */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import {
  aJourney,
  answerDialogs,
  answerOverHttp,
  asked,
  dialogs,
  enterFlow,
  goBack,
  goForward,
  host,
  isDisabled,
  openPage,
  route,
  settle,
  startApp,
  tap,
  text,
  toasts,
  told,
  wait,
} from '@host/testing'
import { toBookingPassengers, useClientStore, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'

beforeEach(() => {
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((run) => Number(setTimeout(run, 16)))
})

const [beijing, shanghai] = [
  { name: '北京', code: 'BJS' },
  { name: '上海', code: 'SHA' },
]
const muitiInfo = [
  { depCityInfo: beijing, arriveCityInfo: shanghai, depDate: '2026-01-06' },
  { depCityInfo: shanghai, arriveCityInfo: beijing, depDate: '2026-01-08' },
]

async function search(trip: FlightParams = {}, preferences = {}) {
  startApp()
  const { corpPrefConfig, parInfo } = useLoginStore().userVO
  Object.assign(corpPrefConfig!, preferences)
  usePsgStore().COMMIT_SELECT_PSG(toBookingPassengers([parInfo!]))
  useFlightStore().COMMIT_FLIGHT_PARAMS({ ...muitiInfo[0], returnDate: '2026-01-08', muitiInfo, ...trip })
  answerDialogs('您尚未添加出行保障')
  await openPage({ name: 'FlightQuery' })
  await tap('查 询')
}

async function chooseFare() {
  document.querySelector<HTMLElement>('.flight-item')!.click()
  await settle()
  await tap('订', { nth: 0 })
}

async function fillForm() {
  await search()
  await chooseFare()
  await tap('我已确认')
}

describe('a new search', () => {
  it.each<[string, FlightParams, preferences: object, legs: number]>([
    ['a one-way trip', {}, {}, 1],
    ['a round trip', { queryFlightType: '2' }, {}, 1],
    ['two one-ways', { queryFlightType: '2' }, { showRTFlight: '0' }, 2],
    ['several legs', { queryFlightType: '3' }, {}, 2],
  ])('for %s closes the way forward to what was chosen', async (_, trip, preferences, legs) => {
    await search(trip, preferences)
    const list = route().fullPath
    for (let leg = 0; leg < legs; leg++) await chooseFare()
    expect(route().name).toBe('FlightBook')

    await goBack(2 * legs)
    for (let steps = 1; steps <= 2 * legs; steps++) {
      await goForward(steps)
      expect(route().fullPath).toBe(list)
    }
  })

  it('for the second leg keeps the first, and orders the day that the form shows', async () => {
    await search({ queryFlightType: '2' }, { showRTFlight: '0' })
    await chooseFare()
    await chooseFare()
    await goBack(2)
    await tap('01-09')
    await goForward(2)
    expect(route().fullPath).toBe('/flight/flightList?segIndex=1')

    await chooseFare()
    expect(text()).toMatch(/01-06.*01-09/)
    await tap('我已确认')
    await tap('预 订')
    expect(JSON.stringify(asked('createJourney'))).toMatch(/06Jan26.*09Jan26/)
  })

  it('for the way back is for the tickets of the way there, whatever was chosen for it before', async () => {
    await search({ queryFlightType: '2' }, { showRTFlight: '0' })
    useLoginStore().userVO.corpVO = { category: '政府机关' }
    await chooseFare()
    await tap(/1222/)
    await tap('订', { nth: 0 })
    const { flightParams } = useFlightStore()
    expect(flightParams.orderType).toBe('1')
    await goBack(2)
    expect(asked('queryReturnFlightCompressed').map(({ orderType }) => orderType)).toEqual(['0', '0'])
    await goBack(2)
    expect(flightParams.orderType).toBeUndefined()
  })

  it("takes no tap on the last day's flights while trains are compared", async () => {
    await search()
    useFlightStore().flightParams.isFromMarlundApvOrder = true
    host.trouble('queryTickets', { slow: 5000 })
    await tap('01-07')
    document.querySelector<HTMLElement>('.flight-item')!.click()
    await settle()
    expect(route().name).toBe('FlightList')
  })
})

it("keeps a traveller's papers out of the address of his form", async () => {
  await fillForm()
  await tap('身份证')
  expect(route().query).toEqual({ psgInfo: '{"position":0}', fromType: 'FLIGHT' })
  expect(text()).toContain('乘客详情')
})

describe('the forward button', () => {
  it('searches nothing that "查 询" has not checked', async () => {
    await search()
    await goBack()
    await tap('因私')
    await goForward()
    expect(route().name).toBe('FlightQuery')
    expect(asked('queryFlightCompressed')).toHaveLength(1)
  })

  it('books for no travellers whose policy "下一步" has not checked', async () => {
    await search({}, { commonBookConfig: '0' })
    await chooseFare()
    await tap('下一步')
    expect(route().name).toBe('FlightBook')
    await goBack()
    await goForward()
    expect(route().name).toBe('ChoosePsg')
    await tap('下一步')
    expect(route().name).toBe('FlightBook')
  })
})

describe('an order', () => {
  it.each(['journeyRepeatValid', 'queryInsureDetail'] as const)(
    'is not sent when the form is left while %s is out',
    async (operation) => {
      await search()
      host.trouble(operation, { slow: 10_000 })
      await chooseFare()
      await tap('我已确认')
      await tap('预 订')
      await goBack()
      await wait(15_000)
      expect([route().name, dialogs(), asked('createJourney')]).toEqual(['FlightCabin', [], []])
    },
  )

  it('is told to a user who has left, and not offered again meanwhile', async () => {
    await fillForm()
    host.trouble('createJourney', { slow: 20_000 })
    await tap('预 订')
    await goBack()
    await goForward(2)
    expect(route().name).toBe('FlightList')
    await wait(20_000)
    expect([toasts(), told('pushToOrderFinish')]).toEqual([['订单已生成，请到订单列表查看'], []])
  })

  it.each([
    ['that was made', undefined, 'FlightList'],
    ['that was refused', { code: 'BIZ_BUSY', text: '系统繁忙' }, 'FlightCabin'],
  ])('%s leaves behind it only what can still be booked', async (_, trouble, page) => {
    await fillForm()
    // Here the pages go on by themselves, and no shell empties the stores.
    useClientStore().clientName = 'VelmoraApp4Harmony'
    answerOverHttp()
    host.trouble('createJourney', trouble)
    await tap('预 订')
    await goBack()
    expect(route().name).toBe(page)
  })

  it('is told and sent once where an old shell shows nothing', async () => {
    await fillForm()
    delete window.webkit!.messageHandlers!.pushToOrderFinish
    await tap('预 订')
    expect(dialogs().at(-1)).toBe('预订成功')
    await tap('预 订')
    expect(asked('createJourney')).toHaveLength(1)
  })

  it('whose answer is lost leads back to where flights are chosen', async () => {
    await fillForm()
    host.trouble('createJourney', { silent: true })
    await tap('预 订')
    await wait(65_000)
    expect(dialogs().at(-1)).toBe('未能获取操作结果，请先到订单列表确认，避免重复操作')
    expect(route().name).toBe('FlightList')
  })

  it('whose answer is lost late does not lock the flight that was chosen since', async () => {
    await fillForm()
    host.trouble('createJourney', { silent: true })
    await tap('预 订')
    await goBack(2)
    await chooseFare()
    await wait(65_000)
    expect([toasts(), isDisabled('预 订')]).toEqual([
      ['未能获取操作结果，请先到订单列表确认，避免重复操作'],
      false,
    ])
  })

  it('of two one-ways leaves neither leg to be booked again', async () => {
    await search({ queryFlightType: '2' }, { showRTFlight: '0' })
    await chooseFare()
    await chooseFare()
    await tap('我已确认')
    host.trouble('createJourney', { slow: 20_000 })
    await tap('预 订')
    await goBack()
    expect(route().fullPath).toBe('/flight/flightList?segIndex=0')
  })

  it('without a journey number is not handed to the shell', async () => {
    await fillForm()
    host.answers.createJourney = () => ({})
    await tap('预 订')
    expect([dialogs().at(-1), told('pushToOrderFinish')]).toEqual([
      '未能获取操作结果，请先到订单列表确认，避免重复操作',
      [],
    ])
  })
})

describe('the way home', () => {
  it('keeps a new flight out of the journey of an abandoned addition', async () => {
    startApp().enter('setJourneyVo', { journeyVO: aJourney() })
    await openPage({ name: 'FlightQuery' })
    expect(useFlightStore().flightParams.addJourney).toBe(true)
    await tap('首页')

    await enterFlow('FLIGHT')
    await tap('下一步')
    await tap('到达城市')
    await tap('上海')
    await tap('查 询')
    await chooseFare()
    await tap('我已确认')
    answerDialogs('您尚未添加出行保障')
    await tap('预 订')
    expect(asked('createJourney').map(({ journeyNo }) => journeyNo)).toEqual([undefined])
  })

  it('of a user from an outside approval opens no page behind the shell', async () => {
    await openPage('/choosePsg?type=flight', { userVO: { SSOConfigInfo: { otherApvNo: 'W-1' } } })
    await tap('下一步')
    await tap('返回')
    expect([told('nativeMethod'), text()]).toEqual([[[0]], ''])
  })
})
