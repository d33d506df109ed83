/*
 * Walks through the address list and its editor against a simulated server, from adding and
 * editing to deleting and picking one for a flight booking. The tests act by visible labels, then
 * compare the requests in `asked`, the dialogs and the route. The booking tests also fill or read
 * `flightParams` in the flight store, which is where a picked address ends up.
 */
import {
  answerDialogs,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  goForward,
  host,
  openPage,
  outside,
  reload,
  route,
  startApp,
  tap,
  text,
  valueOf,
} from '@host/testing'
import { expect, it } from 'vitest'
import { useFlightStore } from '@/core'

const forBooking = { name: 'Address', query: { flightBook: 'true' } }

it('asks for each missing row, and adds the address as the default', async () => {
  // The record in the query is broken JSON, and the page opens as an empty form instead of
  // failing.
  await openPage(
    { name: 'AddressModify', query: { address: '{"addressId' } },
    { from: '/person/info/address' },
  )
  answerDialogs()
  await tap('保 存')
  await fill('姓名', '李娜')
  await tap('保 存')
  await fill('电话', '13912345678')
  await tap('保 存')
  await tap('选择省市区')
  await tap('确认')
  await tap('保 存')
  await fill('详细地址', '东四北大街1号')
  // The second tap falls into the running save: `asked` below holds one request.
  await tap('保 存', { times: 2 })

  // One dialog for each of the first four saves, in the order of the rows; the check stops at the
  // first row that is missing.
  expect(dialogs()).toEqual(['请输入姓名', '请输入正确的手机号', '请输入省市区', '请输入详细地址'])
  expect(asked('saveAdr')).toMatchObject([{ defaultFlag: '1', userId: 501 }])
  expect(text()).toContain('北京市 北京市 东城区 东四北大街1号')
})

it('never sends a masked number', async () => {
  await openPage('/person/info/address')
  answerDialogs()
  await tap('编辑', { near: '浦东新区' })
  expect(valueOf('电话')).toBe('138******01')
  // Confirming the picker without turning it has to keep the region of this address, as `areaName`
  // shows below.
  await tap('选择省市区')
  await tap('确认')
  await tap('保 存')
  await tap('编辑')
  // Once the field is edited, the stored number no longer stands in for the mask, and stars are
  // refused as a phone number.
  await fill('电话', '138******0')
  await tap('保 存')

  // The untouched mask was replaced by the full number before sending.
  expect(asked('updateAdr')).toEqual([host.world.addresses[1]])
  expect(host.world.addresses[1]).toMatchObject({
    contactTel: '13800010001',
    areaName: '浦东新区',
    defaultFlag: '0',
  })
  expect(dialogs()).toEqual(['请输入正确的手机号'])
})

it('edits what the server has now after a step forward and a reload, and names only the address', async () => {
  await openPage('/person/info/address')
  const [address] = host.world.addresses
  await tap('编辑')
  // The query carries the id alone, so name and phone stay out of the page's address.
  expect(route().query).toEqual({ address: JSON.stringify({ addressId: address.addressId }) })
  // What the list has loaded is there at once.
  expect(asked('queryAdrList')).toHaveLength(1)
  await fill('姓名', '李娜')
  await tap('保 存')

  await goForward()
  expect(valueOf('姓名')).toBe('李娜')
  await reload()
  // After the reload the editor has only the id to go by. The save below still sends 李娜, so the
  // record was loaded again with the earlier change.
  await fill('详细地址', '东四北大街1号')
  await tap('保 存')
  expect(asked('updateAdr')[1]).toMatchObject({ contactName: '李娜', contactTel: address.contactTel })

  await tap('删除')
  await tap('确定')
  // The history still leads to the editor of the deleted address, which then shows a message and
  // no fields.
  await goForward()
  expect([dialog(), controls('field')]).toEqual(['未找到该信息', []])
})

it('picks a new default for the booking, over all of the old address, and keeps the fee', async () => {
  // A null here has to replace 朝阳区 of the old delivery data; skipping empty values would mix two
  // addresses.
  Object.assign(startApp().world.addresses[1], { areaName: null })
  const { flightParams } = useFlightStore()
  flightParams.deliveryInfo = { showDelivery: true, deliveryFee: 15, areaName: '朝阳区' }
  await openPage(forBooking)
  await tap(/^默认地址$/)
  // A tap on the address that is the default already sends nothing and stays on the page.
  expect([asked('updateAdr'), route().name]).toEqual([[], 'Address'])

  await tap(/^默认地址$/, { nth: 1 })
  expect(flightParams.deliveryInfo).toMatchObject({
    deliveryFee: 15,
    needDelivery: true,
    cityName: '上海市',
    areaName: null,
    defaultFlag: '1',
  })
  expect(route().path).toBe(outside)
})

it('only goes back from a pick when the booking is gone', async () => {
  await openPage(forBooking)
  // Two taps must lead back only one step, and must not create delivery data in an empty booking.
  await tap('望京东路', { times: 2 })
  expect([useFlightStore().flightParams, route().path]).toEqual([{}, outside])
})

it('takes no eleventh address until one is deleted', async () => {
  const { world } = startApp()
  // `addressId` comes after the spread, so the ten copies get ids 1 to 10 in place of the copied
  // one.
  world.addresses = Array.from({ length: 10 }, (_, index) => ({
    ...world.addresses[1],
    addressId: index + 1,
  }))
  await openPage('/person/info/address')
  expect(controls()).not.toContain('新增邮寄地址')
  await tap('删除')
  await tap('确定')
  expect(asked('delAdr')).toEqual([{ addressId: 1 }])
  expect(controls()).toContain('新增邮寄地址')
})
