/*
 * Checks two traveller rules that end the flow by throwing `FlowEnded`: an approver may not travel
 * himself, and a certificate must be without fault. The alert is mocked to resolve at once, so no
 * case waits for a tap.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openHost } from '../../../../host/inProcess'
import '@/core/bridge'
import { FlowEnded } from '@/core/flow'
import { Dialog } from '@/lib/dialog'
import { checkApproverNotTraveller, validateCertificate } from './travellers'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(Dialog, 'alert').mockResolvedValue()
  setActivePinia(createPinia())
})

afterEach(() => void vi.useRealTimers())

it('finds a travelling approver on a later page', async () => {
  const host = openHost({ user: 'zhangwei' })
  // The ids run from 500 to 524. With 20 to a page, 524 is found only on the second.
  const approvers = Array.from({ length: 25 }, (_, index) => ({ apverParId: 500 + index }))
  host.answers.queryApverList = ({ currentPage }: { currentPage: number }) => ({
    resultList: approvers.slice((currentPage - 1) * 20, currentPage * 20),
    totalPage: 2,
  })
  // The expectation is attached before the timers advance; otherwise the rejection could come
  // while nothing handles it.
  const check = expect(checkApproverNotTraveller([{ parId: 524 }], 5)).rejects.toBeInstanceOf(FlowEnded)
  await vi.advanceTimersByTimeAsync(3000)
  await check
  expect(Dialog.alert).toHaveBeenCalledWith('出行人不能作为该订单审批人，请重新选择审批规则')
})

it('ends the flow for a certificate with a fault only', async () => {
  await expect(validateCertificate({ type: '1' })).rejects.toBeInstanceOf(FlowEnded)
  await expect(validateCertificate({ type: '1', certNo: '110101199001011234' })).resolves.toBeUndefined()
})
