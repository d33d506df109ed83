import { beforeEach, describe, expect, it } from 'vitest'
import type { CertCard } from '@/core/records/certificate'
import type { FlightParams } from '@/core/records/flight'
import type { BookingPassenger } from '@/core/records/passenger'
import { useFlightStore } from '@/core/stores/flight'
import { certFieldVisibility } from '@/services/rules/flight/certificates'
import { dialogs, passes, startApp } from '@host/testing'
import { validateFlightPassenger, validatePassenger, validatePassengerBasic } from './passengers'

beforeEach(() => startApp({ user: '', now: '2026-05-20T12:00+08:00' }))

const book = (params: FlightParams) => useFlightStore().COMMIT_FLIGHT_PARAMS(params)
const chosen = (fare: object) => ({
  selSolutionGroupVOList: [{ solutionVOForAppList: [{ flightVOForAppList: [], ...fare }] }],
})
const lowCost = chosen({ source: 'LCC_NDC' })

/** What the user is told; nothing when the check passes. */
/** What the user is told when a check ends the flow. */
const faultOf = async (check: Promise<unknown>) => ((await passes(check)) ? undefined : dialogs().at(-1))

const traveller: BookingPassenger = {
  hostName: '张伟',
  inHostName: 'ZHANG/WEI',
  engsName_edit: 'ZHANG',
  enggName_edit: 'WEI',
  gender: 'M',
  mobile: '13812345678',
}
const idCard = (birthDate = '19900101'): CertCard => ({
  type: '1',
  certNO: `110101${birthDate}1234`,
})
const passport: CertCard = {
  type: '2',
  certNO: 'E12345678',
  expiryDate: '2030-01-01',
  birthDate: '1990-01-01',
  nation: 'CN',
  supplier: 'CN',
}
const childFault = 'Velmora不支持在线预订儿童及婴儿票，请您确认旅客信息'

const fault = (cert?: CertCard, passenger: BookingPassenger = {}) =>
  faultOf(validateFlightPassenger({ ...traveller, ...passenger }, cert))

const shown = (...args: Parameters<typeof certFieldVisibility>) =>
  Object.entries(certFieldVisibility(...args)).flatMap(([field, isShown]) => (isShown ? [field] : []))

describe('a flight passenger', () => {
  it('needs little with an ID card, and everything with a passport', async () => {
    expect(await fault(idCard(), { gender: '', engsName_edit: '' })).toBeUndefined()
    expect(await fault(passport)).toBeUndefined()
  })

  it.each<[string, CertCard | undefined, BookingPassenger?]>([
    ['证件号码不能为空', undefined],
    ['证件类型无效', { ...passport, type: '23' }],
    ['证件号码格式错误', { type: '1', certNO: '110101900101123' }],
    ['性别不能为空', { ...passport, birthDate: '' }, { gender: '' }],
    ['出生日期不能为空', { ...passport, birthDate: '', expiryDate: '' }],
    ['证件有效期不能为空', { ...passport, expiryDate: '' }, { engsName_edit: '' }],
    ['英文姓不能为空', passport, { engsName_edit: '', enggName_edit: '' }],
    ['英文名不能为空', passport, { engsName_edit: 'ZHANG SAN', enggName_edit: '' }],
    ['英文姓格式错误', passport, { engsName_edit: 'ZHANG SAN', enggName_edit: '1' }],
    ['国籍/地区不能为空', { ...passport, nation: '', supplier: '' }],
    ['证件签发国/地区不能为空', { ...passport, supplier: '' }, { mobile: '' }],
    ['手机号不能为空', passport, { mobile: '', email: '@' }],
    ['手机号格式错误', passport, { mobile: '1381234567' }],
    ['邮箱格式错误', passport, { email: '@' }],
  ])('is told first: %s', async (message, cert, passenger) =>
    expect(await fault(cert, passenger)).toBe(message),
  )

  it('has to be 12 years old, by the ID number only without insurance', async () => {
    expect(await fault(idCard('20140521'))).toBe(childFault)
    expect(await fault(idCard('20140520'))).toBeUndefined()
    expect(await fault({ ...passport, birthDate: '2014-05-21' })).toBe(childFault)
    book({ isBuyInsure: true })
    expect(await fault(idCard('20140521'))).toBe('出生日期不能为空')
    expect(await fault({ ...idCard('20140521'), birthDate: '2014-05-21' })).toBe(childFault)
  })

  it('tells a low-cost carrier more, and a two-party fare the gender', async () => {
    book(lowCost)
    expect(await fault(passport)).toBe('证件签发日期不能为空')
    expect(await fault({ ...passport, issueDate: '2020-01-01' })).toBe('邮箱不能为空')
    book(chosen({ accountCode: 'B2G' }))
    expect(await fault(idCard(), { gender: '' })).toBe('性别不能为空')
  })

  it('needs no details with a new permanent residence card, but the English name', async () => {
    const card: CertCard = { type: '11', certNO: `9${'1'.repeat(17)}` }
    expect(await fault(card, { gender: '' })).toBeUndefined()
    expect(await fault(card, { engsName_edit: '' })).toBe('英文姓不能为空')
    expect(await fault({ ...card, certNO: 'A'.repeat(15) }, { gender: '' })).toBe('性别不能为空')
    book(lowCost)
    expect(await fault(card)).toBe('出生日期不能为空')
  })

  it('is named while the flight is booked', async () => {
    expect(await faultOf(validateFlightPassenger(traveller, {}, 'book'))).toBe('张伟 证件号码不能为空')
    book({ international: true })
    expect(await faultOf(validateFlightPassenger(traveller, {}, 'book'))).toBe('ZHANG/WEI 证件号码不能为空')
  })

  it('sees the fields that the flight and the certificate ask for', () => {
    book(lowCost)
    expect(shown(7, '2')).toEqual(['showHost', 'showInlandMoreCertInfo', 'showIssueDate', 'showBirth'])
    expect(shown(undefined, '1')).toEqual([])
    expect(shown(undefined, '1', true)).toEqual(['showBirth'])
    book(chosen({ accountCode: 'B2G' }))
    expect(['1', '12', '28'].filter((type) => shown(7, type).includes('showBirth'))).toEqual(['12', '28'])
    book({ ...lowCost, international: true })
    expect(shown(7, '2', true)).toEqual(['showInlandMoreCertInfo'])
  })
})

it('checks the other travellers by what their product asks for', async () => {
  const bare = { type: '2', certNO: 'E12345678' }
  const train = (...needs: [expiry: boolean, person: boolean]) =>
    faultOf(validatePassenger({ ...traveller, gender: '' }, { ...bare, nation: 'CN' }, ...needs))
  expect(await train(false, false)).toBeUndefined()
  expect(await train(true, true)).toBe('证件有效期不能为空')
  expect(await train(false, true)).toBe('性别不能为空')
  expect(await faultOf(validatePassenger(traveller, bare, false, false))).toBe('国籍/地区不能为空')

  const coach = (passenger: BookingPassenger, cert = bare) => faultOf(validatePassengerBasic(passenger, cert))
  expect(await coach(traveller)).toBeUndefined()
  expect(await coach({}, { type: '1', certNO: 'E12345678' })).toBe('证件号码格式错误')
  expect(await coach({})).toBe('手机号码不能为空')
})
