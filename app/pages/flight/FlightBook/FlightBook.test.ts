import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { RouterView } from 'vue-router'
import { router, useFlightStore } from '@/core'
import { ignoreEndedFlows } from '@/core/flow'
import type { FlightParams } from '@/core/records/flight'
// The router gets the page by itself, but the first time takes long.
import './index.vue'
import { group, listen, openBooking } from './testBooking'

let form: ReturnType<typeof mount>
let host: ReturnType<typeof openBooking>

async function open(params?: FlightParams) {
  host = openBooking(params)
  host.answers.createJourney = () => '7'
  listen('您尚未添加出行保障')
  await router.push('/flight/flightBook')
  form = mount(RouterView, { global: { plugins: [router, ignoreEndedFlows] }, attachTo: document.body })
  await vi.advanceTimersByTimeAsync(1000)
}
beforeEach(() => void vi.spyOn(window, 'scrollTo').mockImplementation(() => {}))
afterEach(() => {
  form.unmount()
  vi.useRealTimers()
})

const button = () => form.get('.velmora-foot > .velmora-button')
const created = () => host.requests.filter(({ url }) => url.includes('createJourney'))

it('creates one journey however often the button is pressed, and another try after a failure', async () => {
  await open()
  host.trouble('createJourney', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await button().trigger('click')
  await button().trigger('click')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(created()).toHaveLength(1)

  host.trouble('createJourney')
  await button().trigger('click')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(created()).toHaveLength(2)
  expect(host.calls.at(-1)).toEqual({ name: 'pushToOrderFinish', args: ['7'] })
})

it('forgets what belongs to the flight when the user goes back to the cabins, and only then', async () => {
  await open({ contraryPolicy: { chineseDesc: '客户指定' }, policyPrice: 80 })
  const { flightParams } = useFlightStore()
  const fields = ['insures', 'selInsures', 'isBuyInsure', 'agreementRules', 'contraryPolicy'] as const
  const kept = () => fields.filter((field) => flightParams[field] !== undefined)

  await router.push({ name: 'FlightInsures', query: { groupIndex: 0, segIndex: 0 } })
  await vi.advanceTimersByTimeAsync(1000)
  expect(kept()).toEqual(fields)

  await router.push('/flight/flightBook')
  await vi.advanceTimersByTimeAsync(1000)
  await router.push({ name: 'FlightCabin' })
  expect(kept()).toEqual(fields)
  await vi.advanceTimersByTimeAsync(300)
  expect(kept()).toEqual([])
  expect(flightParams).toMatchObject({
    agreeNotice: true,
    policyPrice: 80,
    deliveryInfo: { showDelivery: true },
  })
})

it('calls a booking without a free seat a request', async () => {
  await open({ selSolutionGroupVOList: [group(1, { specialCabinTag: '1' })] })
  expect(button().text()).toBe('预 约')
})
