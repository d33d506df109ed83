/*
 * Collects what an approval form can limit in a flight booking and passes it to the common check,
 * with one item for each fare. Without a form, or when forms are not shown, it returns unchecked.
 */
import { searchesOneWay } from '@/core/records/flight'
import { sumInCents } from '@/data'
import { checkAgainstApprovalForm } from '@/services/rules/booking/cover'
import { tripLeg } from '@/services/rules/flight/legs'
import { chosenInsurances, flightToDestination, lastArrivalCity, type Booking } from './booking'

/** Whether the flights, their prices and the travellers keep to the chosen approval form. */
export async function checkApprovalFormItems(booking: Booking) {
  const { approvalForm, passengers, fares, showApvOrder } = booking
  if (!showApvOrder || !approvalForm) return
  await checkAgainstApprovalForm(approvalForm, passengers, {
    arriveCityList: fares.map(lastArrivalCity),
    journeyTime: tripLeg().depDate,
    approvalControlAirItemList: fares.map((fare, leg) => {
      const [first] = fare.flightVOForAppList
      // Departure comes from the first flight and arrival from this one, so a leg with a change of
      // planes is compared as one trip.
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
}

/** What a leg costs all travellers. */
function approvalUnitPrice(booking: Booking, leg: number) {
  const { price, taxFee, serviceFee, agentServiceFee } = booking.summaries[leg]
  // Fees of 500 + 50 + 10 + 0 for two travellers make 1120. Insurance is added afterwards and not
  // multiplied by the travellers.
  const fees = (price + taxFee + serviceFee + agentServiceFee) * booking.passengers.length
  return sumInCents(fees, insuranceTotal(booking))
}

/** The forms count the copies of one traveller, on a one-way trip only. */
function insuranceTotal(booking: Booking) {
  const counted = searchesOneWay(booking.params) ? chosenInsurances(booking) : []
  // A price that is missing or not a number counts as 0; otherwise NaN would spread to the whole
  // sum.
  return counted.reduce((total, { count, salePrice }) => total + count * (Number(salePrice) || 0), 0)
}
