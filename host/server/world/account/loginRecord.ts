/*
 * Builds the login record from the user, the matching person, the company's settings and what the
 * world keeps about the user's account, ticket rules and payment. Some flags follow the user, such
 * as seesNumbers, seesCredit and flightsFirst, while many others are fixed. Because account and
 * payment are read at each call, a later login reflects what has changed in between.
 */
import { accountOf } from './accounts'
import { bizTripSlipConfig, company, customFields, policyReasons } from '../company'
import { ticketConfig } from '../refund/tickets'
import { onlinePayment } from '../order/payments'
import { payPasswords } from '../order/submissions'
import type { User } from './users'
import type { World } from '../world'

/** The record that the server gives at a login, and that a shell hands on to the pages. */
export function loginRecord(world: World, user: User) {
  // Every user needs a person with the same parId; without one, person is undefined and the record
  // cannot be built.
  const person = world.people.find(({ parId }) => parId === user.parId)!
  // Not a mere read: for a user without an account, accountOf makes the first one and stores it.
  // The mobile comes from here and not from the person, so a user with hasNoMobile starts with an
  // empty loginMobile and isBindLoginMobile '0'.
  const { isPayPwd, isBindLoginMobile, loginMobile } = accountOf(world, user)
  // The two password flags have separate sources: isPayPwd is the account's setting, while
  // isHasPayPwd tells whether payPasswords has an entry for the userId. One can therefore be '1'
  // while the other is '0'.
  return {
    wrongPwdTimes: 0,
    corpCode: company.corpCode,
    corpId: company.corpId,
    agentId: company.agentId,
    userId: user.userId,
    parId: user.parId,
    userName: user.userName,
    userType: user.userType,
    userManageType: '0',
    privacyStatus: user.privacyStatus,
    pageStyle: '0',
    apvRuleId: person.apvrule.apvRuleId,
    travelId: person.travelProxy.travelPolicyId,
    apver: user.apver,
    roleVOList: [{ functions: user.functionIds.map((functionId) => ({ functionId })) }],
    tmpPsgAuth: '1',
    showSensitive: user.seesNumbers ? '1' : '0',
    isOpenPrivateBooking: '1',
    isOpenApprovalApply: '1',
    ifShowTrainQuery: '1',
    ifShowCoach: '1',
    ifShowBaggage: '1',
    isShowTransferTrainQuery: '1',
    isPayPwd,
    isCompulsoryPayPwd: '0',
    isHasPayPwd: payPasswords(world).has(user.userId) ? '1' : '0',
    isBindLoginMobile,
    loginMobile,
    checkAvailAmount: user.seesCredit ? '1' : '0',
    corpPersonalizeCfg: {},
    bizTripSlipConfig,
    loginInfoVO: {
      parInfoVOForApp: person,
      corpVO: { chnName: company.corpName, category: '企业' },
      corpConfigVO: {
        startTime: '09',
        timeRange: '00',
        sohotoStartupFlag: '1',
        enterpriseFlag: '1',
        forceGuarantee: '1',
        userForceGuarantee: '1',
        balanceForceGuarantee: '1',
        manualForceGuarantee: '1',
        hotelPayAdvance: '1',
        hotelPayNow: '1',
        partialCheckOutFlag: '1',
        carStartUpFlag: '1',
        amapCarFlag: '0',
        mallSwitch: '1',
        cdfFlag: '1',
        visaTravelFlag: '1',
        serviceOnlineFlag: '1',
        companyLogAdroid: 'logos/北辰 2026.png',
      },
      corpPrefConfig: {
        commonBookConfig: user.flightsFirst ? '0' : '1',
        showRTFlight: '1',
        showRecommendFlight: '1',
        travelerAllowApprove: '1',
        isFillJourneyPurpose: '1',
        isFillJourneyDesc: '0',
        canFillOtherJourneyPurpose: '1',
        customFields,
      },
      bcConfigAppVO: ticketConfig,
      onlinePaymentVO: onlinePayment(world),
      serviceCodeList: [],
      saveReasonList: policyReasons,
      departmentPOList: [{ deptAirPurview: '1', deptTrainPurview: '1', deptHotelPurview: '1' }],
    },
  }
}
