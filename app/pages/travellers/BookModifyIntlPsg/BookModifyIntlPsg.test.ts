/*
 * Tests the form for an international passenger, from the record that the shell hands in to the
 * one it gets back. The first cases call the form's functions on plain records; the later ones
 * open the page, fill it and tap. On the page a record arrives through setInterBookModifyPsgInfo,
 * rests in the hybrid store and leaves through getPassengerFromNative, in a shape that differs
 * between iOS and Android.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import type { Client } from '@host/shell/channels'
import * as app from '@host/testing'
import { useHybridToH5Store } from '@/core'
import { i18n } from '@/core/i18n'
import type { IntlCert, IntlPassenger } from '@/core/records/intlPassenger'
import { firstFault } from '@/data'
import { birthRange } from '@/services/rules/travellers/certificateFields'
import { certOfType, formOf, rulesOf } from './form'

/**
 * Records come in with midnight in Shanghai and go back with midnight in UTC, eight hours later
 * for the same date. Date.parse reads a bare date as UTC, so the second helper needs no offset.
 */
const inShanghai = (date: string) => Date.parse(`${date}T00:00+08:00`)
const inUtc = (date: string) => Date.parse(date)

/**
 * The type is a number here and a text in the ID card below, so the code under test has to cope
 * with both.
 */
const passport = {
  type: 2,
  certName: '护照',
  certNO: 'E12345678',
  birthDate: inShanghai('1990-03-07'),
  expiryDate: inShanghai('2031-05-20'),
  nation: 'CN',
  supplier: 'DE',
}
/**
 * Laid over the passport, this keeps its birth date and nation but sets expiry and supplier to
 * null.
 */
const idCard = {
  type: '1',
  certName: '身份证',
  certNO: '110105199003070213',
  expiryDate: null,
  supplier: null,
}

const aPassenger = (fields: IntlPassenger = {}, cert: IntlCert = {}): IntlPassenger => ({
  parId: 7,
  inHostName: 'zhang/san feng',
  gender: 'M',
  mobile: '13812345678',
  certCardVOAPPs: [{ ...passport, ...cert }],
  ...fields,
})

async function open(passenger: IntlPassenger, client: Client = 'ios') {
  app.startApp({ client }).enter('setInterBookModifyPsgInfo', passenger)
  await app.openPage('/common/book/modifyIntlPsg')
}

// Each row changes a passenger without faults, and only the first fault counts. Missing both type
// and number is therefore reported as a missing number. A birthday of "1990-03-07" counts as none
// because it isn't in milliseconds, whereas "-86400000" is 1969-12-31 and passes.
it.each<[IntlPassenger, IntlCert, string | undefined]>([
  [{}, {}, undefined],
  [{ inHostName: '', engsName: 'LI', enggName: 'NA' }, idCard, undefined],
  [{ inHostName: 'ZHANG', engsName: 'LI' }, {}, '英文姓不能为空'],
  [{ inHostName: 'LI2/NA' }, {}, '英文姓格式错误'],
  [{ inHostName: 'LI/SAN  FENG' }, {}, '英文名格式错误'],
  [{ gender: null }, {}, '性别不能为空'],
  [{}, { nation: null }, '国籍/地区不能为空'],
  [{ birthday: '1990-03-07' }, { birthDate: null }, '出生日期不能为空'],
  [{ birthday: '-86400000' }, { birthDate: null }, undefined],
  [{}, { ...idCard, certNO: 'E12345678' }, '证件号码格式错误'],
  [{}, { certNO: '' }, '证件号码不能为空'],
  [{}, { type: null, certNO: null }, '证件号码不能为空'],
  [{}, { type: '9', certNO: '' }, '证件号码不能为空'],
  [{}, { type: null }, '证件类型不能为空'],
  [{}, { expiryDate: null }, '证件有效期不能为空'],
  [{}, { supplier: null }, '证件签发国/地区不能为空'],
  [{ mobile: '138' }, {}, '手机号格式错误'],
  [{ email: 'li@' }, {}, '邮箱格式错误'],
])('finds in %j with %j the fault %s', (fields, cert, fault) =>
  expect(firstFault(rulesOf(formOf(aPassenger(fields, cert))))).toBe(fault),
)

it('takes all of a certificate from its type, and leaves a missing type empty', () => {
  expect(certOfType(aPassenger(), '2', '护照')).toMatchObject({
    certNO: 'E12345678',
    birthDate: '1990-03-07',
  })
  // There is no certificate of type 3 on record, so nothing of the passport may show up under the
  // new type.
  expect(certOfType(aPassenger(), '3', '港澳通行证')).toMatchObject({ certNO: '', birthDate: '', nation: '' })
  expect(formOf(aPassenger({}, { type: null })).cert).toMatchObject({ type: '', certName: '' })
  expect(formOf(aPassenger({}, { certName: null })).cert.certName).toBe('护照')
})

