import { computed, ref, shallowRef, watch } from 'vue'
import type { SolutionGroup } from '@/core/records/flight'
import { nextFrame } from '@/data'
import type { FlightAnswer } from '@/services/flight'
import { splitSolutionGroups } from '@/services/rules/flightRows'
import { startState } from '@/widgets/filterBar'
import { arrangeFlights, buildFlightFilterColumns, type FlightFilterState } from './filter'

const pageSize = 20

/** A slow phone draws a screen of rows at once, and then so many in each frame without a jerk. */
const [screenful, rowsAFrame] = [6, 2]

/** What both flight lists hold: the last search, filtered and sorted as the bar says, and how much of it is drawn. */
export function useFlightList(
  kind: 'owList' | 'rtList',
  ask: () => Promise<FlightAnswer | null>,
  isFakeReturn = false,
) {
  const groups = shallowRef<SolutionGroup[]>([])
  const loading = ref(false)
  const failed = ref(false)

  /** `prepare` may end the search while the last one still stands. */
  async function search(prepare?: () => Promise<unknown>) {
    loading.value = true
    failed.value = false
    try {
      await prepare?.()
      groups.value = []
      page.value = 0
      state.value = startState
      groups.value = (await ask())?.solutionGroupVOForAppList ?? []
    } catch (error) {
      failed.value = true
      throw error
    } finally {
      loading.value = false
    }
  }

  /** The filter bar's own record, which goes with the bar. */
  const state = shallowRef<FlightFilterState>(startState)
  const all = computed(() => splitSolutionGroups(groups.value, isFakeReturn))
  const columns = computed(() => buildFlightFilterColumns(all.value))
  const found = computed(() => arrangeFlights(all.value, state.value))

  /** Transfers come all at once, the others in pages, of which the list asks for the first as soon as it is there. */
  const page = ref(0)
  const drawn = ref(0)
  const wanted = computed(() => Math.min(page.value * pageSize, found.value[kind].length))
  const finished = computed(() => wanted.value === found.value[kind].length)
  const shown = computed(() => found.value[kind].slice(0, Math.min(wanted.value, drawn.value)))
  const transfers = computed(() => found.value.tsList.slice(0, Math.max(0, drawn.value - wanted.value)))

  function more() {
    if (drawn.value >= wanted.value) page.value++
  }

  watch(found, () => {
    page.value = Math.min(page.value, 1)
    drawn.value = screenful
    window.scrollTo(0, 0)
  })
  watch([found, wanted], draw)

  let turn = 0
  async function draw() {
    const own = ++turn
    while (drawn.value < wanted.value + found.value.tsList.length) {
      await nextFrame()
      if (own !== turn) return
      drawn.value += rowsAFrame
    }
  }

  return { groups, loading, failed, search, state, columns, found, finished, shown, transfers, more }
}
