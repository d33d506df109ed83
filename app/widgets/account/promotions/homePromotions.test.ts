import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { useLoginStore } from '@/core'
import type { Advertisement } from '@/services/home'
import { host, openWidget, settle, startApp, texts } from '@host/testing'
import HomeMallBlock from './HomeMallBlock.vue'

let left: MockInstance<Location['assign']>

beforeEach(() => {
  startApp()
  left = vi.spyOn(location, 'assign').mockImplementation(() => {})
})

async function open(offers: Advertisement[]) {
  host.answers.queryAdvertisementList = () => offers
  const block = await openWidget(HomeMallBlock)
  return {
    block,
    async press(position: number) {
      await block.findAll('button')[position].trigger('click')
      await settle()
      return left.mock.lastCall?.[0]
    },
  }
}

const offer = (type: string, site: string, more?: Advertisement): Advertisement => ({
  type,
  redirectURL: `https://${site}`,
  additionalInfo: { hasPermission: '1' },
  ...more,
})

it('shows the sections that the company has and that hold something; to WeChat users all but the mall', async () => {
  const login = useLoginStore()
  await open([
    offer('5', 'free.example', { belongTo: '1' }),
    offer('5', 'visa.example', { belongTo: '5', additionalInfo: undefined }),
  ])
  expect(texts('h2')).toEqual(['免税商场'])
  login.userVO.corpConfigVO!.cdfFlag = '0'
  await settle()
  expect(texts('h2')).toEqual([])
  login.COMMIT_WX_AUTH_INFO({ openId: 'o1' })
  await settle()
  expect(texts('h2')).toEqual(['免税商场', '签证旅游'])
})

it('fills each place of the mall with its last offer, and says which can not be used', async () => {
  const { block, press } = await open([
    offer('1', 'old.example'),
    offer('1', 'new.example'),
    offer('2', 'closed.example', { additionalInfo: { hasPermission: '0' } }),
  ])
  const [banner, tile, rightTop, rightBottom] = block.findAll('button')
  expect([banner, tile, rightTop, rightBottom].map((button) => button.text())).toEqual([
    '敬请期待',
    '敬请期待',
    '',
    '暂无权限',
  ])
  for (const dead of [0, 1, 3]) expect(await press(dead)).toBeUndefined()
  expect(await press(2)).toContain('https://new.example')
})

const withTicket = 'appTicket=ticket-1&appClientId=C51F0E7B2DA94386FB0C7E21D5A8B93E'

it.each([
  [offer('0', 'mall.example/a'), `https://mall.example/a?${withTicket}`],
  [offer('0', 'mall.example/a?b=1'), `https://mall.example/a?b=1&${withTicket}`],
  [offer('0', 'mall.example/a?b=1', { mallSupplier: '1' }), 'https://mall.example/a?b=1&ticket=2'],
  [offer('0', '', { redirectURL: '' }), undefined],
  [offer('0', '', { redirectURL: 'javascript:alert(1)//' }), undefined],
])('signs the user in to the mall of %o', async (banner, address) => {
  const { press } = await open([banner])
  expect(await press(0)).toBe(address)
})
