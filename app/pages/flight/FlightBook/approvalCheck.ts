import { stopWithAlert } from '@/core'
import { approvalItemCheck } from '@/services/approval'
import { tripLeg } from '@/services/rules/flight/legs'
import { chosenInsurances, flightToDestination, lastArrivalCity, type Booking } from './booking'

/** Whether the flights, their prices and the travellers keep to the chosen approval form. */
export async function checkApprovalFormItems(booking: Booking) {
  const { approvalForm, passengers, fares, showApvOrder } = booking
  if (!showApvOrder || !approvalForm) return
  const answer = await approvalItemCheck({
    approvalBasicInfoId: approvalForm.approvalBasicInfoId,
    applyApprovalFormNo: approvalForm.applyApprovalFormNo,
    parVOList: passengers
      .filter(({ parId }) => parId)
      .map(({ parId, parChnName, parEngName, parreMark, remarkDisplay }) => ({
        parId,
        chngName: parChnName,
        enggName: parEngName,
        ...(remarkDisplay === '0' && { parreMark }),
      })),
    psgNameList: passengers.filter(({ parId }) => !parId).map(({ parChnName }) => parChnName),
    arriveCityList: fares.map(lastArrivalCity),
    journeyTime: tripLeg().depDate,
    approvalControlAirItemList: fares.map((fare, leg) => {
      const [first] = fare.flightVOForAppList
      const last = flightToDestination(fare)
      return {
        airItemId: approvalForm.controlItemId,
        ticketDeparture: first.departureCityName,
        ticketArrival: last.arrivalCityName,
        departureCity: first.departureCity,
        arriveCity: last.arrivalCity,
        departureDate: first.departureDate,
        unitPrice: approvalUnitPrice(booking, leg),
        discount: fare.discount,
        highestCabin: first.cabinType,
      }
    }),
  })
  if (answer?.errorMsg) await stopWithAlert(answer.errorMsg)
}

/** What a leg costs all travellers. */
function approvalUnitPrice(booking: Booking, leg: number) {
  const { price, taxFee, serviceFee, agentServiceFee } = booking.summaries[leg]
  return (price + taxFee + serviceFee + agentServiceFee) * booking.passengers.length + insuranceTotal(booking)
}

/** The forms count the copies of one traveller, on a one-way trip only. */
function insuranceTotal(booking: Booking) {
  const counted = booking.params.queryFlightType === '1' ? chosenInsurances(booking) : []
  return counted.reduce((total, { count, salePrice }) => total + count * (Number(salePrice) || 0), 0)
}
