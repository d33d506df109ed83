import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import FlightProtocolTags from './FlightProtocolTags.vue'
import OrderProtocolTags from './OrderProtocolTags.vue'

it('shows the marks of a flight in order, and nothing for none', () => {
  const texts = (flightProtocol?: object) =>
    mount(FlightProtocolTags, { props: { flightProtocol } })
      .findAll('.velmora-tag')
      .map((tag) => tag.text())
  const protocolVO = { name: '官网', class: 'fliggy' }
  expect(texts({ isPolicy: true, isPrivatePrice: true, customCainText: '尊享', protocolVO })).toEqual([
    '官网',
    '尊享',
    '专享',
    '违背',
  ])
  expect(texts()).toEqual([])
})

it('shows the marks of an order, all grey when it is over', () => {
  const orderProtocol = { cabinCodeName: '轻享座', fareRight: true, enjoyFlight: true, isPolicy: true }
  const tags = mount(OrderProtocolTags, { props: { orderProtocol, isGray: true } }).findAll('.velmora-tag')
  expect(tags.map((tag) => tag.text())).toEqual(['优享飞', '优选', '轻享座', '违背'])
  expect(tags.every((tag) => tag.classes('velmora-tag-off'))).toBe(true)
})
