/*
 * Checks the rules on who travels, approves and books, mostly by the exact message the user gets.
 * The import of `./pinyin` is needed for its effect: it sets the global `pinyinUtil`, without
 * which the homophone check would throw.
 */
import { expect, it } from 'vitest'
import './pinyin'
import {
  approverFault,
  assertDistinctCertificates,
  getIsNeedShowApproval,
  hasDuplicateHostName,
  isContainHomophone,
  userProfileFault,
} from './travellers'

/**
 * The passport number is the same for everybody but never the default, so it must not count as
 * shared. Without `certNO` a person has no default certificate and is skipped.
 */
const person = (hostName: string, certNO?: string) => ({
  hostName,
  parChnName: `${hostName}（中）`,
  certCardVOAPPs: [
    { certName: '护照', certNO: 'other' },
    { certName: '身份证', certNO, defaultCert: !!certNO },
  ],
})

it('names the two travellers who share a certificate', () => {
  const travellers = [person('甲'), person('乙', '1'), person('丙', '1')]
  expect(() => assertDistinctCertificates(travellers, 'flight')).toThrow(
    '当前行程中乙和丙的证件信息相同，请确认证件信息是否有误。',
  )
  expect(() => assertDistinctCertificates(travellers, 'train')).toThrow('乙（中）和丙（中）')
  expect(assertDistinctCertificates([person('乙', '1'), person('丙', '2')], 'flight')).toBe(true)
})

it('finds equal names', () => {
  expect(hasDuplicateHostName([person('甲'), person('乙')])).toBe(false)
  expect(hasDuplicateHostName([person('甲'), person('甲')])).toBe(true)
})

it('refuses approvers who travel, but not temporary travellers', () => {
  // The approver 0 matches the temporary traveller's `parId` 0 below, yet raises no fault, since
  // only ids above 0 are compared.
  const approvers = [{ apverParId: '7' }, { apverParId: 0 }]
  expect(approverFault([{ parId: 7 }], approvers)).toBe('出行人不能作为该订单审批人，请重新选择审批规则')
  expect(approverFault([{ parId: 8 }, { parId: 0 }, {}], approvers)).toBeUndefined()
})

it('tells what the own profile lacks, one thing at a time', () => {
  const user = { userName: 'a', loginMobile: '1', parInfo: { certCardVOAPPs: [{ certNO: '1' }] } }
  expect(userProfileFault(user)).toBeUndefined()
  expect(userProfileFault({ ...user, parInfo: undefined })).toBe('当前用户证件号为空，请设置后在查看')
  expect(userProfileFault({})).toBe('当前用户名为空，请设置后在查看')
})

// The order of the rules shows here: level 1 gives 2 before the type is read, then a type other
// than 0 gives 1. Only after that do the passengers matter: 1 when the user travels alone, 2 with
// company or for somebody else.
it.each([
  [0, 'OTHER', '1', '0', [1]],
  [2, 'QXPD', '1', '1', [1]],
  [1, 'QXPD', '2', '0', [1]],
  [2, 'QXPD', '2', '0', [1, 2]],
  [2, 'QXPD', '2', '0', [2]],
  [1, 'morvatest1', '2', '1', [2]],
])('shows approval %i for company %s, level %s, type %s', (result, corpCode, userLevel, userType, ids) => {
  const passengers = ids.map((psgParId) => ({ psgParId }))
  expect(getIsNeedShowApproval(passengers, { corpCode, parId: '1', userLevel, userType })).toBe(result)
})

it('hears names that sound alike', () => {
  // The first has a `parId` above 0 and is read by `hostName`, the second by `parChnName`, so 李四
  // is ignored. Both names give the same pinyin without tones.
  const [zhang, alike] = [
    { parId: 1, hostName: '张三' },
    { parChnName: '章三', hostName: '李四' },
  ]
  expect([isContainHomophone([zhang]), isContainHomophone([zhang, alike])]).toEqual([false, true])
})
