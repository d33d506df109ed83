/*
 * Pins down what a flight refund sends to the server, from the estimate to the saved application,
 * and when an approval rule is consulted. The app is started before each test because the requests
 * read the user and the company from the login store. One ticket, estimate and form serve the save
 * tests, and each case spreads its own fields over them.
 */
import { beforeEach, expect, it } from 'vitest'
import { startApp } from '@host/testing'
import type { Application, Ticket } from '@/core/records/ticket'
import { estimateRequest, mayNeedApproval, saveRequest } from './flightRefund'

beforeEach(() => void startApp())

// A leading "12" is skipped, so "12,1,1" counts as unused. "12,13" leaves no segment to judge, and
// in "1,12" the "12" comes after the start and counts; both give "1".
it.each([
  ['1,1', '0'],
  ['12,1,1', '0'],
  ['12,13', '1'],
  ['1,2', '1'],
  ['1,12', '1'],
])('estimates the segments %s with the status %s', (states, ticketStatus) => {
  const bcSegmentVOList = states.split(',').map((state) => ({ ticketStatus: state }))
  expect(estimateRequest({ bcSegmentVOList })).toMatchObject({ ticketStatus })
})

const ticket: Ticket = {
  ticketNo: '999-1',
  bcAppStatus: '7',
  officeNO: 'PEK099',
  playTktNo: '3',
  segmentIds: '5,6',
  bcSegmentVOList: [{ tktId: 44, accountCode: 'GP' }],
}
/**
 * The three flags let a voluntary refund go through the airline's site, so the management fee sent
 * is 5; an involuntary one sends 20.
 */
const estimate: Application = {
  allowUserAutoRefund: '1',
  autoRefund: '1',
  b2gRefund: '1',
  applyBServiceFee: 20,
  autoRefundServiceFee: 5,
}
const form = {
  isVoluntary: true,
  tktInvRefd: '7',
  tktrfdRemark: '航班延误或取消',
  applyBCDesc: '不去了',
  phoneNo: '',
}

it('completes a copy of the estimate, whose unknown fields travel on', () => {
  // Writing to a frozen object throws in a module, so the test fails if the estimate is changed in
  // place. Freezing is shallow, hence the inner object is frozen too.
  const given = Object.freeze({ ...estimate, bcApplyInfo: Object.freeze({ id: 9 }), unheardOf: null })
  // The form holds a reason, but a voluntary refund must not send it: neither tktInvRefd nor
  // tktrfdRemark may appear here.
  expect(saveRequest(ticket, given, form, { isAutomatic: false, isManual: true })).toEqual({
    ...given,
    bcApplyInfo: { id: 9, tktID: 44 },
    applyBServiceFee: 5,
    srcStatusApp: '7',
    srcStatus: '7',
    phoneNo: '',
    manipulate: '张伟',
    b2gManualFlag: '1',
    officeNO: 'PEK099',
    tktID: 44,
    refundType: '0',
    printerNO: '3',
    applyBCDesc: '不去了',
    ticketNO: '999-1',
    applyType: '0',
    segmentID: '5,6',
    flightType: 'GP',
  })
})

// Later rules win. A transfer with flightAirLineType "0" turns autoRefund off, and pressing the
// button turns it on again, while allowUserAutoRefund stays "0".
it.each([
  [
    {},
    false,
    false,
    { autoRefund: '0', allowUserAutoRefund: '1', applyBServiceFee: 20, refundType: '1', tktInvRefd: '7' },
  ],
  [{ flightSegType: 'TS' }, true, false, { autoRefund: '1', allowUserAutoRefund: '0' }],
  [
    { flightSegType: 'TS', flightAirLineType: '0' },
    true,
    false,
    { autoRefund: '0', allowUserAutoRefund: '0' },
  ],
  [
    { flightSegType: 'TS', flightAirLineType: '0' },
    true,
    true,
    { autoRefund: '1', allowUserAutoRefund: '0' },
  ],
  [{ autoTktStatus: '0' }, true, false, { autoRefund: '0', allowUserAutoRefund: '0' }],
])('saves %j, voluntary %s, automatic %s', (fields, isVoluntary, isAutomatic, sent) => {
  const request = saveRequest(
    { ...ticket, ...fields },
    estimate,
    { ...form, isVoluntary },
    { isAutomatic, isManual: false },
  )
  expect(request).toMatchObject(sent)
})

// The first three cases show that an involuntary refund needs a switch of its own; each of the
// last four breaks a single condition.
it.each([
  [{}, {}, true, true],
  [{}, {}, false, false],
  [{}, { involuntaryRefundApproval: '1' }, false, true],
  [{}, { openRefundApv: '0' }, true, false],
  [{ b2gOrderID: 'B1' }, {}, true, false],
  [{ privateBookingType: '2' }, {}, true, false],
  [{ apvRuleId: null }, {}, true, false],
])('leaves %j under %j, voluntary %s, to the rule: %s', (fields, config, isVoluntary, mayNeed) => {
  // The case's fields come last, so that a null can take the rule away.
  const business = { apvRuleId: 401, privateBookingType: '1', ...fields }
  expect(mayNeedApproval(business, { openRefundApv: '1', ...config }, isVoluntary)).toBe(mayNeed)
})
