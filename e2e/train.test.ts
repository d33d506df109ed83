/*
 * Books, grabs and changes train tickets through the pages and compares the resulting items with
 * the server's world. chooseTrain leads to an open train two days ahead, and orderedItem presses
 * the order button and finds the journey that this adds. Most of these flows are long, so the
 * tests raise their time limit to 90 seconds.
 */
import { expect, it } from 'vitest'
import { changeableJourneyNo } from '../host/server/world/train/trainItems'
import { findJourney } from '../host/server/world/order/journeys'
import { at, dateText } from '../host/server/world/clock'
import { openPhone, press, server } from './phone'

/** From the traveller choice to a train to Shanghai on the day after tomorrow. */
async function chooseTrain(trainCode: string) {
  const pages = await openPhone({ entry: 'TRAIN-CHOOSE-PSG' })
  await press('下一步')
  await press('选择到达地')
  await press('上海')
  await press('查 询')
  // The strip takes no taps until today's trains have come.
  const day = pages.getByRole('button', { name: dateText(at(2)).slice(5), disabled: false })
  await day.click()
  // The space after the code keeps G7 from matching a train such as G71.
  await press(new RegExp(`${trainCode} `))
  return pages
}

async function orderedItem() {
  // Remembers the journeys by identity before the order is sent, so the new one is simply the one
  // not in the set. Taken after the press, the set could already contain it.
  const known = new Set(server.world.journeys)
  await press('预 订')
  const created = () => server.world.journeys.find((journey) => !known.has(journey))
  // The server may answer a good while after the press, so the lookup is repeated for up to 20
  // seconds.
  await expect.poll(created, { timeout: 20_000 }).toBeDefined()
  return created()!.trainItemVOList![0]
}

it('books a window seat in a direct train', { timeout: 90_000 }, async () => {
  const pages = await chooseTrain('G7')
  await press('经停站')
  await pages.getByRole('row', { name: '到 上海虹桥' }).waitFor()
  await press('关闭')
  await press('订')
  await press('1A')

  const item = await orderedItem()
  expect(item).toMatchObject({ trainCode: 'G7', ticketModel: '1', price: 553.5, chooseSeats: '1A' })
  // The number is looked for on the outer page, since the booking has left the frame by then.
  await pages.page().getByText(String(item.journeyNo)).first().waitFor()
})

it('grabs a sold-out seat, with another train and class', { timeout: 90_000 }, async () => {
  const pages = await chooseTrain('G3')
  await press('抢')
  await press('立即抢票')
  await press(/备选车次/)
  await pages.getByRole('checkbox', { name: 'Z281' }).click()
  // A double tap must count as one: the following steps still need the grab form, with Z281 kept
  // as the other train.
  await pages.getByRole('button', { name: '确定' }).dblclick()
  await press(/备选坐席/)
  await pages.getByRole('checkbox', { name: '高级软卧' }).click()
  await press('确定')
  // Waiting for the new amount makes sure that the added class has been counted before the order
  // goes out.
  await pages.getByRole('button', { name: '¥905.00' }).waitFor()

  // The added sleeper class comes before the seat chosen first, and each entry carries its own
  // price. Matching is by position, so a different order of the two fails.
  expect(await orderedItem()).toMatchObject({
    trainCode: 'G3',
    grabTicketFlag: '1',
    grabCloseTime: `${dateText(at(2))} 16:10:00`,
    grabTrainNOVOList: [{ trainCode: 'Z281' }],
    grabTrainSeatVOList: [
      { seatType: '4', seatTypePrice: 878, trainType: '1' },
      { seatType: '3', seatTypePrice: 553.5, trainType: '0' },
    ],
  })
})

it('changes a ticket through the SMS check', { timeout: 90_000 }, async () => {
  // Needed before the order is sent, or the code prompt that the test fills in below may not
  // appear.
  server.wish('trains: accounts need an SMS code')
  const pages = await openPhone({ entry: 'ALERTTRAIN', argument: String(changeableJourneyNo) })
  await press('查 询')
  await press(/G21 /)
  await press('预订')
  await pages.getByPlaceholder('请输入验证码').fill('123456')
  await press('确定')
  await press('确认')
  await pages.getByText('改签申请已提交').waitFor()
  await press('确认')

  // The closing "$" allows nothing after the parameter, so the page must have been reached by the
  // success route alone.
  await pages.waitForURL(/#\/change\/trainDetail\?routeParams=exchangeSuccess$/)
  // The passenger keeps the original ticket, and the new train hangs below it as the changed one.
  expect(findJourney(server.world, changeableJourneyNo).trainItemVOList![0].passengerVOList).toMatchObject([
    { trainBCStatus: '5', trainChangedTktPO: { trainCode: 'G21' } },
  ])
})

it(
  'books a transfer from a travel order’s plan, with an account that it links on the way',
  { timeout: 90_000 },
  async () => {
    const pages = await openPhone({ entry: 'TRAVEL' })
    await press(/待使用/)
    await pages.getByRole('button', { name: '去预订' }).nth(2).click()
    await pages.getByText('元起').waitFor()
    await pages.getByRole('tab', { name: '中转' }).click()
    await press(/D351 全程/)
    await press('同意')
    await press('预订')

    // The present account has to be unlinked first; only then does the test go on to link another.
    await press('解绑')
    await press('确定')
    await press('去绑定')
    await pages.getByPlaceholder('请输入用户名').fill('zhangwei88')
    await pages.getByPlaceholder('请输入密码').fill('secret')
    await pages.getByPlaceholder('请输入证件号后四位').fill('1234')
    // all() doesn't wait for anything. It's enough here because the fields filled above already
    // show that the form is open.
    for (const consent of await pages.getByRole('checkbox').all()) await consent.press('Space')
    await press('关联12306账号')

    expect(await orderedItem()).toMatchObject({ trainCode: 'D351', trainTransfer: '1' })
    // The request is checked besides the item, as it shows that the travel order's number was
    // passed on as a number. The seat index 0 is a real choice, which a test for truth would lose.
    const order = server.requests.find(({ url }) => url.includes('createTrainTransferItem'))
    expect(order?.data?.requestObject).toMatchObject({ bizTripSlipId: 70_201, sequenceOneSeatIndex: 0 })
  },
)
