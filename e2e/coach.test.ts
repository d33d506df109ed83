/*
 * Books one coach trip through the web pages, from two stations and a travel day to the order
 * page. It then checks the journey held in the server's world and looks for its number on the
 * screen.
 */
import { expect, it } from 'vitest'
import { at, dateText } from '../host/server/world/clock'
import { openPhone, press, server } from './phone'

it('books a coach, and the shell shows its order', { timeout: 90_000 }, async () => {
  const pages = await openPhone({ entry: 'COACH-CHOOSE-PSG' })
  await press('下一步')
  await press('选择出发地')
  await press('重庆')
  await press(/陈家坪汽车站/)
  await press('选择到达地')
  await press(/新南门汽车站/)
  await press(/\d月\d+日 周/)
  // Number drops leading zeros, as the calendar's labels do: 2026-01-09 gives 1 and 9, so the
  // pattern is " 1月9日". Its leading space keeps 1月 from matching inside 11月.
  const [, month, day] = dateText(at(1)).split('-').map(Number)
  await press(new RegExp(` ${month}月${day}日`))
  await press('查 询')

  await press(/^08:30/)
  await press('购票须知')
  await pages.getByRole('tab', { name: '预订须知' }).click()
  await pages.getByRole('row', { name: '陈家坪汽车站 15天' }).waitFor()
  await press('关闭')
  await press('预订')
  await pages.getByRole('checkbox', { name: '我已确认' }).click()
  await press('预 订')

  await pages.waitForURL(/#\/order/)
  const [{ journeyNo, coachItemVOList }] = server.world.journeys
  expect(coachItemVOList).toMatchObject([
    { startStationName: '陈家坪汽车站', reachStationName: '新南门汽车站' },
  ])
  await pages.getByText(String(journeyNo)).first().waitFor()
  await pages.getByRole('button', { name: '取消单元' }).waitFor()
})
