/*
 * Drives the coach booking through a started app, from the query over the list to the order, and
 * checks what the page shows against the requests that the host received. Three helpers build on
 * each other: search fills the stores and opens the query page, openOrder taps on to the order
 * form, and agreeAndBook ticks and books. The stores have to be filled before the page opens,
 * since the query takes its day and stations from them at that moment. A few cases call
 * findStations, regionIndex and saleTimes directly, without an app.
 */
import { describe, expect, it } from 'vitest'
import {
  aGuest,
  anIdCard,
  aPassenger,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  goBack,
  goForward,
  goTo,
  host,
  isOn,
  openPage,
  reload,
  route,
  sheet,
  startApp,
  tap,
  text,
  texts,
  toasts,
  told,
  wait,
} from '@host/testing'
import { resetBookingStores, useCoachStore, useLoginStore, usePsgStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import { findStations, regionIndex } from './CoachQuery/stations'
import { saleTimes } from './shared/notice'

const depStation = { code: '11010001', name: '六里桥客运主枢纽', provinceCode: '110000' }
const arriveStation = { code: '12010002', name: '天环客运站' }

/**
 * useSearch copies the day and both stations out of this record when the page opens. The day
 * survives because it is later than the test's today, 2026-01-03; an earlier one would be replaced
 * by today.
 */
async function search(options?: Parameters<typeof startApp>[0], travellers = [aPassenger()]) {
  startApp(options)
  usePsgStore().COMMIT_SELECT_PSG(travellers)
  useCoachStore().COMMIT_COACH_PARAMS({ depDate: '2026-01-05', depStation, arriveStation })
  await openPage({ name: 'CoachQuery' })
}

async function openOrder(...start: Parameters<typeof search>) {
  await search(...start)
  for (const name of ['查 询', '07:20', '预订']) await tap(name)
}

/**
 * More than one tap shows that a hasty second one sends no second order.
 */
async function agreeAndBook(times = 1) {
  await tap('我已确认')
  await tap('预 订', { times })
}

describe('the query', () => {
  // 长 and 重 can also be read zhang and zhong, which would put 长沙 and 重庆 under Z. The blanks around
  // 天 are dropped before the search. 天津 has the character in its own name and comes first with all
  // its stations; 广州 follows only for the stations that match.
  it('lists regions by the reading of their whole name, and finds regions before stations', async () => {
    await search()
    await tap('六里桥')
    expect(texts('.letter-list-group')[1]).toMatch(/^C ?承德 ?长沙 ?成都 ?重庆$/)
    await fill('请输入中文', ' 天 ')
    expect(texts('.letter-list h2')).toEqual(['城市 天津', '城市 广州'])
    expect(texts('.letter-list-group button')).toHaveLength(3)
  })

  // The usual readings, dan and wo, would give D and W. The letters come back sorted, so G for 涡阳
  // stands before S although 单县 was passed first.
  it('knows the counties whose first character is read in a way of their own', () => {
    const regions = ['单县', '涡阳'].map((name) => ({ code: name, name }))
    expect(regionIndex({ regions }).map(({ letter }) => letter)).toEqual(['G', 'S'])
  })

  // The keys of startStations are always strings, so the code 12 must become "12" before the names
  // are looked up. Otherwise 天津 would have no name in the second pass, and 天津站 would be listed
  // again under an empty heading.
  it('finds a station once where the regions’ codes are numbers', () => {
    const stations = {
      regions: [{ code: 12, name: '天津' }],
      startStations: { 12: [{ code: '1', name: '天津站' }] },
    }
    expect(findStations(stations, '天津')).toHaveLength(1)
  })

  // Back on the query page the record is a draft again, which needsStations refuses. The one
  // schedule request is that of the first search.
  it('is not searched before "查 询" has checked it', async () => {
    await search()
    await tap('查 询')
    await goBack()
    await tap('因私')
    await goForward()
    expect([route().name, asked('queryCoachSchedule').length]).toEqual(['CoachQuery', 1])
  })

  // The abort of the old user resets the remembered model. Its empty day is not later than today,
  // so the new user starts at 2026-01-03 with the kind "1".
  it('remembers neither day nor kind for another user', async () => {
    await search()
    await tap('因私')
    host.handOverUser('liuyang')
    usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
    await goTo({ name: 'CoachQuery' })
    expect(useCoachStore().coachParams).toMatchObject({ depDate: '2026-01-03', privateBook: '1' })
  })

  // The first 六里桥 opens the picker, 成都 is the region and 新南门 the station. The two arrivals offered
  // at the end are those listed for that station's code.
  it('clears the arrival with a new departure, and offers only its own arrivals', async () => {
    await search()
    for (const name of ['六里桥', '成都', '新南门', '查 询']) await tap(name)
    expect(dialog()).toBe('请选择到达地')
    await tap('确认')
    await tap('选择到达地')
    expect(texts('.letter-list-group button')).toEqual(['汽车站 陈家坪汽车站', '汽车站 乐山客运中心站'])
  })

  // The cut-off entry does not parse, so it counts as none and the first request goes out, which
  // fails and stores nothing. The retry is the second request; the page opened after it reads the
  // stored answer. No departure is chosen, so there are no arrivals to list and no sheet opens.
  it('asks for the stations once, and again after a failure or a damaged entry', async () => {
    startApp()
    usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
    sessionStorage.setItem('coachStation', '{"regions')
    host.trouble('queryCoachStation', { code: 'BIZ_BUSY' })
    await openPage({ name: 'CoachQuery' })
    host.trouble('queryCoachStation')
    await tap('重新加载')
    await openPage({ name: 'CoachQuery' })
    expect(asked('queryCoachStation')).toHaveLength(2)
    await tap('选择到达地')
    expect(sheet()).toBeUndefined()
  })

  // Resetting the stores empties the record, so the stations are gone, while the model still holds
  // the day and the private kind "2". With the switch closed that kind is overruled, hence "2" for
  // the first search and "1" for the second.
  it('keeps day and history beyond a booking, and is business where the switch is closed', async () => {
    await search()
    await tap('因私')
    await tap('查 询')
    await resetBookingStores()
    usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
    useLoginStore().userVO.isOpenPrivateBooking = '0'
    await goTo({ name: 'CoachQuery' })
    expect(text()).toMatch(/选择出发地.*01月05日/)
    await tap('六里桥客运主枢纽 - 天环客运站')
    await tap('查 询')
    expect(asked('updatePrivateBooking')).toEqual(['2', '1'])
  })
})

describe('the list', () => {
  // 18:00 belongs to both chosen spans and must still appear once. The tap on 从早到晚 turns the order
  // round, so the latest departure leads.
  it('sorts the rows that the filter leaves, a border time once', async () => {
    await search()
    await tap('查 询')
    expect(asked('queryCoachSchedule')).toEqual([
      {
        depDate: '2026-01-05',
        depEarliestTime: '00:00:00',
        depLatestTime: '23:59:59',
        depCityCode: '110000',
        depStationCode: '11010001',
        arrStationCode: '12010002',
      },
    ])
    for (const name of ['筛选', '12:00 - 18:00', '18:00 - 24:00', '查看结果', '从早到晚']) await tap(name)
    expect(texts('.schedule .time').join(' ')).toBe('22:15 19:30 18:00 16:40 15:00 13:30 12:00')
  })

  it('has no filter after a failure, and asks again', async () => {
    await search()
    host.trouble('queryCoachSchedule', { code: 'BIZ_BUSY' })
    await tap('查 询')
    expect(controls()).not.toContain('筛选')
    host.trouble('queryCoachSchedule', { empty: true })
    await tap('重新查询')
    expect(text()).toContain('暂无符合条件的班次')
  })
})

// The final "|" of the first notice leaves an empty last piece, which is cut off: three headings
// and two rows remain. Without any "|" both lists are empty, and without a second line the result
// is undefined as a whole.
it.each([
  ['售票\r\n如下|站&预售&停售|甲&15天&1时|乙&7天&2时|', '如下', 3, 2],
  ['售票\r\n如下', '如下', 0, 0],
  ['售票|站&预售|甲&15天|', undefined, undefined, undefined],
])('reads the sale times %j', (notice, ...read) => {
  const times = saleTimes(notice)
  expect([times?.body, times?.headings.length, times?.rows.length]).toEqual(read)
})

describe('the order', () => {
  // The traveller marked isJourneyPsgDel is left out of both the total and the request, so the
  // footer shows twice the price plus 8. Two taps still give one order.
  it('sends the travellers that the footer counts, once, and hands over to the shell', async () => {
    const absent = aPassenger({ parId: 10_002, isJourneyPsgDel: true })
    await openOrder({}, [aPassenger({ email: 'z@beichen.example' }), absent, aGuest('王芳')])
    const price = useCoachStore().coachParams.seatInfo!.fullPrice!
    expect(text()).toContain(((price + 8) * 2).toFixed(2))
    await agreeAndBook(2)
    expect(asked('createCoachItem')).toMatchObject([
      {
        provinceCode: '110000',
        scheduleCode: 'KC0720',
        departDate: '2026-01-05',
        contactsIdNo: anIdCard().certNO,
        price,
        technicalServiceFee: 3,
        privateBookingType: '1',
        psgVOList: [
          { psgParId: 10_001, isTempPsg: '0' },
          { psgName: '王芳', isTempPsg: '1' },
        ],
      },
    ])
    expect(told('pushToNewOrderDetail')).toMatchObject([[{ type: 'coach' }]])
    expect(dialogs()).toEqual([])
  })

  it('tells of its success where no shell does, and sends nothing more', async () => {
    await openOrder({}, [aGuest('王芳')])
    delete window.webkit!.messageHandlers!.pushToNewOrderDetail
    await agreeAndBook()
    expect(dialog()).toBe('预订成功')
    await tap('确认')
    await tap('预 订')
    expect(asked('createCoachItem')).toHaveLength(1)
  })

  // The answer arrives after the page has gone, so a toast has to tell of it. The record then
  // counts as ordered, and going forward ends at the list instead of the form.
  it('is not offered again after it was left during its call', async () => {
    await openOrder({}, [aGuest('王芳')])
    host.trouble('createCoachItem', { slow: 20_000 })
    await agreeAndBook()
    await goBack()
    await wait(20_000)
    expect(toasts()).toEqual([expect.stringMatching(/^汽车票已预订，行程号\d+$/)])
    await goForward()
    expect(route().name).toBe('CoachList')
  })

  // Two steps back lead from the order form to the list, where another schedule is chosen.
  it('keeps the tick for the same form, and not for the next schedule', async () => {
    await openOrder()
    await tap('我已确认')
    await goBack()
    await tap('预订')
    expect(isOn('我已确认')).toBe(true)
    await goBack()
    await goBack()
    for (const name of ['08:30', '预订', '预 订']) await tap(name)
    expect(dialog()).toBe('请确认乘客信息及退改签规则，并认真阅读并同意遵守')
  })

  // Each row spoils one thing in an otherwise valid traveller, and no order may go out.
  it.each<[string, BookingPassenger]>([
    ['请选择乘客', { isJourneyPsgDel: true }],
    ['张伟 证件未选择', { certCardVOAPPs: [anIdCard({ defaultCert: false })] }],
    ['证件号码格式错误', { certCardVOAPPs: [anIdCard({ type: '2', certNO: 'E'.repeat(51) })] }],
    ['张伟 邮箱格式错误', { email: '' }],
  ])('stops with %s', async (message, fields) => {
    await openOrder({}, [aPassenger(fields)])
    await agreeAndBook()
    expect([dialog(), asked('createCoachItem')]).toEqual([message, []])
  })

  it('begins again after a reload', async () => {
    await openOrder()
    await reload()
    expect(route().fullPath).toBe('/choosePsg?type=coach&routeName=CoachQuery')
  })
})
