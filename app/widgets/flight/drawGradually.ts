import { shallowRef, watch } from 'vue'
import { nextFrame } from '@/data'

const rowsAFrame = 2

/**
 * A list as it is drawn: so many rows at once, the others a few in each frame, since a slow phone would jerk otherwise.
 * Until its turn comes, a place keeps the row that it had.
 */
export function drawGradually<Row>(rows: () => readonly Row[], atOnce: number) {
  const drawn = shallowRef<readonly Row[]>([])

  /** Puts right so many places, from the first one that isn't. */
  function draw(count: number) {
    const wrong = rows().findIndex((row, place) => row !== drawn.value[place])
    const end = wrong < 0 ? rows().length : wrong + count
    drawn.value = [...rows().slice(0, end), ...drawn.value.slice(end, rows().length)]
    return wrong < 0
  }

  watch(rows, async (current) => {
    let done = atOnce > 0 && draw(atOnce)
    while (!done) {
      await nextFrame()
      if (rows() !== current) return
      done = draw(rowsAFrame)
    }
  })
  return drawn
}
