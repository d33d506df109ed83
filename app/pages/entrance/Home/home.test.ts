/*
 * Opens the home page in an app started anew for each test, taps its entries, and checks where the
 * user ends up and what the server was asked. Answers are replaced on the host before the tap that
 * needs them.
 */
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore, useApvOrderStore, usePsgStore } from '@/core'
import { answerDialogs, asked, goBack, goTo, host, openPage, route, startApp, tap, wait } from '@host/testing'

beforeEach(() => startApp())

// Both addresses drop the travellers, but only clearStore keeps the approval form. The next visit
// to the plain address clears that too.
it.each([
  ['/home', undefined],
  ['/home/clearStore', 'SP1'],
])('%s ends the flow, and leaves the form %s', async (path, formNo) => {
  usePsgStore().selectPsg = [{ parId: 1 }]
  useApvOrderStore().COMMIT_APVORDER({ approvalNumber: 'SP1' })
  await openPage(path)
  expect([usePsgStore().selectPsg, useApvOrderStore().apvorder?.approvalNumber]).toEqual([[], formNo])
  await goTo('/home')
  expect(useApvOrderStore().apvorder).toBeNull()
})

it('opens a product by its travellers, or flights at once where the company wants them first', async () => {
  await openPage('/home')
  const query = { type: 'flight', routeName: 'FlightQuery' }
  await tap('机票')
  expect(route()).toMatchObject({ path: '/choosePsg', query })
  await goBack()
  useLoginStore().userVO.corpPrefConfig = { commonBookConfig: '0' }
  await tap('机票')
  expect(route()).toMatchObject({ path: '/flight/query', query })
})

// The second ticket has no airline, so its flight number and day go out empty although a takeoff
// time is known, and the user's own number stands in for the missing mobile.
it('takes the user to the partner with the tickets not yet flown', async () => {
  await openPage('/home')
  host.answers.getOpenTktAirItem = () => ({
    resultList: [
      { ticktNo: '999-1', airlineCode: 'CA', fltNo: '1501', takeoffTime: '2026-01-06 08:00', mobile: '139' },
      { ticktNo: '999-2', airlineCode: null, takeoffTime: '2026-01-07' },
    ],
  })
  const user = { type: '1', certType: '0', name: 'zhangwei', mobile: '13800010001' }
  await tap('值机')
  expect(route()).toMatchObject({ name: 'Webview', query: { title: '值机' } })
  await goBack()
  expect(asked('getFlightQuillUrl').at(-1)).toMatchObject({
    ...user,
    tktInfo: [
      { ticketNum: '999-1', flightNo: 'CA1501', deptDate: '2026-01-06', mobile: '139' },
      { ticketNum: '999-2', flightNo: '', deptDate: '', mobile: '13800010001' },
    ],
  })

  // Without open tickets the field is left out, not sent as an empty list.
  host.answers.getOpenTktAirItem = () => ({ resultList: [] })
  await tap('值机')
  expect(asked('getFlightQuillUrl').at(-1)).not.toHaveProperty('tktInfo')
})

// The first tap asks and gets an empty address; the second stops before asking, so the count stays
// at one.
it('stays where it is when the partner has no address, or the profile no certificate', async () => {
  await openPage('/home')
  host.answers.getFlightQuillUrl = () => ''
  answerDialogs()
  await tap('航班动态')
  expect(route().name).toBe('Home')
  useLoginStore().userVO.parInfo!.certCardVOAPPs = []
  await tap('航班动态')
  expect(asked('getFlightQuillUrl')).toHaveLength(1)
})

// The second opening falls within the minute and uses the kept answer. The null after 61 seconds
// is kept in the same way, which makes two requests for four openings.
it('is grey while the server says so, and asks once a minute', async () => {
  const isGrey = async () => (await openPage('/home')).find('.velmora-page-grey').exists()
  host.answers.queryEventForUi = () => ({ eventType: '1' })
  expect(await isGrey()).toBe(true)
  expect(await isGrey()).toBe(true)
  expect(asked('queryEventForUi')).toHaveLength(1)

  host.answers.queryEventForUi = () => null
  await wait(61_000)
  expect(await isGrey()).toBe(false)
  expect(await isGrey()).toBe(false)
  expect(asked('queryEventForUi')).toHaveLength(2)
})
