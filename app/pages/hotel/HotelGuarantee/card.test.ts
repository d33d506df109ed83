import { expect, it } from 'vitest'
import type { GuaranteeCard } from '@/core/records/hotel'
import { firstFault } from '@/data'
import { blankCard, cardRules, takeCardType, takeExpiry } from './card'

const aCard = (fields: Partial<GuaranteeCard> = {}) => ({
  ...blankCard(),
  cardNumber: '6222020000001',
  cardName: 'ZHANG/SAN',
  idNumber: 'E12345678',
  cvv: '123',
  phone: '13800010001',
  ...fields,
})

it.each<[Partial<GuaranteeCard>, domestic?: string, international?: string]>([
  [{}, undefined, undefined],
  [{ cardNumber: '622202000000' }, '卡号输入不正确', '卡号输入不正确'],
  [{ cardName: 'ZHANG' }, '持卡人姓名输入不正确', '持卡人姓名输入不正确'],
  [{ idType: '1' }, '证件号输入不正确', '证件号输入不正确'],
  [{ cvv: '1234' }, 'CVV输入不正确', undefined],
  [{ phone: '' }, '电话号码输入不正确', undefined],
])('checks %o', (fields, ...faults) => {
  expect(
    [false, true].map((isInternational) => firstFault(cardRules(aCard(fields), isInternational))),
  ).toEqual(faults)
})

it('forgets number, holder and bank for another type of card only', () => {
  const card = aCard({ cardCompanyCode: 'CODE_PINGAN' })
  takeExpiry(card, ['2027', '03'])
  takeCardType(card, { name: '国内银联信用卡', code: 'TYPE_UP' })
  expect(card.cardNumber).toBe('6222020000001')
  takeCardType(card, { name: 'Visa', code: 'TYPE_VI' })
  expect(card).toMatchObject({ cardNumber: '', cardName: '', cardCompanyCode: '', validTimeFlag: '03/27' })
})
