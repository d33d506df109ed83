import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useFlightStore } from '@/core/stores/flight'
import { useClientStore } from '@/core/stores/client'
import { useHybridNetworkStore } from '@/core/stores/network'
import { beginVisit } from '@/core/visit'
import { Indicator } from '@/lib/indicator'
import { settings } from '@/settings'
import { dialog, dialogs, host, settle, startApp, tap, wait } from '@host/testing'
import { serviceApi } from './serviceApi'

beforeEach(() => {
  startApp()
  host.answers.queryPar = (fields: unknown) => fields
})

/** Notes when a call settles, and how. */
function follow<T>(call: Promise<T>) {
  const followed: { result?: T; error?: unknown } = {}
  call.then(
    (result) => (followed.result = result),
    (error) => (followed.error = error),
  )
  return followed
}

const ask = (requestObject: unknown) => follow(serviceApi.queryPar({ requestObject }))
const deliver = (envelope: unknown) => window.getNetwork!.hybridResponse('app/par/query.json', envelope)

it('settles at a beat of 700 ms, never sooner', async () => {
  const call = ask('A')
  expect(host.requests).toEqual([{ url: 'app/par/query.json', data: { requestObject: 'A' } }])
  await wait(699)
  expect(call).toEqual({})
  await wait(1)
  expect(call).toEqual({ result: 'A' })

  host.trouble('queryPar', { slow: 800 })
  const slow = ask('B')
  await wait(1399)
  expect(slow).toEqual({})
  await wait(1)
  expect(slow).toEqual({ result: 'B' })
})

it('shares a request between equal questions in a row, and lets none overtake another', async () => {
  const calls = ['A', 'A', 'B', 'A'].map(ask)
  await wait(700)
  expect(calls.map(({ result }) => result)).toEqual(['A', 'A', 'B', 'A'])
  expect(host.requests.map(({ data }) => data?.requestObject)).toEqual(['A', 'B', 'A'])
})

it('sends the fields as they were at the call', async () => {
  const query = { currentPage: 0 }
  const calls = [1, 2, 3].map((currentPage) => ask(Object.assign(query, { currentPage })))
  await wait(700)
  expect(calls.map(({ result }) => result)).toEqual([1, 2, 3].map((currentPage) => ({ currentPage })))
})

describe('a question that has been out for 60 s', () => {
  beforeEach(async () => {
    host.trouble('queryPar', { silent: true })
    const lost = ask('A')
    host.trouble('queryPar')
    await wait(59_999)
    expect(lost).toEqual({})
    await wait(701)
    expect(lost.error).toMatchObject({ name: 'FlowEnded' })
    expect(dialogs()).toEqual(['服务器长时间没有响应，请稍后重试'])
  })

  it.each([
    ['its late answer has been dropped', () => deliver({ messageCode: '1', responseObject: 'A' })],
    ['another minute has passed', () => wait(4400)],
  ])('holds back another one until %s', async (_, release) => {
    const next = ask('B')
    await wait(55_000)
    expect(host.requests).toHaveLength(1)
    await release()
    await wait(700)
    expect(next).toEqual({ result: 'B' })
  })

  it('lets an equal one go out at once, and still owes one answer', async () => {
    const [again, next] = ['A', 'B'].map(ask)
    await wait(700)
    expect([again, next]).toEqual([{ result: 'A' }, {}])
    deliver({ messageCode: '1', responseObject: 'A' })
    await wait(700)
    expect(next).toEqual({ result: 'B' })
  })
})

it("takes the time that a phone has slept for nobody's delay", async () => {
  host.trouble('queryPar', { slow: 70_000 })
  const call = ask('A')
  vi.setSystemTime(Date.now() + 65_000)
  await wait(71_000)
  expect(call).toEqual({ result: 'A' })
})

it.each([
  ['something has been decided', () => void serviceApi.cancelJourney({})],
  ['another user has come', () => host.handOverUser('liuyang')],
])('shares no answer of a load from before %s', async (_, change) => {
  host.answers.cancelJourney = () => null
  host.trouble('queryPar', { slow: 3000 })
  ask('A')
  change()
  await wait(700)
  beginVisit()
  ask('A')
  await wait(7000)
  expect(host.asked('queryPar')).toEqual(['A', 'A'])
})

