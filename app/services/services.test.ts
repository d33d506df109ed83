import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { OperationName } from '@/core/request/operations'
import { useLoginStore } from '@/core/stores/login'
import { Indicator } from '@/lib/indicator'
import { answerDialogs, dialogs, host, resultOf, startApp } from '@host/testing'
import { getConsumerUrl, login, queryIsCanSubmitApproval } from './account'
import { queryAdrList } from './address'
import { queyApvInfoByApvNo } from './approval'
import { bizTripSlipConfig } from './bizTripSlip'
import { serverFileUrl } from './files'
import { queryFlightCompressed, type FlightSearch } from './flight'
import { queryJourDetailWithApvHisByNo } from './journey'
import { authorizedUser, feishuUnbind, generateToken } from './sso'
import { passingStations, queryTickets } from './train'

beforeEach(() => startApp())

const serverAnswers = (operation: OperationName, answer: unknown) =>
  Object.assign(host.answers, { [operation]: () => answer })

/** Lets a flow run to its end: what came of it, or what the user was told. */
async function outcome(flow: Promise<unknown>) {
  answerDialogs()
  const before = dialogs().length
  return resultOf(flow).catch(() => ({ alert: dialogs().slice(before).at(-1) }))
}

describe('signing in', () => {
  const credentials = { corpCode: 'beichen', userNameEq: 'liuyang', passWord: 'velmora' }

  it('keeps the user with the company’s configuration of travel orders', async () => {
    expect(await outcome(login(credentials))).toMatchObject({ userName: 'liuyang' })
    expect(useLoginStore().userVO).toMatchObject({
      userName: 'liuyang',
      bizTripSlipConfig: { relatedBizTripSlip: '1' },
    })
  })

  it('has nobody when the configuration does not come, since the server has the new user', async () => {
    host.trouble('bizTripSlipConfig', { code: 'DOWN', text: '系统繁忙' })
    expect(await outcome(login(credentials))).toEqual({ alert: '系统繁忙' })
    expect(useLoginStore().userVO.userName).toBeUndefined()
  })

  it.each([
    [{ wrongPwdTimes: 2 }, '您输入的信息有误，请重新输入'],
    [{ wrongPwdTimes: '0' }, '您输入的信息有误，请重新输入'],
    [{}, '您输入的信息有误，请重新输入'],
  ])('is refused with the answer %o', async (answer, alert) => {
    serverAnswers('login', answer)
    expect(await outcome(login(credentials))).toEqual({ alert })
    expect(dialogs()).toHaveLength(1)
    expect(useLoginStore().userVO.userName).toBe('zhangwei')
  })

  it('brings nothing of the last user back when it is refused after a shell has handed over another', async () => {
    useLoginStore().COMMIT_WX_AUTH_INFO({ openId: 'last' })
    serverAnswers('login', { wrongPwdTimes: 2 })
    const refused = login(credentials)
    host.handOverUser('liuyang')
    await outcome(refused)
    expect(useLoginStore()).toMatchObject({ userVO: { userName: 'liuyang' }, wx_authInfo: null })
  })

  it('has nobody after an accepted sign-in whose record is incomplete', async () => {
    serverAnswers('login', { wrongPwdTimes: 0 })
    expect(await outcome(login(credentials))).toEqual({ alert: '登录信息不完整，请重新登录' })
    expect(useLoginStore().userVO).toEqual({})
  })
})

describe('single sign-on', () => {
  it('tells the user of an empty success, which is a refusal', async () => {
    serverAnswers('authorizedUser', null)
    serverAnswers('feishuUnbind', null)
    serverAnswers('generateToken', '')
    expect(await outcome(authorizedUser('ticket'))).toEqual({ alert: '授权登录失败' })
    expect(await outcome(feishuUnbind({ parId: 1 }))).toEqual({
      alert: '未能获取操作结果，请先到原页面确认，避免重复操作',
    })
    expect(
      await outcome(generateToken({ clientId: '', clientSecret: '', agentId: 10, corpcode: '' })),
    ).toEqual({
      alert: undefined,
    })
  })

  it('always gives parameters', async () => {
    serverAnswers('authorizedUser', { targetType: 1 })
    expect(await outcome(authorizedUser('ticket'))).toEqual({ targetType: 1, params: {} })
  })
})

it('keeps the loading mask away where the caller wants it', async () => {
  const show = vi.spyOn(Indicator, 'show')
  await outcome(queryIsCanSubmitApproval({ parIds: [10001] }, true))
  expect(show).not.toHaveBeenCalled()
  await outcome(queryIsCanSubmitApproval({ parIds: [10001] }))
  expect(show).toHaveBeenCalled()
})

it('gives the first configuration of travel orders, or an empty one', async () => {
  serverAnswers('bizTripSlipConfig', { resultList: [{ relatedBizTripSlip: '1' }, {}] })
  expect(await outcome(bizTripSlipConfig({}))).toEqual({ relatedBizTripSlip: '1' })
  serverAnswers('bizTripSlipConfig', { resultList: [] })
  expect(await outcome(bizTripSlipConfig({}))).toEqual({})
})

it('goes on without an approval form when none can be found', async () => {
  host.trouble('queyApvInfoByApvNo', { code: 'DOWN' })
  expect(await outcome(queyApvInfoByApvNo({ otherApvNo: 'X' }))).toBeNull()
})

it('leaves out what a journey lacks', async () => {
  const room = { hotelName: '望江酒店', roomCount: null }
  serverAnswers('queryJourDetailWithApvHisByNo', { airItemVOList: null, hotelItemVOList: [room] })
  expect(await outcome(queryJourDetailWithApvHisByNo(7))).toStrictEqual({
    hotelItemVOList: [{ hotelName: '望江酒店' }],
  })
})

it('marks the lowest price of each train as a number', async () => {
  const trains = [[553.5, '199', null], [], undefined].map((prices) => ({
    seatList: prices?.map((price) => ({ price })),
  }))
  serverAnswers('queryTickets', { trainVOList: trains })
  expect(await outcome(queryTickets({}))).toMatchObject({
    trainVOList: [{ lowPriceSeat: 199 }, { lowPriceSeat: 0 }, { lowPriceSeat: 0 }],
  })
})

it('sends the odd requests as the server wants them', async () => {
  const search = { departureCode: 'BJS' } as FlightSearch
  await outcome(getConsumerUrl())
  await outcome(queryAdrList())
  await outcome(queryFlightCompressed(search))
  await outcome(queryFlightCompressed(search, true))
  await outcome(passingStations({ trainCode: 'G1', fromDate: '20260302', corpCode: 'other' }))
  expect(host.requests.map(({ data }) => data)).toEqual([
    {},
    { requestObject: 501 },
    { requestObject: search },
    { requestObject: search, isQueryAllCabinApp: true },
    { requestObject: { trainCode: 'G1', fromDate: '20260302', corpCode: 'beichen' } },
  ])
})

it('addresses a stored file whatever its name', () =>
  expect(serverFileUrl('/logo/a&b #1+2?.png')).toMatch(
    /file\/fileDownload\.json\?path=\/logo\/a%26b%20%231%2B2%3F\.png$/,
  ))
