/*
 * Plays both ways to reach the alipayView route. Coming from another page, it keeps the payer and
 * sends the window to the payment address; as the first page of a start, it looks for a kept payer
 * and opens his order. start() has to run first, since it starts the app and gives the object
 * whose href records a departure. An empty href means that the window has stayed.
 */
import { describe, expect, it, vi } from 'vitest'
import * as app from '@host/testing'
import { keepPayer, localStore, paramsOf, readSecureCache, signOut, useLoginStore } from '@/core'

const payPage = 'https://pay.example/7'
const address = (alipayUrl = payPage) => ({ name: 'alipayView', query: { alipayUrl, journeyNo: '7' } })
const frame = () => document.querySelector('iframe')

/** Gives where the window has been sent. */
function start(options: { user?: string } = {}) {
  app.startApp({ ...options, settings: { cacheKey: btoa('0123456789abcdef') } })
  const location = { href: '' }
  // The departure is read from window.top, so a plain object in its place catches the address
  // without a real navigation.
  vi.spyOn(window, 'top', 'get').mockReturnValue({ location } as Window)
  return location
}

/**
 * The page outside comes first so that the address is a later step, not the start of the pages
 * that the second group covers.
 */
async function leave(alipayUrl?: string) {
  await app.openPage(app.outside)
  await app.goTo(address(alipayUrl))
}

describe('on the way to Alipay', () => {
  it('keeps the payer encrypted until he signs out, and sends an iPhone there at once', async () => {
    const window = start()
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 (iPhone)')
    await leave()
    expect(window.href).toBe(payPage)
    expect(await readSecureCache('loginStore')).toMatchObject({ userName: 'zhangwei', journeyNo: '7' })
    // Read past the decryption, the stored text must not show the name.
    expect(await localStore.getItem('loginStore')).not.toContain('zhangwei')
    await app.resultOf(signOut(() => {}))
    expect(await localStore.getItem('loginStore')).toBeFalsy()
  })

  it.each([
    ['the frame stays empty', async () => {}, payPage],
    ['the frame has loaded', async () => void frame()!.dispatchEvent(new Event('load')), ''],
    ['the user has gone back', app.goBack, ''],
  ])('sends the window after six seconds, or not, when %s', async (_, meanwhile, target) => {
    const window = start()
    // The frame's own report of its load is held back.
    document.addEventListener('load', (event) => event.stopPropagation(), { capture: true, once: true })
    await leave()
    await meanwhile()
    // Nothing may leave before the six seconds are over, in whichever case.
    expect(window.href).toBe('')
    await app.wait(6000)
    expect(window.href).toBe(target)
  })

  it('takes no address that could run a script', async () => {
    const window = start()
    await leave('javascript:alert(1)')
    await app.wait(6000)
    // Neither the frame nor the window may take the address, even after the wait.
    expect([frame(), window.href]).toEqual([null, ''])
  })
})

describe('a start of the pages on this route', () => {
  // He has the first user's id but a name of his own, so the name tells whether the kept record or
  // the signed-in user's is in force.
  const payer = () =>
    app.aUser({ userId: app.host.world.users[0].userId, userName: 'payer', journeyNo: '2601180005' })

  it.each([
    ['', 'payer'],
    ['zhangwei', 'zhangwei'],
  ])('opens the order once, with "%s" signed in as %s', async (user, userName) => {
    start({ user })
    await app.resultOf(keepPayer(payer()))
    await app.openPage(address())
    // The detail hands a journey of one product on, once it has loaded it.
    expect(app.route().name).toMatch(/^OrderDetail/)
    expect(paramsOf(app.route())).toEqual({ id: '2601180005' })
    // The null shows that the kept record is used up, even where the signed-in user's own record
    // stays.
    expect([useLoginStore().userVO.userName, await readSecureCache('loginStore')]).toEqual([userName, null])
  })

  it("opens nothing of the payer's for another user", async () => {
    start({ user: 'liuyang' })
    await app.resultOf(keepPayer(payer()))
    await app.openPage(address())
    // The record is dropped for another user too, though it opens nothing.
    expect([app.route().name, await readSecureCache('loginStore')]).toEqual(['alipayView', null])
  })

  it('never leaves for Alipay', async () => {
    const window = start()
    await app.openPage(address())
    await app.wait(6000)
    expect([app.route().name, frame(), window.href]).toEqual(['alipayView', null, ''])
  })
})
