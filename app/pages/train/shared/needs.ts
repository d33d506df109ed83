/** What the pages of the train flow can't work without. */
import { useRefundStore, useTrainStore, type Need } from '@/core'
import type { TrainParams } from '@/core/records/train'
import { needsTravellers } from '@/services/rules/booking/needs'

/** A flag of the address; "false" is a text too. */
export const isSet = (flag: unknown) => Boolean(flag) && flag !== 'false'

const travellers = needsTravellers('train')

/** A change takes its travellers from the old ticket. */
export const needsToSearch: Need[] = [
  { isMet: ({ query }) => !isSet(query.changeJourney) || useRefundStore().alertJourneyVO.trainItemVO },
  { ...travellers, isMet: (route) => isSet(route.query.changeJourney) || travellers.isMet(route) },
]

/** A part of the working record, which begins on the query page. */
export const needsOfTrain = (isMet: (params: TrainParams) => unknown): Need => ({
  isMet: () => isMet(useTrainStore().trainParams),
  chosenAt: { name: 'TrainQuery' },
})
