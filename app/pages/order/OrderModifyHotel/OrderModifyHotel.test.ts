import { findJourney } from '@host/server/world/order/journeys'
import { mixed } from '@host/server/world/samples/mixedJourneys'
import {
  asked,
  controls,
  goTo,
  host,
  isDisabled,
  openPage,
  route,
  startApp,
  tap,
  text,
  toasts,
  wait,
} from '@host/testing'
import { expect, it } from 'vitest'

async function open(fields = {}) {
  startApp()
  const { hotelItemId } = Object.assign(findJourney(host.world, mixed.twoRooms).hotelItemVOList![0], fields)
  const query = { journeyNO: mixed.twoRooms, hotelItemId: String(hotelItemId) }
  await openPage({ name: 'OrderModifyHotel', query }, { from: '/person' })
}

async function send() {
  await tap('确定', { times: 2 })
  await tap('修改')
  const [change, ...more] = asked<{ passengerVOList: Record<string, unknown>[] }>('updateJourneyHotelItem')
  expect([more, route().path]).toEqual([[], '/person'])
  const guests = change.passengerVOList.map((one) =>
    [one.roomNumber, one.isCheckinPerson, one.name].join(' '),
  )
  return { ...change, guests }
}

it('lets two guests trade place and role', async () => {
  await open()
  await tap('更换', { nth: 0 })
  expect(controls('radio')).toEqual(['刘洋', '阿依古丽·买买提'])
  await tap('阿依古丽·买买提')
  await tap('完成')
  expect(await send()).toMatchObject({
    roomCount: 2,
    guests: ['1 1 阿依古丽·买买提', '1 0 欧阳若兰', '2 1 刘洋', '2 0 张伟'],
  })
})

it('keeps the last room', async () => {
  await open()
  await tap('删除', { nth: 0 })
  await tap('确定')
  expect(text()).not.toMatch(/删除|更换/)
  expect(await send()).toMatchObject({ roomCount: 1, guests: ['1 1 刘洋', '1 0 阿依古丽·买买提'] })
})

it('gives each guest of a split order a room', async () => {
  await open({ shouldSeparateOrder: '1' })
  expect(await send()).toMatchObject({
    roomCount: 4,
    passengerVOList: [1, 2, 3, 4].map((roomNumber) => ({ roomNumber })),
  })
})

it('takes new dates only once both are chosen', async () => {
  await open()
  await tap('离店')
  await tap('2026-02-01')
  expect(isDisabled('2026-01-31')).toBe(true)
  await tap('返回')
  expect(text()).toContain('共2晚')

  await tap('离店')
  await tap('2026-02-01')
  await tap('2026-02-04')
  await wait(1000)
  expect(toasts()).toEqual(['请选择离店日期', '共3晚'])
  expect(await send()).toMatchObject({
    checkinDate: '2026-02-01',
    checkoutDate: '2026-02-04',
    livingNights: 3,
  })
})

it('leaves the user where he is when the answer comes late', async () => {
  await open()
  host.trouble('updateJourneyHotelItem', { slow: 9000 })
  await tap('确定')
  await tap('修改')
  await goTo('/person')
  await wait(10_000)
  expect(route().path).toBe('/person')
})
