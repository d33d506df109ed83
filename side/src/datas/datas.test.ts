/*
 * Checks the city list built from the airport table: spelling, initials, one entry for each tested
 * code, and the completeness of the hot cities.
 */
import { expect, it } from 'vitest'
import { cityData } from './citydata'
import { getAirportByCode } from './iata-city'

it.each([
  ['ZQZ', '张家口', 'zhangjiakou', 'zjk'],
  ['HRB', '哈尔滨', 'haerbin', 'heb'],
  ['LYG', '连云港', 'lianyungang', 'lyg'],
  ['HLH', '乌兰浩特', 'wulanhaote', 'wlht'],
  ['KHG', '喀什', 'kashi', 'ks'],
  ['TCZ', '腾冲', 'tengchong', 'tc'],
])('the city list has %s once', (code, cityName, pinYin, py) => {
  // Comparing the whole filtered list also fails when a code occurs twice.
  expect(cityData.data.citys.filter((city) => city.code === code)).toEqual([{ code, cityName, pinYin, py }])
})

it('all hot cities are found, and 迪庆 under both its codes', () => {
  // As many as there are hot codes, so one that finds no city fails here.
  expect(cityData.data.hotCity).toHaveLength(15)
  expect(['DIG', 'DIQ'].map(getAirportByCode)).toEqual(['迪庆', '迪庆'])
})
