/*
 * Checks the footprint page from the server's record to what is shown: the titles and lines, the
 * merging of successive records, the lines on the map, and the folding of long lists. Most cases
 * go through `after`, since what a record shows can depend on the one before it.
 */
import { expect, it } from 'vitest'
import { controls, openWidget, tap, texts } from '@host/testing'
import { emptyFootprint, footprintItems, readFootprint, type FootprintRecord } from './footprint'
import FootprintItem from './FootprintItem.vue'
import { tripLines } from './map/tripLines'

/**
 * Feeds the records in order, each on top of the result of the last, as repeated calls of the
 * shell would.
 */
const after = (...records: FootprintRecord[]) =>
  records.reduce((before, record) => readFootprint(record, before), emptyFootprint)

const flight = { marketAirLine: '国航', fromCity: '北京', arriveCity: '上海', costTime: 135 }
const stay = { arriveCity: '上海', hotelName: '云栖', livingNights: 2 }

it('writes the titles and lines of a record', () => {
  const items = footprintItems(
    after({
      useDays: 30,
      createTime: Date.parse('2017-10-05T08:00'),
      airLines: [...'ABCDEF'],
      ticketInfos: Array.from({ length: 6 }, () => flight),
      trainInfos: [{ fromCity: '北京', arriveCity: '天津', costTime: 35 }],
      hotelInfos: [stay, stay, { ...stay, livingNights: 0 }],
      journeyTime: 100,
      cityNo: 2,
      citys: ['上海', '天津'],
    }),
  )
  // Only the last line of each item is compared, which also proves where a list ends. Six tickets
  // give five airline and journey lines but six flights. 100 minutes are 1.67 hours, 135 are
  // 2时15分, and nights of 2, 2 and 0 add up to 4.
  expect(items.map(({ value, lines }) => [value, lines.at(-1)])).toEqual([
    ['30天', '2017年10月05日Velmora开始为你服务'],
    ['A B C D E ', '5、国航(北京-上海)'],
    ['1.67小时', '5、北京-上海:2时15分'],
    ['2座', '上海 . 天津'],
    ['6次', '6、北京-上海'],
    ['1次', '1、北京-天津'],
    ['3个4夜', '3、上海：云栖(1天0晚)'],
  ])
})

it('a later record keeps some of what it lacks, and empties the rest', () => {
  const first = {
    parChnName: '张伟',
    cityNo: 3,
    imgUrl: 'me.png',
    useDays: 9,
    journeyTime: 60,
    hotelInfos: [stay],
  }
  // Name, city count and picture survive from the first record. Days, hours, airlines and stays
  // fall back to their empty values.
  expect(after(first, { imgUrl: 'null', useDays: 'null', airLines: 'undifined' })).toMatchObject({
    name: '张伟',
    cityCount: 3,
    picture: 'me.png',
    days: 0,
    hours: 0,
    airlineNames: '暂无',
    stayTotal: '0个共计0夜',
  })
})

it('a hidden department line never returns', () => {
  const shown = { isShowDeptPer: '1', percentageForDept: '72%' }
  expect(after(shown).showsDepartment).toBe(true)
  // The second record would show the line by itself, but the first one has hidden it for good.
  expect(after({ ...shown, percentageForDept: 'null' }, shown).showsDepartment).toBe(false)
})

// A city may come as a code or as a record with a code. The trips to "LON" and to null have an end
// without a position and drop out.
it('the map has a line for each trip whose ends it knows', () => {
  const lines = tripLines([
    ['BJS', 'SHA'],
    ['PEK', { cityCode: 'SIA' }],
    ['BJS', 'LON'],
    ['BJS', null],
  ])
  expect(lines.map((ends) => ends.flat().map(Math.round))).toEqual([
    [117, 40, 121, 31],
    [117, 40, 109, 34],
  ])
})

it('lines after the fifth wait behind a mark, again after each new list', async () => {
  const item = await openWidget(FootprintItem, {
    icon: '',
    title: '空中突击：',
    value: '',
    lines: [...'123456'],
  })
  // Five of the six lines show until the tap, which also removes the mark and leaves the title as
  // the only control. A new list folds the item again.
  expect(texts('p')).toHaveLength(5)
  await tap('显示全部')
  expect([texts('p').length, controls()]).toEqual([6, ['空中突击：']])
  await item.setProps({ lines: [...'1234567'] })
  expect(texts('p')).toHaveLength(5)
})
