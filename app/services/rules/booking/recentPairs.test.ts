import { expect, it } from 'vitest'
import { resultOf, startApp } from '@host/testing'
import { localStore } from '@/data'
import { pairText, readRecentPairs, rememberPair } from './recentPairs'

it('keeps the last two different pairs, the newest first', async () => {
  startApp()
  const seen = []
  for (const arriveStation of ['甲', '乙', '乙', '甲', '丙']) {
    await resultOf(rememberPair('pairs', { depStation: { name: '京' }, arriveStation }))
    seen.push((await resultOf(readRecentPairs('pairs'))).map(pairText).join().replaceAll('京 - ', ''))
  }
  expect(seen).toEqual(['甲', '乙,甲', '乙,甲', '甲,乙', '丙,甲'])
})

it.each(['[{', '{}', '[null]', '[{"depStation":"京"}]', 7])('takes the entry %j as empty', async (stored) => {
  startApp()
  await resultOf(localStore.setItem('pairs', stored))
  expect(await resultOf(readRecentPairs('pairs'))).toEqual([])
})
