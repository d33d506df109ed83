/*
 * Lets approvers decide on journeys, a refund and a travel order in the pages, and compares the
 * outcome with the records in `server.world`. Most steps go through `decide`, which gives the
 * reason, and `closeAlert`, which waits for the message of success. A record is read only after
 * that message, when the decision has been answered. Among the journeys, state "2" still waits for
 * an approver, "3" is passed and "4" rejected.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { tokens } from '../host/server/world/approval/approvalLinks'
import { toApprove } from '../host/server/world/samples/approvalSamples'
import { findJourney } from '../host/server/world/order/journeys'
import { findTicket } from '../host/server/world/refund/tickets'
import { findTravelOrder } from '../host/server/world/approval/travelOrders'
import { openPhone, press, server } from './phone'

const openList = (user: string) => openPhone({ user, entry: 'APPROVAL' })
const stateOf = (journeyNo: number) => findJourney(server.world, journeyNo).jourState
/**
 * The checkbox is the one control named after its journey, so it also serves to find the row and
 * to tell that a list has loaded.
 */
const markOf = (pages: Frame, journeyNo: number) =>
  pages.getByRole('checkbox', { name: `选择行程${journeyNo}` })

async function decide(pages: Frame, button: string, reason: string) {
  await press(button)
  // Passing and rejecting both ask for a reason, and the pattern fits the field of either.
  await pages.getByRole('textbox', { name: /原因/ }).fill(reason)
  await press('确定')
}

async function closeAlert(pages: Frame, message: string) {
  const alert = pages.getByRole('alertdialog').filter({ hasText: message })
  await alert.getByRole('button').click()
  // Waits until the alert is gone, so that the next press doesn't meet a page that is still
  // covered.
  await alert.waitFor({ state: 'detached' })
}

it('takes a journey from the list through both levels', async () => {
  const journeyNo = toApprove.twoLevels
  async function openAndPass(user: string) {
    const pages = await openList(user)
    // The button in the row opens the journey; the checkbox beside it would only choose it for a
    // batch.
    await pages
      .locator('.row', { has: markOf(pages, journeyNo) })
      .getByRole('button')
      .click()
    await decide(pages, '通过', '同意')
    return pages
  }

  const first = await openAndPass('chenjing')
  // The first level also chooses who decides next. The wait for value 2 makes sure that the wheel
  // has moved before 确认 takes its choice.
  await first.getByRole('spinbutton').press('ArrowDown')
  await first.locator('[role=spinbutton][aria-valuenow="2"]').waitFor()
  await press('确认')
  await closeAlert(first, `您已通过${journeyNo}的行程`)
  // Passed once, but the second level is still to come, so the state isn't "3" yet.
  expect(stateOf(journeyNo)).toBe('2')

  const second = await openAndPass('suntao')
  await closeAlert(second, `您已通过${journeyNo}的行程`)
  await second.getByText('已通过', { exact: true }).waitFor()
  await press(/查看历史/)
  await second.getByText('二级审批人：孙涛').waitFor()
})

it('passes two journeys at once, which then stand on the other tab', async () => {
  const pages = await openList('chenjing')
  const chosen = [toApprove.roundTrip, toApprove.car]
  for (const journeyNo of chosen) await markOf(pages, journeyNo).click()
  await decide(pages, '批量通过', '同意')
  await closeAlert(pages, '批量审批通过成功')
  // `count` doesn't wait. Without a row that has to stay, a list still loading would also give 0.
  await markOf(pages, toApprove.abroad).waitFor()
  expect(await markOf(pages, toApprove.car).count()).toBe(0)
  // The journey that wasn't chosen keeps its "2".
  expect([...chosen, toApprove.abroad].map(stateOf)).toEqual(['3', '3', '2'])

  await pages.getByRole('tab', { name: '已通过' }).click()
  await pages.getByRole('button', { name: /用车.*已通过/ }).waitFor()
})

it('rejects by the link of a text message, with nobody signed in', async () => {
  // The token in the address takes the place of a login; `user` is empty.
  const path = `/newApproval/detail?token=${tokens.toDecide}`
  const pages = await openPhone({ client: 'browser', user: '', path })
  await decide(pages, '拒绝', '请改乘高铁')
  await closeAlert(pages, `您已拒绝${toApprove.byLink}的行程`)
  await pages.getByRole('definition').getByText('审批拒绝').waitFor()
  expect(stateOf(toApprove.byLink)).toBe('4')
})

it('passes a refund application and a travel order', async () => {
  const pages = await openList('chenjing')
  await markOf(pages, toApprove.car).waitFor()
  // The name of the kind now shown opens the choice, and the next press takes another kind.
  await press('行程审批')
  await press('退改审批')
  await pages
    .locator('.row', { has: markOf(pages, toApprove.refund) })
    .getByRole('button')
    .click()
  await decide(pages, '通过', '同意')
  await closeAlert(pages, '您已通过的退改审批冯雪')
  await pages.getByText('审批意见:同意').waitFor()
  expect(findTicket(server.world, `999-${toApprove.refund}`).apvState).toBe('2')

  await press('返回')
  // After going back, the list still has to show refunds and changes, not journeys.
  await markOf(pages, toApprove.change).waitFor()
  await press('退改审批')
  await press('出差单审批')
  await press(/北京、广州/)
  await decide(pages, '通过', '同意')
  await closeAlert(pages, '您已通过 张伟 的出差单审批')
  await pages.waitForURL(/type=travelApv/)
  expect(findTravelOrder(server.world, 70_203).status).toBe('3')
})