it('drops the answer of a request over HTTP that comes too late', async () => {
  useClientStore().COMMIT_CLIENT_INFO('H5')
  settings.serverBase = 'https://server/base/'
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const answerAfter = (delay: number, responseObject: string) => (_: unknown, init?: RequestInit) =>
    new Promise<Response>((resolve, reject) => {
      setTimeout(resolve, delay, Response.json({ messageCode: '1', responseObject }))
      init?.signal?.addEventListener('abort', reject)
    })
  vi.spyOn(globalThis, 'fetch')
    .mockImplementationOnce(answerAfter(62_000, 'late'))
    .mockImplementationOnce(answerAfter(5000, 'own'))
  const lost = ask('A')
  await wait(61_000)
  expect(lost.error).toMatchObject({ envelope: { messageCode: 'NO_ANSWER' } })
  const next = ask('B')
  await wait(7000)
  expect(next).toEqual({ result: 'own' })
})

it('gives the answers of a path that two operations share to both', async () => {
  host.answers.queryTravelPolicy = () => 'policies'
  const list = follow(serviceApi.queryTravelPolicyList())
  await wait(700)
  expect(list).toEqual({ result: 'policies' })
  expect(useHybridNetworkStore().queryTravelPolicy).toMatchObject({ responseObject: 'policies' })
})

it.each([
  ['any failure', { messageCode: 'X', messageDescription: '余额不足' }, '余额不足'],
  ['a failure without words', { messageCode: 'X', messageDescription: '' }, undefined],
  ['a code that the pages handle', { messageCode: 'YEE_ERROR_108', messageDescription: '请登录' }, undefined],
  ['the number 1', { messageCode: 1, messageDescription: '成功' }, '成功'],
  ['nothing', null, undefined],
  ['no record', '{"messageCode":"1"}', '未知错误'],
])('takes %s for a failed call, and tells the user what there is to tell', async (_, envelope, shown) => {
  host.trouble('queryPar', { silent: true })
  const call = ask('A')
  deliver(envelope)
  await wait(700)
  expect(call.error).toMatchObject({ name: 'FlowEnded', envelope: envelope ?? {} })
  expect(dialogs()).toEqual(shown ? [shown] : [])
})

it.each([
  [{}, true],
  [{ isFromMarlundApvOrder: true }, false],
  [{ isFromMarlundApvOrder: true, hasMarlundAirBook: true }, true],
])('with a flight search of %o a missing train is told: %s', async (flightParams, isTold) => {
  useFlightStore().flightParams = flightParams
  host.trouble('queryPar', { code: 'BIZ_YEETRAIN_NO_QUERY_RESULT', text: '没有车次' })
  ask('A')
  await wait(700)
  expect(dialogs()).toHaveLength(isTold ? 1 : 0)
})

it('ends the login once the user has read why', async () => {
  host.trouble('queryPar', { code: 'SESSION_INVALIDATE', text: '登录已失效' })
  ask('A')
  await wait(700)
  expect(host.calls).toEqual([])
  await tap('确认')
  expect(host.calls).toEqual([{ name: 'nativeMethod', args: [2] }])
})

it('keeps the mask up between calls in a row, and closes it 200 ms after any call', async () => {
  const show = vi.spyOn(Indicator, 'show')
  const close = vi.spyOn(Indicator, 'close')
  ask('A')
  await wait(800)
  ask('B')
  await wait(800)
  expect(close).not.toHaveBeenCalled()
  host.trouble('queryPar', { slow: 5000 })
  ask('C')
  void serviceApi.queryParInfo({}, true)
  await wait(900)
  expect(close).toHaveBeenCalledOnce()
  expect(show).toHaveBeenCalledOnce()
})

it('asks over HTTP where no shell sends requests', async () => {
  useClientStore().COMMIT_CLIENT_INFO('H5')
  settings.serverBase = 'https://server/base/'
  const fetch = vi
    .spyOn(globalThis, 'fetch')
    .mockResolvedValueOnce(Response.json({ messageCode: '1', responseObject: 7 }))
  const call = follow(serviceApi.getCkiUrl({ requestObject: 1 }))
  await wait(700)
  expect(call).toEqual({ result: 7 })
  expect(fetch).toHaveBeenCalledWith(
    'https://server/base/app/quillmar/getCkiUrl.json',
    expect.objectContaining({ method: 'POST', credentials: 'include', body: '{"requestObject":1}' }),
  )

  vi.spyOn(console, 'error').mockImplementation(() => {})
  fetch.mockResolvedValueOnce(new Response('<h1>Bad gateway</h1>', { status: 502 }))
  const failed = ask('A')
  await wait(700)
  expect(failed.error).toMatchObject({ name: 'FlowEnded' })
  expect(dialog()).toBe('网络连接失败，请检查网络后重试')

  settings.serverBase = ''
  const unsent = ask('A')
  await settle()
  expect(unsent.error).toMatchObject({ name: 'FlowEnded', envelope: {} })
  expect(dialog()).toBe('数据请求失败')
})
