/*
 * Changes flight and train tickets through the pages and compares them with the records of the
 * server. `applyForBusinessClass` and `apply` bring a flight ticket to the point where its
 * application waits for the approvers; the cases go on from there, by withdrawing, going back or
 * looking at the list. The train case needs no approver, but a second confirmation once the new
 * ticket is there.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { findJourney } from '../host/server/world/order/journeys'
import { railOrdersOf } from '../host/server/world/refund/railOrders'
import { samples } from '../host/server/world/samples/ticketSamples'
import { changeableJourneyNo } from '../host/server/world/train/trainItems'
import { openPhone, press, server, ticketOf } from './phone'

const long = { timeout: 120_000 }

/** The first flight between these airports. */
const chooseFlight = (pages: Frame, airports: RegExp) =>
  pages.locator('.flight-item').filter({ hasText: airports }).first().click()

/**
 * Expects the page where the new flight is chosen. It returns only when the page itself shows
 * 申请改签中, so the record can be read straight afterwards.
 */
async function apply(pages: Frame) {
  await pages.getByPlaceholder('必须填写改签原因').fill('会议改期')
  await press('改签')
  await press('送审')
  await pages.getByText('您的改签申请已送审成功').waitFor()
  await press('确认')
  await pages.getByText('申请改签中').waitFor()
}

/**
 * The insurance in its text tells this ticket from the others in the list. Two cases start here,
 * and both need the page to stay on the application.
 */
async function applyForBusinessClass() {
  const pages = await openPhone({ entry: 'CHANGE' })
  await pages
    .locator('article', { hasText: '航空意外险' })
    .getByRole('button', { name: /CZ3102/ })
    .click()
  await chooseFlight(pages, /首都/)
  await press(/^公务舱/)
  await apply(pages)
  return pages
}

it('applies for another flight through the approvers, and withdraws', long, async () => {
  const pages = await applyForBusinessClass()
  // 公务舱 is cabin type "C". While the approvers have it, the ticket stands at "4" and "1";
  // withdrawing turns these into "0" and "4".
  expect(ticketOf(samples.twoLevels)).toMatchObject({
    bcAppStatus: '4',
    apvState: '1',
    bcApplyInfoVOList: [
      { applyBCDesc: '会议改期', applyChgSegments: [{ marketAirLine: 'CZ', cabinType: 'C' }] },
    ],
  })

  await press('撤回送审')
  await pages.getByRole('textbox').fill('会议照常')
  await press('确定')
  await press('确认')
  await pages.waitForURL(/#\/change\/list$/)
  expect(ticketOf(samples.twoLevels)).toMatchObject({ bcAppStatus: '0', apvState: '4' })
})

it('changes both legs of a round trip, and finds back to the list', long, async () => {
  const pages = await openPhone({ path: '/change/list' })
  await press(new RegExp(String(samples.roundTrip)))
  // Both legs have to be ticked, or only one of them would get a new flight.
  await pages.getByRole('checkbox', { name: 'CA1519' }).click()
  await pages.getByRole('checkbox', { name: 'CA1520' }).click()
  await press('确定')
  await chooseFlight(pages, /首都.*虹桥/)
  // The way back is told by the order of the airports, and 06:30 picks one flight for the check
  // below.
  await chooseFlight(pages, /06:30.*虹桥.*首都/)
  await press(/^经济舱/)
  await apply(pages)
  expect(ticketOf(samples.roundTrip).bcApplyInfoVOList[0].applyChgSegments).toMatchObject([
    { sequenceNo: 1, takeOffStn: 'PEK' },
    { sequenceNo: 2, takeOffStn: 'SHA', departureTime: '06:30' },
  ])

  await press('返回')
  await pages.getByRole('button', { name: new RegExp(`${samples.roundTrip}.*申请中`) }).waitFor()
})

it('leads from a change that was sent to its list by the back key, and not forward again', long, async () => {
  const pages = await applyForBusinessClass()

  for (const step of [-1, 1]) {
    // Keeps hold of the page shown before the step. Only when that one is hidden does the text
    // below speak for the page after it; otherwise the second round could pass on the list left
    // from the first.
    const shown = await pages.locator('.velmora-page').elementHandle()
    await pages.evaluate((delta) => history.go(delta), step)
    await shown?.waitForElementState('hidden')
    await pages.locator('article', { hasText: '航空意外险' }).filter({ hasText: '申请改签中' }).waitFor()
    expect(pages.url()).toContain('/change-s/list')
  }
})

it('changes a train ticket and confirms the new one', long, async () => {
  const [order] = railOrdersOf(findJourney(server.world, changeableJourneyNo))
  // No new ticket costs more, so nothing has to be paid first.
  order.passengerVOList[0].trainPrice = 2000
  const pages = await openPhone({ path: '/change/list?journeyType=train' })
  await press(new RegExp(order.outTicketBillNO!))
  await press('申请改签')
  await pages.getByPlaceholder('必须填写改签原因').fill('会议改期')
  await press('申请改签')
  await press('查 询')
  // The space keeps out longer train codes that begin the same, such as G211.
  await press(/G21 /)
  await press('预订')
  await pages.getByText('改签申请已提交').waitFor()
  await press('确认')
  // The application alone doesn't change the ticket; the new one has to be confirmed as well.
  await press('确认改签')
  await press('确定')

  // Waits for the page to show the change before the record is read, as the check below doesn't
  // wait.
  await pages.getByText('(已改签)').waitFor()
  expect(order.passengerVOList).toMatchObject([
    { trainBCStatus: '8', trainChangedTktPO: { trainCode: 'G21' } },
  ])
})
