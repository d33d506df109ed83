import { expect, it } from 'vitest'
import {
  birthDateFromIdNo,
  certificateFault,
  certNeedsExpiry,
  certNeedsExtraFields,
  certNoLengthValid,
  certTypeName,
  certTypeTable,
  genderFromIdNo,
  getSexFromIDCardMF,
} from './certificates'

it('names the 27 types by text or number', () => {
  expect(certTypeTable).toHaveLength(27)
  expect(certTypeTable[3]).toBe('台湾通行证|8')
  expect([9, '9', '6', 0, undefined].map(certTypeName)).toEqual(['手工填写', '手工填写', '', '', ''])
})

it.each([
  ['11', '9'.repeat(18), true],
  ['11', '1'.repeat(18), false],
  ['5', '1234567', true],
  ['23', '1'.repeat(18), false],
  [undefined, '1', false],
])('type %s takes the number %s: %s', (type, number, fits) =>
  expect(certNoLengthValid(type, number)).toBe(fits),
)

it('wants dates of some types always, of others only from foreigners', () => {
  expect([certNeedsExpiry('2'), certNeedsExpiry('1', 'US')]).toEqual([true, false])
  expect(['CN', 'US', undefined].map((nation) => certNeedsExpiry('3', nation))).toEqual([false, true, false])
  expect(['1', '2', '3', '23'].map(certNeedsExtraFields)).toEqual([false, true, false, false])
})

const passport = {
  type: '2',
  certNo: 'E123',
  expiryDate: '2030-01-01',
  birthDate: '1990-01-01',
  nation: 'CN',
  supplier: 'CN',
}

it.each([
  ['证件号码不能为空', { type: '1' }],
  ['证件号码格式有误', { ...passport, certNo: 'E 123' }],
  ['证件号码格式有误', { certType: '5', certNo: '12345' }],
  ['身份证格式有误', { type: '1', certNo: '110101900101123' }],
  ['有效期不能为空', { ...passport, expiryDate: undefined, birthDate: undefined }],
  ['出生日期不能为空', { ...passport, birthDate: '' }],
  ['国籍/地区不能为空', { ...passport, nation: undefined }],
  ['签发国/地区不能为空', { ...passport, supplier: undefined }],
  [undefined, passport],
  [undefined, { type: '3', certNo: 'H123', nation: 'HK', supplier: 'HK' }],
  [undefined, { type: '11', certNo: '9'.repeat(18) }],
])('says %s', (fault, cert) => expect(certificateFault(cert)).toBe(fault))

it('reads birth date and gender from a resident identity number', () => {
  const number = '11010119900102104X'
  expect([birthDateFromIdNo(number, '1'), genderFromIdNo(number, '1')]).toEqual(['1990-01-02', 'F'])
  expect([birthDateFromIdNo(number, '2'), genderFromIdNo(number, '2')]).toEqual([null, null])
  expect([number, '110101900102103', '12', ''].map(getSexFromIDCardMF)).toEqual(['F', 'M', 'M', ''])
})
