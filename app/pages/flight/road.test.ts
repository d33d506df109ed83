import { describe, expect, it } from 'vitest'
import {
  aFareGroup,
  aFlight,
  answerDialogs,
  aPassenger,
  aReturnFlight,
  asked,
  dialog,
  goBack,
  host,
  isOn,
  openPage,
  reload,
  route,
  startApp,
  tap,
  wait,
} from '@host/testing'
import { useApvOrderStore, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import { mileageText } from '@/services/rules/flight/texts'

function choose(params: FlightParams = {}) {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
  useFlightStore().COMMIT_FLIGHT_PARAMS({
    queryFlightType: '1',
    privateBook: '1',
    depDate: '2026-01-05',
    selSolutionGroupVOList: [aFareGroup(1)],
    agreeNotice: true,
    ...params,
  })
  host.answers.createJourney = () => '7'
}

describe('without its records', () => {
  const laterPages = ['FlightList', 'FlightCabin', 'FlightBook', 'FlightInsures']

  it.each(['FlightQuery', ...laterPages])('%s asks nothing and leads to the travellers', async (name) => {
    await openPage({ name })
    expect(route().fullPath).toBe('/choosePsg?type=flight&routeName=FlightQuery')
    expect(host.requests).toEqual([])
    await tap('下一步')
    expect(route().name).toBe('FlightQuery')
  })

  it.each(['ChoosePsg', ...laterPages])('%s leads to the search where flights come first', async (name) => {
    startApp()
    useLoginStore().userVO.corpPrefConfig!.commonBookConfig = '0'
    await openPage({ name })
    expect(route().name).toBe('FlightQuery')
  })

  it('a page of the form leads back through the form', async () => {
    choose()
    await openPage({ name: 'FlightBook' })
    await tap('更换联系人')
    await reload()
    expect(route().name).toBe('ChoosePsg')
  })
})

describe('the form', () => {
  it('waits for its loads before it orders', async () => {
    choose({
      selSolutionGroupVOList: [aFareGroup(1, { hasContraryPolicy: '1' })],
      contraryPolicy: { chineseDesc: '客户指定' },
      policyPrice: 80,
    })
    host.answers.flightPolicyPrice = () => 500
    host.trouble('flightPolicyPrice', { slow: 20_000 })
    host.trouble('queryInsureDetail', { slow: 10_000 })
    await openPage({ name: 'FlightBook' })
    await tap('预 订')
    await wait(25_000)
    expect(dialog()).toContain('是否购买保险')
    await tap('取消')
    expect(asked('createJourney')).toMatchObject([{ policyPrice: 500 }])
  })

  it('names where a round trip ends to the checks, and where it goes to the approval item', async () => {
    choose({ selSolutionGroupVOList: [aFareGroup(1, { flightSegType: 'RT' }, aFlight(), aReturnFlight())] })
    useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 5, controlItemId: 50 })
    host.answers.approvalItemCheck = () => ({})
    await openPage({ name: 'FlightBook' })
    answerDialogs()
    await tap('预 订')
    expect(asked('approvalItemCheck')).toMatchObject([
      { arriveCityList: ['BJS'], approvalControlAirItemList: [{ arriveCity: 'SHA' }] },
    ])
    expect(asked('journeyRepeatValid')).toMatchObject([[{ arrivecity: 'BJS' }]])
  })

  it('keeps the tick of an insurance over a look at its terms, but not over leaving', async () => {
    const product = {
      infoId: 1,
      name: '航意险',
      salePrice: 30,
      platformLineOrNot: '1',
      insureCorp: 'Brevant保险',
    }
    choose({ insures: { insureInfoVOList: [product] } })
    await openPage({ name: 'FlightBook' })
    await tap('请选择保险')
    await tap('航意险')
    await tap('保险详情')
    await goBack()
    expect(isOn('航意险')).toBe(true)

    await goBack()
    await tap('请选择保险')
    expect(isOn('航意险')).toBe(false)
  })
})

it.each([[[-1]], [['-1']], [[1200, -1]]])('shows no distance for flights of %j km', (distances) =>
  expect(mileageText(distances.map((tpm) => aFlight({ tpm })))).toBe(''),
)
