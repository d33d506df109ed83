/*
 * Follows travel orders from writing and approval to the bookings made from their plans. The tests
 * reach the booking form through chooseFlight, or the train search from an edition form, and check
 * either the stored order or the request that the pages sent. What they guard above all is that
 * the link between order and booking survives the way from page to page.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { marlundForms } from '../host/server/world/approval/marlundForms'
import { travelOrders } from '../host/server/world/approval/travelOrders'
import { openPhone, press, searchFlightsTo, server } from './phone'

/** From the list of flights to the booking form. */
async function chooseFlight(pages: Frame) {
  // Takes the first flight from that airport, whichever it is, so the tests must not rely on a
  // flight number.
  await pages.getByRole('button', { name: '首都' }).first().click()
  await press('订')
  await pages.getByRole('heading', { name: '机票预订' }).waitFor()
}

it('writes an order, sends it for approval and withdraws it', async () => {
  const pages = await openPhone({ entry: 'TRAVEL' })
  await press('新建')
  await pages.getByPlaceholder('请填写出差目标').fill('华南渠道走访')
  // Both dates are confirmed as the picker offers them, so the test holds on any day.
  for (const end of ['开始', '结束']) {
    await press(`${end}日期 请选择日期`)
    await press('确定')
  }
  await press('出发城市 请选择城市')
  await press('北京')
  await press('到达城市 请选择城市')
  await press('广州')
  await press(/请添加出差人员/)
  await pages.getByRole('checkbox', { name: '张伟' }).click()
  await press('添 加')
  await press('保存')

  await press('送审')
  await press('确定送审')
  await press('确认')
  await pages.getByText('待审批').waitFor()
  // The new order is expected at the head of the list. The same object is read again after the
  // withdrawal, so the last check relies on the server changing it in place.
  const [order] = travelOrders(server.world)
  // The cities were chosen by name but are stored as codes: 北京 becomes BJS and 广州 becomes CAN.
  expect(order).toMatchObject({
    matter: '华南渠道走访',
    status: '1',
    bizTripSlipAirVOs: [{ takeoffCity: 'BJS', arriveCity: 'CAN' }],
    history: [{ apverName: '陈静' }],
  })

  await press('撤回送审')
  await pages.getByRole('textbox', { name: '撤回送审' }).fill('日期有变')
  await press('确定')
  await press('确认')
  await pages.getByText('已保存').waitFor()
  expect(order.status).toBe('0')
})

it('books a flight from an approved plan in the browser', async () => {
  const pages = await openPhone({ client: 'browser' })
  await press('出差单')
  await press(/待使用/)
  await press('去预订')
  await chooseFlight(pages)
  await pages.getByText('70201').waitFor()
  await pages.getByRole('checkbox', { name: '我已确认' }).click()
  await press('预 订')
  // Without an insurance.
  await press('取消')

  await pages.waitForURL(/#\/bookFinish/)
  // Both the order and the one flight within its plan must be named in the request; the order's
  // number alone would not say which part was used.
  expect(server.requests.find(({ url }) => url.includes('createJourney'))?.data?.requestObject).toMatchObject(
    { relatedTripSlipNo: 70_201, relatedTripSlipAirUnitNo: 7_020_110 },
  )
})

it('chooses an order and the item of a form for a booking, which stays as it was', async () => {
  const pages = await openPhone({ client: 'browser' })
  await press('机票')
  await press('下一步')
  await searchFlightsTo('上海')
  await chooseFlight(pages)
  const agreement = pages.getByRole('checkbox', { name: '我已确认' })
  // Ticked before the two detours on purpose: the last check shows that the form wasn't built anew
  // on the way back.
  await agreement.click()

  await press(/出差单\s*非必填/)
  await press(/待使用/)
  await press('去预订')
  await press(/审批单\s*请选择出差单/)
  await pages.getByRole('radio', { name: '50302' }).click()
  await press('去预订')

  // Choosing the form must not drop the order chosen before it, so both are looked for at the end.
  await pages.getByRole('button', { name: /审批单\s*50302/ }).waitFor()
  await pages.getByRole('button', { name: /出差单\s*70201/ }).waitFor()
  expect(await agreement.isChecked()).toBe(true)
})

it('books the train of an edition form from the station that the user chooses', async () => {
  const trainBook = { canBook: true, highestSeat: '<b>二等座</b><img src="x" onerror="alert(1)">' }
  // Replaces one answer of this test's server before the pages ask for it. The third form is
  // copied for each request, so the shared sample isn't changed.
  server.answers.marlundQueryDetailByApprovalFormNo = () => ({ ...marlundForms(server.world)[2], trainBook })
  const pages = await openPhone({ path: '/travelorder-marlund/list' })
  await press(/ML2601003/)
  const train = pages.getByRole('region', { name: '火车' })
  // count() doesn't wait, so the bold text is awaited first. Otherwise the check for no image
  // would pass on a region that is still empty.
  await train.locator('b').waitFor()
  expect(await train.locator('img').count()).toBe(0)

  await train.getByRole('button', { name: '去预订' }).click()
  await press('确认')
  const stations = pages.getByRole('dialog', { name: '选择站点' })
  // Only the exact name is taken, as a city may have further stations whose names begin with it.
  await stations.getByText('汕头', { exact: true }).click()
  await stations.getByRole('button', { name: '确认' }).click()
  // The heading shows the chosen station as the departure, so the choice has reached the train
  // search.
  await pages.getByRole('heading', { name: /汕头.*广州/ }).waitFor()
})
