import { computed, ref, shallowRef, watch } from 'vue'
import { useFlightStore } from '@/core'
import type { SolutionGroup } from '@/core/records/flight'
import { isNotEmptyArray } from '@/data'
import type { FlightAnswer } from '@/services/flight'
import { forgetFlights } from '@/services/rules/flight/fareExtras'
import { legNumber } from '@/services/rules/flight/legs'
import { splitSolutionGroups } from '@/services/rules/flight/rows'
import { startState } from '@/widgets/common/filterBar/state'
import { drawGradually } from '@/widgets/flight/drawGradually'
import { arrangeFlights, buildFlightFilterColumns, type FlightFilterState } from './filter'
import { isFakeReturn } from './requests'

const pageSize = 20

/** Rows on the first screen. */
const screenful = Math.ceil(window.innerHeight / 170)

/** What both flight lists hold: the last search, filtered and sorted as the bar says, and how much of it is drawn. */
export function useFlightList(
  kind: 'owList' | 'rtList',
  ask: () => Promise<FlightAnswer>,
  segIndex?: string,
) {
  const groups = shallowRef<SolutionGroup[]>([])
  const loading = ref(false)
  const failed = ref(false)

  /** The filter bar's own record, which goes with the bar. */
  const state = shallowRef<FlightFilterState>(startState)
  const all = computed(() => splitSolutionGroups(groups.value, isFakeReturn(segIndex)))
  const columns = computed(() => buildFlightFilterColumns(all.value))
  const found = computed(() => arrangeFlights(all.value, state.value))

  /** Transfers come all at once, the others in pages, of which the list asks for the first as soon as it is there. */
  const page = ref(0)
  const pages = computed(() => found.value[kind].slice(0, page.value * pageSize))
  const finished = computed(() => pages.value.length === found.value[kind].length)
  const shown = drawGradually(() => pages.value, screenful)
  const transfers = drawGradually(() => found.value.tsList, 0)

  function more() {
    if (shown.value.length === pages.value.length) page.value++
  }

  watch(found, () => {
    page.value = Math.min(page.value, 1)
    window.scrollTo(0, 0)
  })

  /** `prepare` may end the search while the last one still stands. */
  async function search(prepare?: () => Promise<unknown>) {
    loading.value = true
    failed.value = false
    forgetFlights(useFlightStore().flightParams, legNumber(segIndex))
    try {
      await prepare?.()
      groups.value = []
      page.value = 0
      state.value = startState
      const answer = await ask()
      if (isNotEmptyArray(answer?.solutionGroupVOForAppList)) groups.value = answer.solutionGroupVOForAppList
    } catch (error) {
      failed.value = true
      throw error
    } finally {
      loading.value = false
    }
  }

  return { groups, loading, failed, state, columns, found, finished, shown, transfers, more, search }
}
