import { expect, it } from 'vitest'
import { useLoginStore } from '@/core/stores/login'
import { resultOf, startApp } from '@host/testing'
import { isSameTraveller, queryFrequentTravellers, requestIds, travellerLimitText } from './travellers'

it('numbers temporary travellers by their position', () => {
  const travellers = [{ parId: 7 }, { seqId: 9 }, { parId: -3, psgParId: -3 }]
  expect(requestIds(travellers)).toEqual([7, -100_002, -100_003])
})

it('knows a traveller by any id that both have', () => {
  expect(isSameTraveller({ parId: 7 }, { parId: '7', seqId: 1 })).toBe(true)
  expect(isSameTraveller({ seqId: 9 }, { parId: 9 })).toBe(false)
  expect(isSameTraveller({}, {})).toBe(false)
})

it('names the limit of a product', () => {
  expect(travellerLimitText('train', '火车')).toBe('你好，火车最多只能添加九名乘客。')
  expect(travellerLimitText('coach', '长途汽车')).toBe('你好，长途汽车最多只能添加五名乘客。')
})

it('offers a secretary the leaders on one page, and herself in private', async () => {
  startApp({ user: 'liuyang' })
  const { userVO } = useLoginStore()
  Object.assign(userVO, { isSpecialEmp: '1', isSpecialLead: '0' })
  const { resultList = [], totalPage } = await resultOf(queryFrequentTravellers(1))
  expect([resultList.map(({ parChnName }) => parChnName), totalPage]).toEqual([['陈静', '赵敏', '孙涛'], 1])

  userVO.privateBookingType = '2'
  expect((await queryFrequentTravellers(1)).resultList).toMatchObject([{ parChnName: '刘洋' }])
})
