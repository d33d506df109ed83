import { defineStore } from 'pinia'
import { watchEffect } from 'vue'
import { useCoachStore, useJourneyStore } from '@/core'
import type { CoachParams } from '@/core/records/coach'
import { currentUser } from '@/core/visit'
import { firstFault, shanghai, today } from '@/data'
import { isTrainPrivateSwitchOpen } from '@/services/rules/booking/permissions'

/** The working record as this page edits it. */
export type Search = CoachParams & Required<Pick<CoachParams, 'depDate' | 'privateBook'>>

export const historyKey = 'coachItemHistory'

export const lastDayOnSale = () => shanghai().add(15, 'day').format('YYYY-MM-DD')

/** What the page remembers beyond the end of a booking, which empties the working record. */
const useCoachQueryModel = defineStore('CoachQueryModel', {
  state: () => ({ depDate: '', privateBook: '1' }),
})

const forgetModel = () => useCoachQueryModel().$reset()

/** Puts a fresh record into the store and gives it. It has the last search, but nothing that later pages added. */
export function useSearch() {
  const model = useCoachQueryModel()
  currentUser().addEventListener('abort', forgetModel)
  const store = useCoachStore()
  const { depDate = model.depDate, depStation, arriveStation } = store.coachParams
  const showPrivateBook = isTrainPrivateSwitchOpen()
  store.COMMIT_COACH_PARAMS({
    isDraft: true,
    depDate: depDate > today() ? depDate : today(),
    depStation,
    arriveStation,
    showCostCenter: false,
    showPrivateBook,
    privateBook: showPrivateBook ? model.privateBook : '1',
    addJourney: Boolean(useJourneyStore().journeyVO),
  })
  const search = store.coachParams as Search
  watchEffect(() => model.$patch({ depDate: search.depDate, privateBook: search.privateBook }))
  return search
}

export const searchFault = ({ depStation, arriveStation }: Search) =>
  firstFault([
    [!arriveStation, '请选择到达地'],
    [depStation?.name === arriveStation?.name, '出发城市和到达城市不能相同'],
  ])