// At 00:30 in Shanghai it is still 2 January in Los Angeles, and at 23:30 it is already 4 January
// in Sydney. A range taken from the phone's own day would be off by one in both.
it.each([
  ['Asia/Shanghai', '10:00'],
  ['America/Los_Angeles', '00:30'],
  ['Australia/Sydney', '23:30'],
])("offers birth dates from 80 to 14 years before Shanghai's day, on a phone in %s", (zone, time) => {
  app.startApp({ now: `2026-01-03T${time}+08:00` })
  vi.stubEnv('TZ', zone)
  // Registered as a hook so that the zone is also reset when the expectation fails.
  onTestFinished(() => void vi.unstubAllEnvs())
  expect(birthRange()).toEqual({ minDate: '1946-01-03', maxDate: '2012-01-03' })
})

it('turns names into capitals and warns of what is wrong in them', async () => {
  await open(aPassenger())
  await app.fill('姓(拼音)', 'li2')
  await app.fill('名(拼音)', 'san  feng')
  expect([app.valueOf('姓(拼音)'), app.valueOf('证件号码')]).toEqual(['LI2', 'E1*****78'])
  expect(app.texts('.warning')).toEqual(['请以英文输入，勿含空格或其他特殊字符。', '请勿输入连续的空格。'])
  await app.tap('确定')
  // The stored record must still be the one that came in, since a refused form writes nothing
  // back.
  expect([app.dialog(), useHybridToH5Store().interModifyPsgInfo]).toEqual(['英文姓格式错误', aPassenger()])
})

it('speaks English to an English record, and leaves the locale alone', async () => {
  await open(aPassenger({ language: 'en' }))
  expect([app.valueOf('Last name'), i18n.global.locale.value]).toEqual(['ZHANG', 'zh'])
})

it('offers only the way back without a passenger, and begins anew with the next one', async () => {
  await open({})
  expect(app.controls('field')).toEqual([])
  app.host.enter('setInterBookModifyPsgInfo', aPassenger())
  await app.enterFlow('INTER-BOOK-MODIFY-PSG')
  expect(app.valueOf('名(拼音)')).toBe('SAN FENG')
})

describe('the record that goes back', () => {
  const completed = { inHostName: 'ZHANG/SAN FENG', email: '' }
  const birthDate = String(inUtc('1990-03-07'))

  // The first tap completes the stored record but sends nothing until the user confirms. The
  // confirmation is tapped twice, and the callers expect a single record, so a double tap must not
  // send it again. The phone number must not reach the log either.
  async function handBack() {
    await app.tap('确定')
    expect(useHybridToH5Store().interModifyPsgInfo).toMatchObject(completed)
    expect(app.told('getPassengerFromNative')).toEqual([])
    await app.tap('确认无误', { times: 2 })
    expect(JSON.stringify(vi.mocked(console.log).mock.calls)).not.toContain('13812345678')
    return app.told('getPassengerFromNative').flat()
  }

  it('has the shape of iOS', async () => {
    await open(aPassenger())
    // iOS receives an object with the certificate under prefCertCard. Its dates are milliseconds
    // as text, each with a readable date beside it, and the country names are added to the codes.
    const prefCertCard = {
      ...passport,
      birthDate,
      birthDateString: '1990-03-07',
      expiryDate: String(inUtc('2031-05-20')),
      expiryDateString: '2031-05-20',
      country: '中国',
      certCountry: '德国',
    }
    expect(await handBack()).toEqual([aPassenger({ ...completed, birthday: '1990-03-07', prefCertCard })])
    expect(app.told('nativeMethod')).toEqual([[1]])
  })

  // Android receives JSON text with the certificate under certCardVOAPP. The type becomes a text
  // and the expiry date stays a number; for the ID card a null expiry stays null, while a null
  // supplier turns into an empty text.
  it.each<[IntlCert, IntlCert]>([
    [{}, { type: '2', expiryDate: inUtc('2031-05-20') }],
    [idCard, { ...idCard, supplier: '' }],
  ])('has the shape of Android for %j', async (cert, sent) => {
    await open(aPassenger({}, cert), 'android')
    const certCardVOAPP = { ...passport, birthDate, ...sent }
    const records = (await handBack()).map((json) => JSON.parse(String(json)))
    expect(records).toEqual([aPassenger({ ...completed, birthday: birthDate, certCardVOAPP }, cert)])
  })
})
