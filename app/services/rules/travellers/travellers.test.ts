import { beforeEach, expect, it } from 'vitest'
import { dialogs, host, passes, startApp } from '@host/testing'
import { checkApproverNotTraveller, validateCertificate } from './travellers'

beforeEach(() => startApp())

it('finds a travelling approver on a later page', async () => {
  const approvers = Array.from({ length: 25 }, (_, index) => ({ apverParId: 500 + index }))
  host.answers.queryApverList = ({ currentPage }: { currentPage: number }) => ({
    resultList: approvers.slice((currentPage - 1) * 20, currentPage * 20),
    totalPage: 2,
  })
  expect(await passes(checkApproverNotTraveller([{ parId: 524 }], 5))).toBe(false)
  expect(dialogs()).toEqual(['出行人不能作为该订单审批人，请重新选择审批规则'])
})

it('ends the flow for a certificate with a fault only', async () => {
  expect(await passes(validateCertificate({ type: '1' }))).toBe(false)
  expect(await passes(validateCertificate({ type: '1', certNo: '110101199001011234' }))).toBe(true)
})
