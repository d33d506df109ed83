/** What the pages of the train flow can't work without. */
import { useRefundStore, useTrainStore, type Need } from '@/core'
import type { TrainParams } from '@/core/records/train'
import { isEmptyObject } from '@/data'
import { needsTravellers } from '@/services/rules/booking/needs'
import { isDecided } from '@/services/rules/refund/decide'

/** A flag of the address; "false" is a text too. */
export const isSet = (flag: unknown) => Boolean(flag) && flag !== 'false'

const travellers = needsTravellers('train')

const change = () => useRefundStore().alertJourneyVO

/** A change takes its travellers from the old ticket. */
export const needsToSearch: Need[] = [
  { isMet: ({ query }) => !isSet(query.changeJourney) || (change().trainItemVO && !isDecided(change())) },
  { ...travellers, isMet: (route) => isSet(route.query.changeJourney) || travellers.isMet(route) },
]

const record = () => useTrainStore().trainParams
const isSearched = ({ isDraft, changeJourney }: TrainParams) =>
  !isDraft && !(changeJourney && isDecided(change()))

/**
 * A part of the working record. Without any record the flow begins again; otherwise the user has stepped to a page that
 * things have moved on from, and goes back.
 */
export const needsOfTrain = (isMet: (params: TrainParams) => unknown): Need[] => [
  { isMet: () => !isEmptyObject(record()), chosenAt: { name: 'TrainQuery' } },
  { isMet: () => isSearched(record()) && isMet(record()) },
]

/** For the pages behind the list. */
export const needsOfChoice = (isMet: (params: TrainParams) => unknown) =>
  needsOfTrain((params) => !params.isOrdered && isMet(params))
