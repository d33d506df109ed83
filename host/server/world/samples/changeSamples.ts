/** Changes that are under way. Tickets to start one with are among those of `ticketSamples.ts`. */
import type { RailLeg } from '../../../../app/core/records/ticket'
import { at } from '../clock'
import { applyForChange } from '../refund/flightChanges'
import { addFlightTicket, addRailOrder } from './ticketSamples'
import type { World } from '../world'

export const changeSamples = {
  waitsForApprover: 2_601_290_001,
  /** Applied for, and the traveller can carry it out himself. */
  automatic: 2_601_290_002,
  trainHeld: 2_601_290_051,
  trainHeldDearer: 2_601_290_052,
  trainHeldByLegwork: 2_601_290_053,
  trainFailed: 2_601_290_054,
  trainCancelling: 2_601_290_055,
}

/**
 * Shared by the flight and the train changes. It is spread into a new object at each use, so no
 * sample alters it for another.
 */
const application = { applyBCDesc: '会议改期', phoneNo: '13800138000' }

function addFlights(world: World) {
  applyForChange(world, addFlightTicket(world, { journeyNo: changeSamples.waitsForApprover }), {
    ...application,
    selectedApvers: '10003',
    approvalUrgency: '0',
  })
  // The ticket is kept in a variable because its own id has to go into the application.
  const automatic = addFlightTicket(world, { journeyNo: changeSamples.automatic }, { autoTktStatus: '0' })
  const estimate = { applySupplierCFee: '43.00', applySupplierUpClassFee: '0.00' }
  applyForChange(world, automatic, { ...application, ...estimate, tktID: automatic.id })
}

function addTrains(world: World) {
  // The holes skip six people, so the second name is `world.people[7]`.
  const [zhang, , , , , , , ouyang] = world.people
  const later: RailLeg = {
    trainCode: 'G15',
    trainCodeType: '0',
    fromStation: '北京南',
    arriveStation: '南京南',
    fromTime: at(45, '11:00'),
    arriveTime: at(45, '14:28'),
    seatType: '3',
    price: 445,
  }

  // Adds a rail order and then marks its tickets as being changed. `train` is the new ride for the
  // tickets, while `fields` goes onto the order itself.
  function hold(journeyNo: number, trainBCStatus: string, travellers = [zhang], train = later, fields = {}) {
    // One number is drawn and written both on the order and in its application, which ties the two
    // together.
    const applyId = world.nextNumber()
    const order = addRailOrder(
      world,
      { journeyNo, travellers },
      { ...fields, bcApplyId: applyId, trainBCApplyPO: { ...application, applyId, dealTime: Date.now() } },
    )
    for (const [place, ticket] of order.passengerVOList.entries()) {
      // Each ticket gets its own copy of the ride with its own seat: 11F for the first passenger,
      // 12F for the second.
      const trainChangedTktPO = { ...train, trainBox: '06', trainSeatNo: `${place + 11}F` }
      // The ticket is altered in place, so the order that `addRailOrder` returned carries the
      // status and the new ride.
      Object.assign(ticket, { trainBCStatus, trainChangedTktPO })
    }
  }

  hold(changeSamples.trainHeld, '5', [zhang, ouyang])
  // The new seat costs 748.5 where the other samples have 445, which makes this the dearer one.
  hold(changeSamples.trainHeldDearer, '5', [zhang], { ...later, seatType: '2', price: 748.5 })
  hold(changeSamples.trainHeldByLegwork, '5', [zhang, ouyang], later, { ticketModel: '0' })
  // With no travellers or ride given, the defaults apply: 张伟 alone, on the later G15.
  hold(changeSamples.trainFailed, '9')
  hold(changeSamples.trainCancelling, '7')
}

export function addChangeSamples(world: World) {
  addFlights(world)
  addTrains(world)
}
