/*
 * Builds journeys that differ in what stands between them and being submitted: approval, password,
 * policy or payment. `addFlight` makes four of them from the same flight and varies just the day
 * and the fields on journey or item. The fifth holds a train ticket and gets two payment entries.
 * The journey numbers are exported so that other code can find a given case.
 */
import type { Journey } from '../order/journeyRecord'
import { createJourney, flightItem, trainItem } from '../order/journeys'
import { notePayment } from '../order/payments'
import type { World } from '../world'

export const toSubmit = {
  /** Needs no approval, but the transaction password; it may be paid too. */
  withPassword: 2_601_180_001,
  twoLevels: 2_601_180_002,
  againstPolicy: 2_601_180_003,
  /** May be sent urgently and paid at once. */
  urgentWithPay: 2_601_180_004,
  /** A train ticket that has been paid, and partly paid back. */
  paid: 2_601_180_005,
}

const beijing: [string, string, string, string] = ['PEK', '北京', '首都国际机场', 'T3']
const chengdu: [string, string, string, string] = ['CTU', '成都', '双流国际机场', 'T2']

export function addJourneysToSubmit(world: World) {
  const [booker] = world.users
  const travellers = world.people.slice(0, 1)

  // `fields` goes onto the journey and `violation` onto its flight item. The days passed in run
  // from 41 to 44, so no two of these flights fall on the same day.
  function addFlight(journeyNo: number, day: number, fields: Partial<Journey>, violation = {}) {
    const leg = { from: beijing, to: chengdu, flight: 'CA4102', airline: '国航', day }
    const flight = flightItem(world, travellers, { ...leg, leaves: '08:30', arrives: '11:35' }, 1280)
    const items = { airItemVOList: [{ ...flight, ...violation }] }
    // The fields are assigned after creation, so they win over whatever `createJourney` has set.
    Object.assign(createJourney(world, { booker, travellers, items, journeyNo }), fields)
  }

  addFlight(toSubmit.withPassword, 41, { needApv: '0', airItemPayStatus: '', isPayPwd: '1', bookType: '2' })
  addFlight(toSubmit.twoLevels, 42, { apvruleId: 402, jourHighestApvLevel: '2', sendApvMode: '0' })
  // The policy price of 320 is given twice, as the journey's amount and on the flight itself; keep
  // the two equal.
  addFlight(
    toSubmit.againstPolicy,
    43,
    { amountPolicyPrice: 320 },
    {
      contrPolicy: '1',
      contrContent: '未选择前后2小时最低价',
      contrReason: '会议时间无法调整',
      policyPrice: 320,
    },
  )
  addFlight(toSubmit.urgentWithPay, 44, { airItemPayStatus: '0', sendApvMode: '0', bookType: '2' })

  const ride = { train: 'G87', from: '北京西', to: '成都东', day: 45, leaves: '07:00', arrives: '14:31' }
  const items = { trainItemVOList: [trainItem(world, travellers, ride, 778.5)] }
  const paid = createJourney(world, { booker, travellers, items, journeyNo: toSubmit.paid })
  // The state is set directly, without going through the steps of `moveJourney`.
  Object.assign(paid, { needApv: '0', jourState: '6', airItemPayStatus: '1', bookType: '2' })
  notePayment(world, paid, { payAmount: 798.5 })
  // The second entry is money going back, told apart by its `payState` and not by a minus sign. Of
  // the 798.5 paid, 15 is returned, which leaves 783.5.
  notePayment(world, paid, { payAmount: 15, payState: '6', remark: '实际出票价低于预订价，退回差额' })
}
