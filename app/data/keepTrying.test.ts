/*
 * Lets a load fail twice and succeed on the third call, on a faked clock.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { keepTrying } from './keepTrying'

afterEach(() => void vi.useRealTimers())

it('loads a part once the network is back', async () => {
  vi.useFakeTimers()
  const load = vi.fn().mockRejectedValueOnce(new TypeError()).mockRejectedValueOnce(new TypeError())
  const part = keepTrying(load.mockResolvedValue('part'))
  // The pauses add up: 1000 + 2000 = 3000 ms.
  await vi.advanceTimersByTimeAsync(3000)
  expect(await part).toBe('part')
  expect(load).toHaveBeenCalledTimes(3)
})
