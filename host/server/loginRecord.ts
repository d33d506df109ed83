/*
 * Builds the login record from the user passed in, the person of the world with the same parId and
 * the company's settings; the remaining entries are fixed flags and texts. Nothing in the world
 * changes on the way. The record is a new object, but the person and bizTripSlipConfig go in by
 * reference, so whoever changes them inside the record changes the originals too.
 */
import { bizTripSlipConfig, company } from './company'
import type { User } from './users'
import type { World } from './world'

/** The record that the server gives at a login, and that a shell hands on to the pages. */
export function loginRecord(world: World, user: User) {
  // Each user needs a person with the same parId. The `!` only quiets the type checker: without a
  // match, reading person.apvrule below throws a TypeError.
  const person = world.people.find(({ parId }) => parId === user.parId)!
  // The person appears twice, as single fields here and whole under parInfoVOForApp. All function
  // ids go into one role: [3, 8] gives functions [{ functionId: 3 }, { functionId: 8 }].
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
    showSensitive: '0',
    isOpenPrivateBooking: '1',
    isOpenApprovalApply: '1',
    ifShowTrainQuery: '1',
    ifShowCoach: '1',
    ifShowBaggage: '1',
    isShowTransferTrainQuery: '1',
    isPayPwd: '0',
    isCompulsoryPayPwd: '0',
    isHasPayPwd: '0',
    isBindLoginMobile: '1',
    loginMobile: person.mobile,
    checkAvailAmount: '0',
    corpPersonalizeCfg: {},
    bizTripSlipConfig,
    loginInfoVO: {
      parInfoVOForApp: person,
      corpVO: { chnName: company.corpName, category: '企业' },
      corpConfigVO: {
        startTime: '09',
        timeRange: '00',
        enterpriseFlag: '1',
        hotelPayAdvance: '1',
        hotelPayNow: '1',
        carStartUpFlag: '1',
        amapCarFlag: '0',
        mallSwitch: '0',
        serviceOnlineFlag: '1',
      },
      corpPrefConfig: {
        commonBookConfig: '1',
        showRTFlight: '1',
        travelerAllowApprove: '1',
        isFillJourneyPurpose: '1',
        isFillJourneyDesc: '0',
        canFillOtherJourneyPurpose: '1',
        customFields: [],
      },
      bcConfigAppVO: { refundPermission: '1', changePermission: '1' },
      onlinePaymentVO: { alipayMentType: '1', privateBookingType: '0', platformPayConfigList: [] },
      serviceCodeList: [],
      saveReasonList: ['会议时间无法调整', '低价航班已售完', '客户指定'].map((chineseDesc) => ({
        chineseDesc,
      })),
      departmentPOList: [{ deptAirPurview: '1', deptTrainPurview: '1', deptHotelPurview: '1' }],
    },
  }
}
