/*
 * Runs sample values through the masks, with the lengths at which a mask changes its rule or
 * leaves the text as it is.
 */
import { expect, it } from 'vitest'
import {
  enCertNo,
  encryptIdInfo,
  encryptPassportInfo,
  maskAfterSlash,
  maskEmail,
  maskMiddle,
  maskName,
  sstEmail,
  sstFirstLast,
  sstName,
  sstPassword,
  sstPhone,
} from './masks'

// `sstPhone` keeps 3 + 4 characters, so seven have nothing left to hide. `sstFirstLast` turns to
// that mask from 8 characters on, and `encryptIdInfo` refuses 16 digits, taking only 15 or 18.
it.each([
  [sstPhone, '13812345678', '138****5678'],
  [sstPhone, '1234567', '1234567'],
  [sstPhone, '1234', '1234'],
  [sstName, '张三', '张*'],
  [sstPassword, 'a1b2', '****'],
  [sstFirstLast, '1234567', '1*****7'],
  [sstFirstLast, '12345678', '123*5678'],
  [encryptIdInfo, '110101199001011234', '110101********1234'],
  [encryptIdInfo, '1101011990010112', ''],
  [encryptPassportInfo, 'E12345678', 'E1*****78'],
  [encryptPassportInfo, 'E123', 'E123'],
  [maskName, '张', '张*'],
  [maskName, '张三', '张*'],
  [maskName, '张三丰', '张**'],
  [maskName, '欧阳三丰', '欧**丰'],
  [maskName, 'ZHANG/SAN', 'Z***N'],
  [maskAfterSlash, 'ZHANG/SAN FENG', 'ZHANG/***'],
  [maskAfterSlash, '张三', '张三'],
])('%o masks %s', (mask, value, masked) => expect(mask(value)).toBe(masked))

// Nine characters keep 2 and 2 whatever is asked. With "@" at index 8 of 17 characters, the tail
// is 9 long and 17 - 3 - 9 = 5 are hidden.
it.each([
  ['13812345678', 3, 2, '138******78'],
  ['123456789', 3, 2, '12*****89'],
  ['1234', 3, 2, '1234'],
  ['12', 3, 2, '12'],
  ['110101199001011234', 3, 2, '110*************34'],
  ['zhangsan@mail.com', 3, '@', 'zha*****@mail.com'],
  ['no address', 3, '@', 'no address'],
  [undefined, 3, 2, ''],
])('masks the middle of %s', (value, head, tail, masked) =>
  expect(maskMiddle(value, head, tail)).toBe(masked),
)

it('masks e-mail addresses by their length, or always alike', () => {
  expect(sstEmail('hello@a.com,zhangsan@b.com', true)).toBe('h****@a.com,z*******@b.com')
  // Three characters before the "@" are no more than the head of 3, so that address stays whole.
  expect(['abc@d.com', 'abcd@d.com', 'abcdef'].map((text) => maskEmail(text, 3))).toEqual([
    'abc@d.com',
    'abc******@d.com',
    'abcdef',
  ])
})

it('masks a certificate number by its kind', () => {
  expect(enCertNo('110101199001011234', true)).toBe('110101********1234')
  // Between "E1" and "78" the hyphen survives.
  expect(enCertNo('E12-45678', false)).toBe('E1*-***78')
})
