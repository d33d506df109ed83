import { beforeEach, expect, it } from 'vitest'
import { FlowEnded } from '@/core/flow'
import { queryCabin } from '@/services/flight'
import { bookHotel, createJourney, queryJourneyByNo } from '@/services/journey'
import { cabinName } from '@/services/rules/flight/texts'
import { trainRefundList } from '@/services/train'
import { aFare, aFlight, answerDialogs, dialogs, host, resultOf, startApp } from '../../../host/testing'
import { listCall, maybeCall, pageCall } from './serverCall'

beforeEach(() => {
  startApp()
  answerDialogs()
})

it.each([
  ['a record that may be missing', maybeCall('queryPar'), undefined],
  ['a list', listCall('queryPar'), []],
  ['a page', pageCall('queryPar'), { resultList: [], totalPage: 0 }],
])('reads an empty success as %s', async (_kind, call, result) => {
  host.trouble('queryPar', { empty: true })
  expect(await resultOf<unknown>(call({}))).toStrictEqual(result)
  expect(dialogs()).toEqual([])
})

it.each([
  ['queryJourneyByNo', queryJourneyByNo, null, ['服务器没有返回数据，请稍后重试']],
  ['createJourney', createJourney, '', ['未能获取操作结果，请先到订单列表确认，避免重复操作']],
  ['bookHotel', bookHotel, { journeyNo: null }, ['未能获取操作结果，请先到订单列表确认，避免重复操作']],
  ['trainRefundList', trainRefundList, { resultList: null }, []],
] as const)('ends the flow when %s lacks what it needs', async (operation, call, answer, told) => {
  host.answers[operation] = () => answer
  expect(await resultOf(call({} as never).catch((failure) => failure))).toBeInstanceOf(FlowEnded)
  expect(dialogs()).toEqual(told)
})

it('drops nulls, but for the pay status and what goes back to the server', async () => {
  const staying = { airItemPayStatus: null, travelProxy: { name: null }, price: 0, remark: '' }
  const answer = { ...staying, di: null, items: [null, { terminal: null }] }
  host.answers.queryPar = () => answer
  expect(await resultOf(maybeCall('queryPar')({}))).toStrictEqual({ ...staying, items: [{}] })
  expect(await resultOf(maybeCall('queryPar', { keepNulls: true })({}))).toStrictEqual(answer)
})

it('gives only fares with flights, and leaves their nulls', async () => {
  const flight = aFlight({ cabinType: 'Y', cabinCode: null })
  const fare = aFare({ flightVOForAppList: [flight] })
  host.answers.queryCabin = () => ({ solutionVOForAppList: [null, { flightVOForAppList: null }, fare] })
  expect(await resultOf(queryCabin({}))).toEqual({ solutionVOForAppList: [fare] })
  expect(cabinName(flight)).toBe('经济舱')
})
