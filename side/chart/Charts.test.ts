/*
 * Tests the charts page from the shell's side: records go in through `jsMethod`, and what the page
 * sends back is read from stubbed WebKit message handlers. `openOnIos` puts the handlers in place
 * before it opens the page and returns their live call lists, which keep filling while a test
 * acts. `settle` has to follow the calls before the page is read. The last cases test `signIn`
 * alone, against a stubbed `fetch`.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { isOn, openWidget, settle, startApp, tap, text, texts } from '@host/testing'
import Charts from './Charts.vue'
import { jsMethod } from './entries'
import { signIn } from './signIn'

afterEach(() => vi.unstubAllGlobals())

const block = { totalNum: 12, dataCellList: [] }
const week = { dimension: '0', trainPeriodicOperationalData: block, dailyActiveOperationalData: block }

async function openOnIos() {
  const [trigger, onChartsTabClick, passViewHeight] = [vi.fn(), vi.fn(), vi.fn()]
  const messageHandlers = {
    trigger: { postMessage: trigger },
    onChartsTabClick: { postMessage: onChartsTabClick },
    passViewHeight: { postMessage: passViewHeight },
  }
  startApp()
  vi.stubGlobal('webkit', { messageHandlers })
  await openWidget(Charts)
  expect(trigger.mock.calls).toEqual([[-1]])
  return { choices: onChartsTabClick.mock.calls, heights: passViewHeight.mock.calls }
}

// `week` holds the daily and the train block. `Velmoratest3` is turned into `korhalt`, which drops
// metrics 7 and 8 and the train chart, leaving 6 and 1. An empty code becomes `agent`; `beichen`
// stays as it is and has no label for the heading.
it.each([
  ['Velmoratest3', 'Korhalt 昨日运营概况', 6, 1],
  ['', '代理 昨日运营概况', 8, 2],
  ['beichen', '昨日运营概况', 8, 2],
])('shows a summary of the side "%s"', async (corpCode, heading, metrics, cards) => {
  await openOnIos()
  jsMethod.setMoreCharts(JSON.stringify(week))
  jsMethod.setTotalCharts({
    corpCode,
    segmentNumber: 0,
    segmentGrowthRate: '-3%',
    dailyActiveGrowthRate: '0%',
  })
  // Neither call may touch the figures set above: without a summary the method returns early, and
  // a broken text throws before the store is reached.
  jsMethod.setTotalCharts()
  expect(() => jsMethod.setTotalCharts('{')).toThrow()
  await settle()
  expect([texts('h1')[0], texts('dt').length, texts('h2').length]).toEqual([heading, metrics, cards])
  // The segment number 0 is shown, not left out. A growth of "0%" counts as a rise, and a metric
  // with neither number nor growth stays empty.
  expect(texts('dd').slice(0, 3)).toEqual(['0- 3%', '+ 0%', ''])
  expect(texts('footer')).toEqual([])
})

it('asks once for a tapped period, and marks it when its record comes', async () => {
  const { choices } = await openOnIos()
  jsMethod.setMoreCharts(week)
  await settle()
  await tap('近1月', { near: '火车', times: 2 })
  expect(choices).toEqual([[{ type: '3', dimension: '1', corpCode: '' }]])
  expect(isOn('近1周', { near: '火车' })).toBe(true)

  // Only the train block comes, so the daily chart has to keep its week.
  jsMethod.setMoreCharts({ dimension: '1', trainPeriodicOperationalData: block })
  await settle()
  expect(texts('h2')).toEqual(['日活运营数据：12（近1周）', '火车运营数据：12（近1月）'])
  expect(text()).toContain('暂无数据')
})

it('switches the side ahead of the shell, whose next summary has the last word', async () => {
  const { choices } = await openOnIos()
  jsMethod.setLoginCorpCode('Velmoratest3')
  jsMethod.setTotalCharts({ corpCode: 'korhalt' })
  await settle()
  await tap('代理', { times: 2 })
  // Type `0` asks for all categories at once, where the charts' own tabs send a category's code.
  expect(choices).toEqual([[{ type: '0', dimension: '0', corpCode: 'agent' }]])
  expect(isOn('代理')).toBe(true)

  jsMethod.setTotalCharts({ corpCode: 'korhalt' })
  await settle()
  expect(isOn('Korhalt')).toBe(true)
})

it('passes the height of the first rendering with figures, and no later one', async () => {
  // The height reads 400 without figures, 900 with the first and 1500 with the second; only 900
  // may be passed.
  const height = vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(400)
  const { heights } = await openOnIos()
  for (const operatingNumber of [900, 1500]) {
    height.mockReturnValue(operatingNumber)
    jsMethod.setTotalCharts({ operatingNumber })
    await settle()
  }
  expect(heights).toEqual([[{ height: 900 }]])
})

// Each row after the first spoils one condition: the count of wrong passwords, the message code,
// the response object, the HTTP status.
it.each([
  [200, { messageCode: '1', responseObject: { wrongPwdTimes: 0 } }, true],
  [200, { messageCode: '1', responseObject: { wrongPwdTimes: 1 } }, false],
  [200, { messageCode: 'LOCKED', responseObject: { wrongPwdTimes: 0 } }, false],
  [200, { messageCode: '1', responseObject: null }, false],
  [502, { messageCode: '1', responseObject: { wrongPwdTimes: 0 } }, false],
])('a login answered with %i %j passes: %s', async (status, envelope, passes) => {
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(envelope), { status }))
  expect(await signIn({ corpCode: 'beichen', userNameEq: 'zhangwei', passWord: '' })).toBe(passes)
})
