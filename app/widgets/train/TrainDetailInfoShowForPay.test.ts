import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openHost } from '../../../host/inProcess'
import type { TrainItem } from '@/core/records/journey'
import TrainDetailInfoShowForPay from './TrainDetailInfoShowForPay.vue'

enableAutoUnmount(afterEach)

const at = (time: string) => Date.parse(`2026-01-09T${time}+08:00`)
const first = {
  trainCode: 'G7',
  fromStation: '北京南',
  fromTime: at('23:10'),
  arriveStation: '南京南',
  arriveTime: at('23:50'),
}
const second = { ...first, trainCode: 'D2', fromStation: '南京', fromTime: at('23:50') + 45 * 60_000 }

let host: ReturnType<typeof openHost>
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  setActivePinia(createPinia())
  host = openHost({ user: 'zhangwei' })
  host.answers.passingStations = ({ trainCode }: { trainCode: string }) =>
    trainCode === 'G7' ? { trainStationInfoList: [{ stationno: '1', name: '北京南' }] } : null
})
afterEach(() => vi.useRealTimers())

function show(trainInfoVO: TrainItem) {
  const item = mount(TrainDetailInfoShowForPay, { props: { trainInfoVO } })
  return {
    item,
    async openStops(row: number) {
      await item.findAll('button[aria-label="列车时刻表"]')[row].trigger('click')
      await vi.advanceTimersByTimeAsync(700)
      return item.get('[role=dialog]').text()
    },
  }
}

it('asks for the stops of a direct train once', async () => {
  const { openStops } = show(first)
  expect(await openStops(0)).toContain('北京南')
  await openStops(0)
  expect(host.requests).toEqual([
    expect.objectContaining({
      data: { requestObject: { trainCode: 'G7', corpCode: 'beichen', fromDate: '20260109' } },
    }),
  ])
})

it('shows the two trains of a transfer, each with its own stops', async () => {
  const { item, openStops } = show({ ...first, trainSegmentVOList: [first, second, second] })
  expect(item.text()).toContain('异站换乘 换乘时间0小时45分')
  expect(item.text().match(/站换乘/g)).toHaveLength(1)
  expect(await openStops(0)).toContain('北京南')
  expect(await openStops(1)).not.toContain('北京南')
})

it('shows each traveller once, with a masked certificate', () => {
  const ticket = { psgParId: 1, psgName: '张伟', certType: '1', certNo: '110105199003070015' }
  const passport = { psgParId: 2, psgName: '陈静', certType: '2', certNo: 'E1234' }
  const { item } = show({ ...first, passengerVOList: [ticket, ticket, passport] })
  expect(item.findAll('details p').map((row) => row.text())).toEqual([
    '张伟110105********0015',
    '陈静E1*34',
    expect.stringContaining('联系人'),
  ])
})
