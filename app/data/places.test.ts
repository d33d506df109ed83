/*
 * Checks the look-ups against the real tables, so the expected counts and names change when a
 * table file does. The page-wide tables load asynchronously and are shared by the whole first
 * group, which therefore waits for `tablesReady`. The station and country tests need no such wait,
 * as they read tables that come with their imports. Codes pass between two numberings, one for
 * flights and one for hotels, and several cases show where these part.
 */
import { beforeAll, describe, expect, it } from 'vitest'
import { computed } from 'vue'
import { countryChineseName, countryEnglishName, countryTable } from './countries'
import {
  airlineName,
  airportCityName,
  displayCityNames,
  flightCityCode,
  flightCityName,
  hotelCityCode,
  hotelCityName,
  pageTables,
  tablesReady,
} from './places'
import { letterGroups, searchRows } from './rows'
import { railStationTable, stationCityFlag, stationNamesOfCity } from './stations'

describe('with the page-wide tables', () => {
  beforeAll(() => tablesReady)

  it('shows what was looked up before its table came', () => {
    const { Data_Airport } = pageTables
    // Stands for the time before loading. The computed value is read once while the table is
    // absent, so that it depends on this key; setting the key again must make it recompute. The
    // later tests need the table back as well.
    delete pageTables.Data_Airport
    const name = computed(() => airportCityName('PEK'))
    expect(name.value).toBe('')
    pageTables.Data_Airport = Data_Airport
    expect(name.value).toBe('北京')
  })

  it.each([
    ['BJS', '北京'],
    ['PKX', '北京'],
    ['PVG', '上海'],
    ['WAS', '华盛顿'],
    ['NGQ', '阿里'],
    ['TLV', '特拉维夫雅法'],
    ['', ''],
    [undefined, ''],
  ])('names the city of the airport or city code %s', (code, name) =>
    expect(airportCityName(code)).toBe(name),
  )

  // BJS is turned into PEK before the search, as the hotel rows write Beijing that way. DQA is a
  // flight code, so it finds no hotel city.
  it.each([
    ['BJS', '北京'],
    ['PEK', '北京'],
    ['XL3', '锡林郭勒盟'],
    ['DQA', ''],
    ['', ''],
  ])('names the hotel city %s', (code, name) => expect(hotelCityName(code)).toBe(name))

  // A leading province is cut off first, so "浙江省义乌市" is searched as "义乌市". A text that begins with
  // no city, such as "距长沙站500米", is found by a part inside it. "grand hotel" contains "hot", the
  // mark of hot cities, which must not count as a name.
  it.each([
    ['北京市朝阳区建国路88号', 'BJS'],
    ['东城区', 'BJS'],
    ['上海市浦东新区', 'SHA'],
    ['朝阳区', 'CHG'],
    ['浙江省绍兴市越城区', 'SHN'],
    ['吉林省长春市朝阳区', 'CGQ'],
    ['新疆维吾尔自治区乌鲁木齐市', 'URC'],
    ['浙江省义乌市', 'JHA'],
    ['距长沙站500米', 'CSX'],
    ['grand hotel', ''],
    ['', ''],
  ])('finds the hotel city of %s', (place, code) => expect(hotelCityCode(place)).toBe(code))

  it('keeps flight codes and hotel codes apart', () => {
    expect(['大庆', '大庆市', '北京', '香港'].map(flightCityCode)).toEqual(['DQA', 'DQA', 'BJS', 'HKG'])
    expect(['DQA', 'GYS', 'BJS'].map(flightCityName)).toEqual(['大庆', '广元', '北京'])
  })

  it('keeps every table whole and in order', () => {
    const { Data_Airport = [], Data_HotelCity = [], Data_InterCity = {}, Data_AirLines } = pageTables
    expect([Data_Airport.length, Data_HotelCity.length, Data_AirLines?.rows.length]).toEqual([
      2682, 3306, 339,
    ])
    // Compares with the number 1, so this also fails if the flag is left as the text that the
    // table file holds.
    expect(Data_Airport.filter((row) => row[6] === 1)).toHaveLength(279)
    expect(Object.keys(Data_InterCity).join('')).toBe('热门ABCDEFGHIJKLMNOPQRSTUVWXYZ')
    expect(Data_InterCity['热门'][3]).toEqual({ name: '东京', data: '东京||TYO||TOKYO' })
    expect(airlineName('CA')).toBe('中国国际航空')
  })

  it('searches texts and records in any case', () => {
    const { Data_Airport = [], Data_HotelCity = [] } = pageTables
    expect(searchRows(Data_HotelCity, 'beijing')).toHaveLength(17)
    expect(searchRows(Data_Airport, 'beijing').map(([code]) => code)).toEqual(
      expect.arrayContaining(['PEK', 'PKX']),
    )
    // The query becomes "HOT", which the lower-case mark "hot" in the rows doesn't match;
    // otherwise every hot city would turn up.
    expect(searchRows(Data_HotelCity, 'hot')).toEqual([])
  })
})

it('shows the cities of a trip under their own names, but for a few', () => {
  const trip = { departureCityName: '揭阳', arrivalCityCode: 'PEK', arrivalCityName: '北京' }
  expect(displayCityNames({ ...trip, departureCityCode: 'SWA' })).toEqual({
    departureCityName: '汕头/揭阳',
    arrivalCityName: '北京',
  })
  // Codes are compared exactly: "swa" finds no display name, so the trip's own name stays.
  expect(displayCityNames({ ...trip, departureCityCode: 'swa' }).departureCityName).toBe('揭阳')
})

describe('stations', () => {
  it('lists the stations of a city in table order', () => {
    expect(stationNamesOfCity('SHL')).toEqual(['丹凤', '商洛', '商洛北', '商南', '砚川', '柞水', '镇安'])
    expect([...stationNamesOfCity('PEK'), ...stationNamesOfCity('')]).toEqual([])
  })

  it("asks only a city's first station for its airport", () => {
    // The first row of SHL ends with "|", an empty airport code, hence false. PEK has no stations,
    // and the empty text names no city; both count as served.
    expect(['SHL', 'TIM', 'BJS', 'PEK', ''].map(stationCityFlag)).toEqual([false, true, true, true, true])
  })

  it('groups by initial', () => {
    const groups = letterGroups(railStationTable, (row) => row.split('|')[2])
    expect([...groups.keys()].join('')).toBe('ABCDEFGHJKLMNPQRSTWXYZ')
    expect(groups.get('Z')?.at(-1)).toBe('左权|ZNP|ZUOQUAN|JZO|JZO')
  })
})

it('names countries by their exact code, the first row first', () => {
  expect(countryTable).toHaveLength(202)
  expect(['AE', 'CN', 'cn', ''].map(countryChineseName)).toEqual(['阿联酋', '中国', '', ''])
  expect(['AE', 'TW', 'MN'].map(countryEnglishName)).toEqual(['UAE', 'TaiwanOfChina', 'Монголулс'])
})
