/*
 * Checks the server's answers without a browser. Most tests make a server of their own, and those
 * that need a user sign in through it and then ask by operation name. Others look straight into
 * its world, its wishes or its table of answers, and the last one checks how a record reaches a
 * page's store.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { serviceUrls, type OperationName } from '@/core/request/operations'
import { useJourneyStore } from '@/core/stores/booking'
import { openHost } from './testing'
import { createServer } from './server'
import { findJourney, firstJourneyNo, moveJourney } from './server/world/order/journeys'
import { allRailOrders } from './server/world/refund/railOrders'
import { mixed } from './server/world/samples/mixedJourneys'
import { samples } from './server/world/samples/ticketSamples'

/** Signs somebody in and gives the way to ask the server as that user. */
async function signIn(server: ReturnType<typeof createServer>, userNameEq: string) {
  // The login and the later requests pass this same object, which is how the server knows who is
  // asking. Two calls on one server therefore give two users side by side, as the traveller and
  // the approver below.
  const session = {}
  const ask = (operation: OperationName, requestObject?: unknown) =>
    server.answer({ url: serviceUrls[operation], data: { requestObject } }, session)
  await ask('login', { corpCode: 'beichen', userNameEq, passWord: 'velmora' })
  return ask
}

it('carries a journey from one answer into the next', async () => {
  // Faked before the server is made, because the journey goes from state 5 to 6 by the passing of
  // time alone, without another request.
  vi.useFakeTimers()
  const server = createServer()
  const journeyNo = firstJourneyNo + 2
  const traveller = await signIn(server, 'zhangwei')
  const approver = await signIn(server, 'chenjing')
  const state = async () => (await traveller('queryJourneyByNo', journeyNo)).responseObject

  expect(await traveller('submitOrder', { journeyNo })).toMatchObject({
    messageCode: 'BIZ_JOUR_STATE_CHANGED',
  })
  // The traveller is refused with either id, while the approver gets through with 10003 right
  // after, so it is the user who decides.
  for (const curApvParId of [10001, 10003]) {
    expect(await traveller('approvalPass', { journeyNo, curApvParId })).toMatchObject({
      messageCode: 'BIZ_APV_NOT_APPROVER',
    })
  }
  await approver('approvalPass', { journeyNo, curApvParId: 10003, apvComm: '同意' })
  expect(await state()).toMatchObject({ jourState: '3', apvHistoryVOList: [{ apvComm: '同意' }] })
  await traveller('submitOrder', { journeyNo })
  expect(await state()).toMatchObject({ jourState: '5' })
  vi.advanceTimersByTime(6000)
  expect(await state()).toMatchObject({ jourState: '6' })
  vi.useRealTimers()
})

it('says what it cannot do', async () => {
  const server = createServer()
  const stranger = { url: serviceUrls.queryPar, data: { requestObject: {} } }
  expect(await server.answer(stranger, {})).toMatchObject({ messageCode: 'SESSION_INVALIDATE' })

  const ask = await signIn(server, 'zhangwei')
  // With a code and a text the trouble takes the place of the operation's answer. Named again
  // without them, it is lifted, and the ordinary answer comes back.
  server.trouble('queryPar', { code: 'BIZ_BUSY', text: '系统繁忙' })
  expect(await ask('queryPar', {})).toEqual({ messageCode: 'BIZ_BUSY', messageDescription: '系统繁忙' })
  server.trouble('queryPar')
  expect(await ask('queryPar', { currentPage: 2 })).toMatchObject({ responseObject: { totalPage: 2 } })
  server.answers.queryCardBinList = undefined
  expect((await ask('queryCardBinList')).messageDescription).toContain(serviceUrls.queryCardBinList)
})

it('answers every operation that the pages name', () => {
  // The path is relative, so the tests have to run from the folder that holds app. Tests are left
  // out, and so is request/operations: it lists the operations itself, and every name would count
  // as used.
  const sources = readdirSync('app', { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.test|request.operations)\.(ts|vue)$/.test(file))
    .map((file) => readFileSync(`app/${file}`, 'utf8'))
  // Splitting at whatever is not a word character makes ask('queryPar') into ask and queryPar, so
  // a name counts only as a whole word.
  const words = new Set(sources.flatMap((source) => source.split(/\W+/)))
  const named = (Object.keys(serviceUrls) as OperationName[]).filter((name) => words.has(name))
  const { answers } = createServer()
  // If no sources were read, the list would be empty and the next check would pass without
  // checking anything.
  expect(named.length).toBeGreaterThan(200)
  expect(named.filter((name) => !answers[name])).toEqual([])
})

it('keeps the trains and stays of a journey as far as the journey', () => {
  const { world } = createServer()
  const journey = findJourney(world, mixed.inApproval)
  // A function, so that the statuses are read afresh after the moves.
  const states = () => [journey.trainItemVOList![0].orderStatus, journey.hotelItemVOList![0].hotelBookStatus]
  expect(states()).toEqual(['0', 'RES'])
  for (const move of ['pass', 'submit', 'issue'] as const) moveJourney(journey, move)
  // The train is still being grabbed.
  expect(states()).toEqual(['1', 'CON'])
})

it('refunds one leg of a train transfer alone', async () => {
  const server = createServer()
  const ask = await signIn(server, 'zhangwei')
  const order = allRailOrders(server.world).find(({ journeyNo }) => journeyNo === samples.trainTransfer)!
  // The second entry is the one refunded, so its status alone may turn to '1' while the first
  // stays at '0'.
  const [, { passengerId }] = order.passengerVOList
  await ask('trainRefundTicket', { trainItemId: order.trainItemID, refundMethod: '0', passengerId })
  expect(order.passengerVOList).toMatchObject([{ trainBCStatus: '0' }, { trainBCStatus: '1' }])
})

it('names the wishes that hold, but none that happened once or is over', () => {
  const server = createServer()
  // This wish holds until 'trains: day' replaces it, which leaves the one about the SMS code
  // alone. The wish about the agent happens once and so is not listed.
  server.wish('trains: night')
  server.wish('trains: accounts need an SMS code')
  server.wish('changes: the agent settles what is open')
  expect(server.state().wishes).toEqual(['trains: night', 'trains: accounts need an SMS code'])
  server.wish('trains: day')
  expect(server.state().wishes).toEqual(['trains: accounts need an SMS code'])
})

it('hands records to Android pages as texts that they can read', () => {
  setActivePinia(createPinia())
  // Line breaks, a backslash and a tag are what a record handed over as text could lose or garble.
  const journeyVO = { journeyNo: 1, description: '第一行\n第二行\\ <b>' }
  openHost({ client: 'android' }).enter('setJourneyVo', { journeyVO })
  expect(useJourneyStore().journeyVO).toEqual(journeyVO)
})
