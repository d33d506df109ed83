/*
 * Drives the two pickers of a car's points, the map and the airports, through their pages and
 * reads what they leave in the car store. Each test starts a fresh app with one selected
 * traveller, and the map API is shared by all. A spy on mapApiLoader.load stands in where the map
 * must fail or answer slowly.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createMapApi } from '@host/map'
import {
  aPassenger,
  dialog,
  fill,
  isLoading,
  openPage,
  outside,
  route,
  startApp,
  tap,
  text,
  texts,
  toasts,
  wait,
} from '@host/testing'
import { mapApiLoader, useCarStore, usePsgStore, type MapApi } from '@/core'

// The loader keeps the first API that it gets, so the tests share one.
const map = createMapApi()

beforeEach(() => {
  startApp()
  window.AMap = map
  usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
})

const record = (type: 'JJ' | 'SJ' | 'YY') => useCarStore().carParams[type]
const openMap = (query: Record<string, string>) => openPage({ name: 'RentCarMap', query })
const keyword = '你要去哪里关键字'

describe('the map', () => {
  it('begins at the device for a damaged point, and a nearby place drops the car', async () => {
    // The stored car is there to be dropped: choosing a point sets carInfo to null and keeps the
    // date.
    useCarStore().COMMIT_CAR_PARAMS({ startDate: '2026-01-05 09:00', carInfo: { productUuid: 'p' } }, 'YY')
    await openMap({ serviceType: 'YY', type: 'arrive', showMap: 'true', selAdr: '{"po' })
    // The second tap must do nothing, because usePointChoice takes one point and goes back once.
    // Going back twice would miss the page expected below.
    await tap('天安门', { times: 2 })
    expect(record('YY')).toEqual({
      startDate: '2026-01-05 09:00',
      carInfo: null,
      arrive: {
        name: '天安门',
        point: { lng: 116.3972, lat: 39.9081 },
        cityName: '北京市',
        cityCode: 'BJS',
        address: '北京市东城区东长安街',
      },
    })
    expect(route().path).toBe(outside)
  })

  it('begins at the edited point, and searches in the chosen city', async () => {
    // The coordinates are text, as an airport terminal gives them, so start has to convert them
    // before it can centre the map.
    const selAdr = JSON.stringify({ point: { lng: '121.49', lat: '31.24' } })
    await openMap({ serviceType: 'SJ', showMap: 'true', selAdr })
    expect(texts('.pin')).toEqual(['外滩'])
    await tap('上海市')
    await fill('请输入城市名称', 'guangzhou ')
    await tap('广州')
    await fill(keyword, '站')
    await tap('广州南站')
    expect(record('SJ').departure).toMatchObject({ name: '广州南站', cityCode: 'CAN' })
  })

  it('turns on when the searches of the day are used up', async () => {
    // Only the text 'true' is what pickerOf sends for an open map; with '1' the page begins
    // without one.
    await openMap({ serviceType: 'JJ', showMap: '1' })
    expect(text()).not.toContain('天安门')
    // The answer to this keyword has no tips, which brings the toast, and then it switches the map
    // on and locates the device.
    await fill(keyword, '配额用尽')
    expect(toasts()).toEqual(['搜索无结果'])
    expect(texts('.nearby button')[0]).toContain('天安门')
  })

  it('tells of a missing map once, however many letters are typed', async () => {
    vi.spyOn(mapApiLoader, 'load').mockRejectedValue(new Error('地图服务未开通'))
    await openMap({ serviceType: 'JJ', showMap: 'true' })
    // No loading mask may stay behind, since waitForMap lifts it after a failure too.
    expect([dialog(), isLoading()]).toEqual(['地图加载失败，请检查网络', false])
    await tap('确认')
    await fill(keyword, '外')
    // The keyboard is still up, and its next letter comes in under the alert.
    const field = document.querySelector('input')!
    field.value = '外滩'
    field.dispatchEvent(new Event('input'))
    await wait(100)
    // The alert shows the error's own message; the fallback text of loadPlugin serves only an
    // error without one.
    expect(dialog()).toBe('地图服务未开通')
    await tap('确认')
    // One tap clears everything, so the second letter's failure has queued no further alert.
    expect(dialog()).toBeFalsy()
  })

  it('shows the suggestions of the latest keyword only', async () => {
    await openMap({ serviceType: 'JJ' })
    const search: InstanceType<MapApi['AutoComplete']>['search'] = (name, answer) => {
      const tips = [{ name, district: '', address: '', location: { lng: 1, lat: 1 } }]
      // The slow keyword answers after 5000 ms and the others at once, so its answer arrives last
      // although it was asked first.
      setTimeout(answer, name === '慢' ? 5000 : 0, 'complete', { info: 'OK', tips })
    }
    const AutoComplete = class {
      search = search
    }
    vi.spyOn(mapApiLoader, 'load').mockResolvedValue({ ...map, AutoComplete })
    // The slow answer must lose against a newer keyword and also against an emptied field.
    for (const [last, shown] of [
      ['快', ['快']],
      ['', []],
    ] as const) {
      await fill(keyword, '慢')
      await fill(keyword, last)
      // Long enough for the slow answer to arrive, as the list would look right before that in
      // either case.
      await wait(5000)
      expect(texts('.suggestions button')).toEqual(shown)
    }
  })
})

describe('the airports', () => {
  const openAirports = (serviceType: string) =>
    openPage({ name: 'RentCarAirtport', query: { serviceType, selDate: '2026-01-05' } })

  async function findFlight(number: string) {
    await tap('按航班号')
    await fill('航班号', number)
    await tap('查询')
  }

  it('finds foreign ones by a search alone, and asks the map where the chosen one lies', async () => {
    await openAirports('JJ')
    expect(text()).not.toContain('新加坡')
    await fill('国内机场/城市', 'singapore')
    await tap('新加坡')
    // The failed landmark search leaves the picker open, so another airport can still be chosen.
    expect(dialog()).toBe('获取地标失败')
    await tap('确认')
    await fill('国内机场/城市', 'pudong')
    await tap('上海浦东机场T2')
    expect(record('JJ').departure).toEqual({
      name: '上海浦东机场T2',
      airportName: '上海浦东机场T2',
      point: { lng: '121.808', lat: '31.144' },
      airportCode: 'PVG',
      cityCode: 'SHA',
      cityName: '上海',
    })
  })

  it('gives a drop-off the departure of its flight, also without a map', async () => {
    vi.spyOn(mapApiLoader, 'load').mockRejectedValue(new Error('地图服务未开通'))
    await openAirports('SJ')
    await tap('北京首都机场T1')
    expect([dialog(), isLoading()]).toEqual(['地图服务未开通', false])
    await tap('确认')
    await findFlight('ca1500')
    await tap('起飞')
    expect(record('SJ').arrive).toMatchObject({
      flightNo: 'ca1500',
      departureDateTime: '2026-01-05 19:30:00',
    })
    // buildPriceQuery prefers arriveDateTime as the flight's time, so a drop-off that carried it
    // would send the landing instead of the car's time.
    expect(record('SJ').arrive).not.toHaveProperty('arriveDateTime')
  })

  it('tells of an unknown flight, and takes an airport without terminals by its name', async () => {
    await openAirports('JJ')
    await findFlight('CA1')
    expect(dialog()).toBe('暂时没有航班信息')
    await tap('确认')
    await findFlight('SC1509')
    await tap('落地')
    // Without a terminal, terminalName falls back to the airport's name, and airportPoint has no
    // coordinates to give.
    expect(record('JJ').departure).toMatchObject({ name: '青岛胶东国际机场', point: undefined })
  })
})
