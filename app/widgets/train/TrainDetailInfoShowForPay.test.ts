/*
 * Opens the train item with a direct ride, a transfer and a list of travellers, and checks the
 * stops, the transfer line and the masked certificates. Before each case the app starts anew and
 * the answer for stops is made to depend on the train code, so that a sheet tells which train it
 * was asked for.
 */
import { beforeEach, expect, it } from 'vitest'
import type { TrainItem } from '@/core/records/journey'
import { asked, host, openWidget, pressKey, sheet, startApp, tap, text, texts } from '@host/testing'
import TrainDetailInfoShowForPay from './TrainDetailInfoShowForPay.vue'

/**
 * The fixed offset gives the same moments in whatever time zone the tests run.
 */
const at = (time: string) => Date.parse(`2026-01-09T${time}+08:00`)
const first = {
  trainCode: 'G7',
  fromStation: '北京南',
  fromTime: at('23:10'),
  arriveStation: '南京南',
  arriveTime: at('23:50'),
}
/**
 * `at` knows one day only, so the 45 minutes are added to 23:50: the train leaves at 00:35 on the
 * next day.
 */
const second = { ...first, trainCode: 'D2', fromStation: '南京', fromTime: at('23:50') + 45 * 60_000 }

beforeEach(() => {
  startApp()
  host.answers.passingStations = ({ trainCode }: { trainCode: string }) =>
    trainCode === 'G7' ? { trainStationInfoList: [{ stationno: '1', name: '北京南' }] } : null
})

const show = (trainInfoVO: TrainItem) => openWidget(TrainDetailInfoShowForPay, { trainInfoVO })

/** Looks at the stops of a train. */
async function stopsOf(nth: number) {
  await tap('列车时刻表', { nth })
  // Read before Escape, which shuts the sheet so that the next timetable can be opened.
  const stops = sheet()
  await pressKey('Escape')
  return stops
}

it('asks for the stops of a direct train once', async () => {
  await show(first)
  expect(await stopsOf(0)).toContain('北京南')
  await stopsOf(0)
  // One request for two openings: a direct train's stops are kept once the list isn't empty.
  expect(asked('passingStations')).toEqual([{ trainCode: 'G7', corpCode: 'beichen', fromDate: '20260109' }])
})

it('shows the two trains of a transfer, each with its own stops', async () => {
  await show({ ...first, trainSegmentVOList: [first, second, second] })
  expect(text()).toContain('异站换乘 换乘时间0小时45分')
  // The second leg is there twice, yet only one transfer may be told.
  expect(text().match(/站换乘/g)).toHaveLength(1)
  expect(await stopsOf(0)).toContain('北京南')
  // D2 is answered with null, so 北京南 could only be left over from the first leg.
  expect(await stopsOf(1)).not.toContain('北京南')
})

it('shows each traveller once, with a masked certificate', async () => {
  const ticket = { psgParId: 1, psgName: '张伟', certType: '1', certNo: '110105199003070015' }
  const passport = { psgParId: 2, psgName: '陈静', certType: '2', certNo: 'E1234' }
  await show({ ...first, passengerVOList: [ticket, ticket, passport] })
  // Eighteen characters keep six in front and four behind; the short passport number loses only
  // its middle one.
  expect(texts('details p')).toEqual([
    '张伟110105********0015',
    '陈静E1*34',
    expect.stringContaining('联系人'),
  ])
})
