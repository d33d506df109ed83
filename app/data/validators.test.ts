/*
 * Holds one table of checks, each with texts that must pass and texts that must fail. Both lists
 * are filtered together, so a wrongly refused text and a wrongly accepted one both break the
 * equality.
 */
import { expect, it } from 'vitest'
import {
  checkNumber,
  checkTempUserName,
  hasLetterOrDigit,
  isChineseName,
  isEmail,
  isEmployeeNo,
  isEnglishName,
  isIdCardNo,
  isMobileNo,
  isOtherCertNo,
  isPassportNo,
  isSlashEnglishName,
} from './validators'

/**
 * One character outside the basic plane, so its `length` is 2. That meets the minimum of two in
 * `isChineseName`, while `checkTempUserName` refuses it for lying outside the common range.
 */
const rare = '\u{20000}'

it.each([
  [isMobileNo, ['13812345678'], ['23812345678', '1381234567', '138123456789', '', undefined]],
  [isEmail, ['a.b_c-d@mail.example.com'], ['a@b', 'a@b.c', 'a+b@mail.com', 'a@mail.com ', '@mail.com']],
  [
    isIdCardNo,
    ['11010119900101123x', '110101199012311234'],
    ['110101900101123', '110101199013011234', '110101199001a11234', '010101199001011234'],
  ],
  [isPassportNo, ['E12345678', 'A'.repeat(50)], ['E 12345678', 'A'.repeat(51), '']],
  [isOtherCertNo, ['A'.repeat(30)], ['A'.repeat(31), 'A|B']],
  [isSlashEnglishName, ['ZHANG/SAN'], ['ZHANG/SAN FENG', 'ZHANG', '/SAN']],
  [isEnglishName, ['Mary', 'Mary Ann', 'Mary '], ['Mary  Ann', ' Mary', 'Mary1', '']],
  [isEmployeeNo, ['A-01'], ['A_01', '']],
  [hasLetterOrDigit, ['1-', '-a'], ['-1', '']],
  [checkNumber, ['', '012'], ['1.5', undefined]],
  [
    isChineseName,
    ['张三', '阿依努尔·买买提', '张A三', '张三ab', 'ZHANG/SAN', rare],
    ['张', '张'.repeat(17), '·张三', 'ZHANG', 'ab张三', 'a张b', 'A'.repeat(32) + '/B', '张 三', ''],
  ],
  [checkTempUserName, ['张三', '张三ab', 'ZHANG/SAN'], ['阿依努尔·买买提', '张A三', rare, '张', 'ZHANG', '']],
])('%o', (test, passing, failing) => expect([...passing, ...failing].filter(test)).toEqual(passing))
