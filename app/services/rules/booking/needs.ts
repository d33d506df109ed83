import { useJourneyStore, usePsgStore, type Need } from '@/core'

const queryPages = {
  flight: 'FlightQuery',
  train: 'TrainQuery',
  hotel: 'HotelQuery',
  car: 'RentCarList',
  coach: 'CoachQuery',
}

/** For a flow's first page: the travellers are chosen, or come from the journey that the booking extends. */
export const needsTravellers = (type: keyof typeof queryPages): Need => ({
  isMet: () => usePsgStore().selectPsg.length > 0 || useJourneyStore().journeyVO,
  chosenAt: { name: 'ChoosePsg', query: { type, routeName: queryPages[type] } },
})
