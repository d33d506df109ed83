/*
 * Feeds small hand-made records to the builders of the detail views and compares the finished
 * texts. The narrow cases call one builder directly: durations, train travellers, hotel payment
 * and attachment addresses. The masking case goes through `renderDataOf`, so it also covers how
 * the sections pass the approver's mark on to each kind of item. The cases share no changing state
 * and can run in any order.
 */
import { aFlightItem, aHotelItem, aJourney, aJourneyPassenger, aTrainItem } from '@host/testing'
import { expect, it } from 'vitest'
import { flyTime, intlTransferTime, stopTime, timeBetween } from './durations'
import { paymentFacts } from './hotels'
import { attachmentUrls, renderDataOf } from './sections'
import { trainInfoOf } from './trains'

const minutes = 60_000

// The durations are worked out while the table is built, before a case runs. Hours don't roll over
// into days: 1570 minutes are 26 × 60 + 10, so "26h10m". From 23:40 to 00:30 are 20 + 30 minutes
// across midnight.
it.each([
  [timeBetween(0, 50 * minutes), '0h50m'],
  [timeBetween(0, 180 * minutes), '3h'],
  [timeBetween(0, undefined), ''],
  [stopTime('23:40', '00:30'), '50m'],
  [stopTime('10:00', '11:05'), '1h5m'],
  [flyTime('02:05'), '2h5m'],
  [flyTime(120), '2h'],
  [intlTransferTime(0, 180 * minutes), '3h0m'],
  [intlTransferTime(0, 1570 * minutes), '26h10m'],
])('writes the duration %s as "%s"', (written, text) => expect(written).toBe(text))

it('keeps train travellers without a person id apart, each with a seat in both trains', () => {
  // The two 王五 differ only in `certNo`: an id of 0 must count as no id, or they would merge into
  // one.
  const people = [
    { psgParId: 0, psgName: '王五', certNo: 'A' },
    { psgParId: 0, psgName: '王五', certNo: 'B' },
    { psgName: '赵六' },
    { psgParId: 9, psgName: '张伟' },
  ]
  const passengerVOList = [1, 2].flatMap((trainSequenceNo) =>
    people.map((person) => ({
      ...person,
      trainSequenceNo,
      ...(trainSequenceNo === 1 && { trainBox: '05', trainSeatNo: '1A' }),
    })),
  )
  const { passenger } = trainInfoOf(
    aTrainItem({ passengerVOList, trainSegmentVOList: [{ seatType: '3' }, { seatType: '2' }] }),
    {},
  )
  expect(passenger.map(({ psgName }) => psgName)).toEqual(['张伟', '王五', '王五', '赵六'])
  // The rows of the second train carry no carriage or seat, so only its class is left.
  expect(passenger[1].passengerTrain).toEqual(['二等座 · 05车厢 · 1A', '一等座'])
})

it.each([
  [{ paymentMethod: 'S', prePayStatus: '2' }, '预付·部分退款', false],
  [{ paymentMethod: 'Y', creditcardAssureStatus: 1 }, '预付·已担保·未支付', '18:00'],
  [{ paymentMethod: 'T', creditcardAssureStatus: 1, isTcGuarantee: '1' }, '现付·TC代担保', false],
])('tells how %j is paid', (hotel, payment, deadline) => {
  // Each row gets the same deadline, so a `false` proves that the rule dropped it: it shows only
  // for a prepaid stay without a payment status.
  expect(paymentFacts({ ...hotel, paymentDeadLine: '18:00' }).map(([, value]) => value)).toEqual([
    payment,
    deadline,
  ])
})

it('masks every name for the approver, and offers him no refund', () => {
  const passengerVOList = [aJourneyPassenger({ psgName: '张三丰', hostName: 'ZHANG/SANFENG' })]
  const journey = aJourney({
    di: 'i',
    jourState: '6',
    contactName: '张三丰',
    costCenterInfo: '研发部(张三丰)',
    airItemVOList: [aFlightItem({ passengerVOList })],
    trainItemVOList: [aTrainItem({ passengerVOList })],
    hotelItemVOList: [aHotelItem({ passengerVOList })],
  })
  const { JourneyInfo: info, TravelInfo, BasicInfo } = renderDataOf(journey, {}, { hooksApproval: true })
  const people = [...info.flightInfo, ...info.trainInfo, ...info.hotelInfo].map(
    ({ passenger }) => passenger[0],
  )
  expect(people).toMatchObject([
    { psgName: '张**', hostName: 'ZHANG/***' },
    { psgName: '张**' },
    { psgName: '张**' },
  ])
  expect(TravelInfo.costCenter).toBe('研发部(张**)')
  expect(BasicInfo).toContainEqual(['联系人', '张**'])
  expect(renderDataOf({ ...journey, di: 'd' }, {}, { hooksApproval: true }).JourneyInfo.refundChange).toEqual(
    [],
  )
})

it('encodes the stored attachments and skips empty fields', () => {
  const urls = attachmentUrls({ icsAttachment: 'a/b&c.jpg', icsAttachment1: '', icsAttachment2: 'd.png' })
  // Cutting at "file/" keeps the server's address out of the comparison.
  expect(urls.map((url) => url.split('file/')[1])).toEqual([
    'fileDownloadByUrl.json?path=a/b%26c.jpg',
    'fileDownloadByUrl.json?path=d.png',
  ])
})
