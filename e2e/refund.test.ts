/*
 * Walks four refunds, two of flights and two of trains, from the list or the search to the state
 * that the server keeps. Each test first cuts the world down to one sample journey, then opens the
 * pages, acts as the user and reads the ticket or rail order back. The screen is awaited before
 * the world is read, since the server changes it only once the request has come in.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { findJourney } from '../host/server/world/order/journeys'
import { railOrdersOf } from '../host/server/world/refund/railOrders'
import { samples } from '../host/server/world/samples/ticketSamples'
import { railwayCode } from '../host/server/world/train/trainAccounts'
import { openPhone, press, server, ticketOf } from './phone'

/**
 * Looks the order up again at each call, so call it after the step whose result is wanted.
 */
const railOrderOf = (journeyNo: number) => railOrdersOf(findJourney(server.world, journeyNo))[0]

/** Other subjects' journeys would push a sample off the first page. */
function keepOnly(journeyNo: number) {
  // The journey is found before the list is replaced. Call this before openPhone, or the pages may
  // already have loaded the longer list.
  server.world.journeys = [findJourney(server.world, journeyNo)]
}

async function addPicture(pages: Frame) {
  // The screenshot serves as a real PNG without a fixture file. It is as wide as the phone's
  // viewport, 375 pixels, which the first test uses to recognise it.
  const buffer = await pages.page().screenshot()
  await pages.getByLabel('添加图片').setInputFiles({ name: '证明.png', mimeType: 'image/png', buffer })
}

it('sends a non-voluntary refund with a picture to its approvers, and withdraws it', async () => {
  keepOnly(samples.twoLevels)
  const pages = await openPhone({ entry: 'REFUND' })
  await press(/出发日期/)
  await press('请选择退票类型及原因')
  await pages.getByRole('radio', { name: '病退原因' }).click()
  await pages.getByPlaceholder('必须填写退票说明').fill('住院')
  await press('确认退票原因')
  await addPicture(pages)
  await press('申请退票')
  await press(/1级审批人/)
  await press('赵敏')
  await press('送审')
  await pages.getByText('您的退票申请已送审成功').waitFor()
  await press('确认')

  await pages.getByText('申请退票中').waitFor()
  // An array matches only at equal length, so this also proves that there is just one application.
  expect(ticketOf(samples.twoLevels).bcApplyInfoVOList).toMatchObject([
    { refundType: '1', tktrfdRemark: '病退原因', selectedApvers: '10005,10006' },
  ])
  await press(/出发日期/)
  const picture = pages.getByRole('button', { name: '附件1' }).locator('img')
  // naturalWidth stays 0 until the image has loaded, hence the poll. A width of 375 shows that the
  // uploaded picture came back from the server and not some icon.
  await expect
    .poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth), { timeout: 20_000 })
    .toBe(375)

  await press('撤回送审')
  await pages.getByPlaceholder('请输入撤回送审原因').fill('已出院')
  await press('确定')
  await pages.getByText('撤回送审成功').waitFor()
  await press('确认')
  await pages.getByText('可退票').waitFor()
})

it("refunds one passenger's train ticket through the SMS check", async () => {
  keepOnly(samples.trainForTwo)
  // The wish belongs to this test's server and ends with it. It must be made before the steps that
  // lead to the SMS check.
  server.wish('trains: accounts need an SMS code')
  const pages = await openPhone({ entry: 'REFUND', client: 'android' })
  // Only a train journey is left, so the flight list that opens first is empty. The test then
  // switches to the train list by hand.
  await pages.getByText('暂无订单').waitFor()
  await press('机票退票')
  await press('火车票退票')
  await press(/欧阳/)
  // Index 1 is the second passenger's button; the final check expects the first passenger's status
  // to stay '0' while the second's becomes '1'.
  await pages.getByRole('button', { name: '去退票' }).nth(1).click()
  await pages.getByPlaceholder('请输入退票原因').fill('不去了')
  await press('申请退票')
  await pages.getByPlaceholder('请输入验证码').fill(railwayCode)
  await press('确定')
  await pages.getByText('核验通过').waitFor()
  await press('确认')
  await pages.getByText('退票申请已提交').waitFor()
  await press('确认')

  await pages.getByText('申请中').waitFor()
  expect(railOrderOf(samples.trainForTwo).passengerVOList).toMatchObject([
    { trainBCStatus: '0' },
    { trainBCStatus: '1' },
  ])
})

it('finds a ticket by name and refunds it on the classic page', async () => {
  keepOnly(samples.automatic)
  const pages = await openPhone({ path: '/refund/search?type=RefundList&isFlight=true' })
  await pages.getByPlaceholder('请输入旅客姓名').fill('张伟')
  await pages.getByPlaceholder('请输入旅客姓名').press('Enter')
  await press(/票号/)
  await pages.getByPlaceholder('必须填写退票说明').fill('会议取消')
  await addPicture(pages)
  await press('附件1')
  await pages.getByText('大图').click()
  await press('确认')
  // decode() rejects when the image can't be drawn, so a broken enlargement fails here although
  // its element is visible.
  await pages
    .getByRole('img', { name: '附件', exact: true })
    .evaluate((image: HTMLImageElement) => image.decode())
  await press('返回')
  await press('申请退票')
  await pages.getByText('您的退票申请已经提交').waitFor()
  await press('确认')

  await pages.getByText('退票申请中').waitFor()
  // The stored path ends in digits and ".png", so the file is kept under a name of the server's
  // own and not under the uploaded one.
  expect(ticketOf(samples.automatic).bcApplyInfoVOList).toMatchObject([
    {
      applyBCDesc: '会议取消',
      autoRefund: '0',
      attachList: [{ filePath: expect.stringMatching(/\/\d+\.png$/) }],
    },
  ])
})

it('pays the legwork fee of a train refund first', async () => {
  keepOnly(samples.trainByLegwork)
  const pages = await openPhone({ path: '/refund/searchList?keywords=张伟&isFlight=false' })
  await press(/订单号/)
  await pages.getByRole('button', { name: '申请退票' }).nth(1).click()
  await press('跑腿退票')
  await pages.getByText('补款金额').waitFor()
  await pages.getByRole('radio').last().click()
  await pages.locator('.velmora-foot button').last().click()
  // The poll reads the flag from this one object again and again, so it sees the change only while
  // the server updates the passenger in place.
  const unpaid = railOrderOf(samples.trainByLegwork).passengerVOList[1]
  await expect.poll(() => unpaid.trainRefundRepayFlag, { timeout: 20_000 }).toBe('0')
})
