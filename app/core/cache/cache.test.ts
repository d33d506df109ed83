/*
 * Drives the encrypted cache through its two public functions and looks into `localStore` for what
 * is really kept. The clock is fake, so expiry can be tested to the millisecond, and each test
 * starts with an empty store and the same key.
 */
import { createCipheriv } from 'node:crypto'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { localStore } from '@/data/localStore'
import { settings } from '@/settings'
import { readSecureCache, writeSecureCache } from '.'

beforeEach(async () => {
  settings.cacheKey = btoa('0123456789abcdef')
  // The 250 ms come back as the fraction in the stored `time`, 1700000000.25.
  vi.useFakeTimers({ now: 1_700_000_000_250 })
  await localStore.clear()
})
afterEach(() => vi.useRealTimers())

it('stores the entry as the upper-case hex of AES-128 ECB', async () => {
  await writeSecureCache('key', { name: '张伟' }, 60)
  const cipher = createCipheriv('aes-128-ecb', '0123456789abcdef', null)
  const entry = '{"data":{"name":"张伟"},"time":1700000000.25,"expire":60}'
  const hex = cipher.update(entry, 'utf8', 'hex') + cipher.final('hex')
  expect(await localStore.getItem('key')).toBe(hex.toUpperCase())
  // Lower-case hex must be readable too.
  await localStore.setItem('key', hex)
  expect(await readSecureCache('key')).toEqual({ name: '张伟' })
})

it('keeps an entry up to its last second, and then removes it', async () => {
  await writeSecureCache('short', false, 60)
  await writeSecureCache('lasting', 0)
  // After 60 s the age equals `expire`, which still counts; one millisecond more makes it 60.001
  // and the entry goes.
  vi.advanceTimersByTime(60_000)
  expect(await readSecureCache('short')).toBe(false)
  vi.advanceTimersByTime(1)
  expect(await readSecureCache('short')).toBeNull()
  expect(await localStore.getItem('short')).toBeNull()
  expect(await readSecureCache('lasting')).toBe(0)
  expect(await readSecureCache('never written')).toBeNull()
})

it('stores the data of the call, and the last call last', async () => {
  const data = { step: 1 }
  // Nothing is awaited here: each call turns `data` into text before its first wait, so the later
  // `step = 2` can't reach these two. Both writes to `second` wait for the same cipher promise and
  // go on in the order of the calls.
  const writes = [writeSecureCache('first', data), writeSecureCache('second', data)]
  data.step = 2
  writes.push(writeSecureCache('second', data))
  await Promise.all(writes)
  expect(await readSecureCache('first')).toEqual({ step: 1 })
  expect(await readSecureCache('second')).toEqual({ step: 2 })
})

// `ABC` has an odd number of hex digits and fails before any decryption; with another key the
// failure comes while decrypting or reading the result.
it.each([
  ['damaged', () => localStore.setItem('key', 'ABC')],
  ['written with another key', () => (settings.cacheKey = btoa('fedcba9876543210'))],
])('drops an entry that is %s', async (_, harm) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await writeSecureCache('key', 1)
  await harm()
  expect(await readSecureCache('key')).toBeNull()
  expect(await localStore.getItem('key')).toBeNull()
})

it('stores nothing without a key', async () => {
  settings.cacheKey = ''
  await writeSecureCache('key', 1)
  expect(await localStore.getItem('key')).toBeNull()
  expect(await readSecureCache('key')).toBeNull()
})
