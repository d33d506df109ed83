/*
 * Turns a chosen coach trip and the selected travellers into an order and places it. Submission
 * validates first and builds the request afterwards; the building relies on what validation has
 * established, such as at least one traveller. Travellers and contact are not passed along but
 * read from the passenger store in both steps.
 */
import { hybridNewOrderDetail, stopAtFault, useLoginStore, usePsgStore } from '@/core'
import type { CoachSeat } from '@/core/records/coach'
import { createCoachItem } from '@/services/coach'
import { checkOrderContact } from '@/services/rules/booking/contact'
import { placeOrder } from '@/services/rules/booking/placeOrder'
import { validatePassengerBasic } from '@/services/rules/travellers/passengers'
import { activeTravellers, defaultCertificate } from '@/services/travellers'
import type { PriceItem } from '@/widgets/booking/prices'
import type { ChosenTrip } from '../shared/trip'

/** For one traveller. */
export const priceRows = ({ fullPrice, managementFee, serviceFee }: CoachSeat): PriceItem[] => [
  { name: '成人票', value: fullPrice },
  ...(managementFee ? [{ name: '管理费', value: Number(managementFee) }] : []),
  ...(Number(serviceFee) ? [{ name: '技术服务费', value: Number(serviceFee) }] : []),
]

function people() {
  const { selectPsg, defaultContact } = usePsgStore()
  return {
    travellers: activeTravellers(selectPsg),
    contact: defaultContact,
  }
}

async function validateCoachOrder({ agreeNotice }: ChosenTrip) {
  const { travellers, contact } = people()
  // Faults are listed in the order they should be told: the unticked notice comes before the
  // missing travellers.
  await stopAtFault([
    [!agreeNotice, '请确认乘客信息及退改签规则，并认真阅读并同意遵守'],
    [!travellers.length, '请选择乘客'],
  ])
  // Travellers are checked one after another, so the user hears of one problem at a time.
  for (const traveller of travellers) {
    const certificate = defaultCertificate(traveller)
    // The assertion on the next line depends on this check stopping the run when there is no
    // certificate.
    await stopAtFault([[!certificate, `${traveller.hostName || traveller.parChnName} 证件未选择`]])
    await validatePassengerBasic(traveller, certificate!)
  }
  await checkOrderContact(contact)
}

function buildCoachOrderRequest({ depDate, depStation, privateBook, tickets, seatInfo }: ChosenTrip) {
  const { corpId, corpCode } = useLoginStore().userVO
  const { travellers, contact } = people()
  // A parId above zero gives isTempPsg '0'. Zero, a negative or a missing one gives '1', because
  // Number(undefined) is NaN and NaN > 0 is false.
  const psgVOList = travellers.map((traveller) => ({
    certType: defaultCertificate(traveller)?.type,
    certNo: defaultCertificate(traveller)?.certNO,
    psgParId: traveller.parId,
    psgName: traveller.parChnName,
    mobile: traveller.mobile,
    isTempPsg: Number(traveller.parId) > 0 ? ('0' as const) : ('1' as const),
  }))
  // Reading psgVOList[0] would throw on an empty list, so validation has to come first.
  return {
    provinceCode: depStation.provinceCode?.toString(),
    scheduleCode: tickets.scheduleCode,
    departDate: depDate,
    departTime: tickets.depTime,
    startStationCode: tickets.depStationCode,
    reachStationCode: tickets.arrStationCode,
    contactsName: contact?.parChnName,
    contactsPhone: contact?.mobile,
    contactsIdNo: psgVOList[0].certNo,
    ticketType: tickets.scheduleType,
    seatType: seatInfo.seatType,
    vehicleType: seatInfo.vehicleType,
    price: seatInfo.fullPrice,
    technicalServiceFee: seatInfo.serviceFee,
    corpId,
    corpCode,
    privateBookingType: privateBook,
    psgVOList,
  }
}

export async function submitCoachOrder(trip: ChosenTrip) {
  await validateCoachOrder(trip)
  // The request is built inside the callback, from the trip and store as they are when placeOrder
  // calls it.
  await placeOrder(trip, () => createCoachItem(buildCoachOrderRequest(trip)), hybridNewOrderDetail)
}
