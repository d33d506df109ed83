import { expect, it, vi } from 'vitest'
import { localStore } from './localStore'
import { getLocalData } from './storage'

it('reads empty values and failures as nothing', async () => {
  const getItem = vi.spyOn(localStore, 'getItem')
  getItem.mockResolvedValueOnce({ id: 1 }).mockResolvedValueOnce(0).mockRejectedValueOnce(new Error('closed'))
  vi.spyOn(console, 'error').mockReturnValue()
  expect([await getLocalData('a'), await getLocalData('a'), await getLocalData('a')]).toEqual([
    { id: 1 },
    undefined,
    undefined,
  ])
})
