import { FlowEnded } from '@/core/flow'
import { Dialog } from '@/lib/dialog'
import { normalizeParInfo, type Id, type ParInfo, type ServerPerson } from './person'
import { pick } from './pick'

export type { ParInfo } from './person'

export interface Role {
  functions?: { functionId: number }[]
}

/** A department of the user. The purviews tell which kind of booking it may make; "0" hides the product. */
export interface Department {
  corpCode?: string
  topDepartmentId?: Id
  deptAirPurview?: string
  deptTrainPurview?: string
  deptHotelPurview?: string
}

/** A reason that the company accepts for a booking against its travel policy. */
export interface SaveReason {
  chineseDesc?: string
  /** The product: "1" flight, "2" hotel, "3" rental car, "4" train. */
  reasonCategory?: string
  /** "1": offered to the user, "other": the user's own words, which stand in `content`. */
  saveReasonType?: string
  content?: string
}

/** A field that the company adds to its order forms. */
export interface CustomField {
  nameChn?: string
  /** The choices, joined by ",". */
  valueChn?: string
  canuse?: string
  mustfill?: string
  /** "1" and "2" one choice, "3" several, "4" free text. */
  type?: string
  /** What the user has entered; several choices are joined by ",". */
  customFieldInfo?: string
}

// Each list names the fields that the user record takes unchanged from the login record.

const userTexts = [
  'corpCode',
  'userName',
  'userManageType',
  'pageStyle',
  'privacyStatus',
  // The user's default city: name and code.
  'defAddChs',
  'defAddress',
  'overseasflag',
  'oi',
  'ifShowCoach',
  'isShowTransferTrainQuery',
  'isOpenPrivateBooking',
  'isOpenApprovalApply',
  'apver',
  'ifShowTrainQuery',
  'isPayPwd',
  'isCompulsoryPayPwd',
  'isHasPayPwd',
  'tmpPsgAuth',
  'showSensitive',
  'ifShowBaggage',
  'isBindLoginMobile',
  'loginMobile',
  'checkAvailAmount',
] as const

const userIds = ['userId', 'parId', 'corpId', 'agentId', 'apvRuleId', 'travelId'] as const

const corpConfigTexts = [
  'isTwoAgreement',
  'queryHotelInAgreement',
  'queryHotelNotInAgreement',
  'forceGuarantee',
  'userForceGuarantee',
  'enterpriseFlag',
  'sohotoStartupFlag',
  'hotelPayAdvance',
  'hotelPayNow',
  'startTime',
  'timeRange',
  'minpreBookTime',
  'carStartUpFlag',
  'partialCheckOutFlag',
  'visaTip',
  'pnrRmk',
  'balanceForceGuarantee',
  'manualForceGuarantee',
  'amapCarFlag',
  'amapOrderServiceType',
  'mallSwitch',
  'cdfFlag',
  'visaTravelFlag',
  'smoothJourneyFlag',
  'serviceOnlineFlag',
] as const

const corpPrefTexts = [
  'serviceCode',
  'serviceCodeid',
  'showRTFlight',
  'isAudit',
  'commonBookConfig',
  'apvOpinion',
  'isFillJourneyPurpose',
  'isFillJourneyDesc',
  'canFillOtherJourneyPurpose',
  'shareFlightShow',
  'showTransferFlight',
  'isFillFlightAirline',
  'isFillFlightCabinType',
  'isFillFlightTime',
  'apvForceReCheckType',
  'travelerAllowApprove',
  'showRecommendFlight',
] as const

const refundConfigTexts = [
  'refundPermission',
  'changePermission',
  'showBServiceFeeFlag',
  'showBCommissionFlag',
  'bOperServiceFee',
  'cOperServiceFee',
  'showCServiceFeeFlag',
  'showCCommissionFlag',
  'privateBookingType',
  'userAutoRefundFlag',
  'autoRefundServiceFee',
  'cFeeNote',
] as const

type Texts<Fields extends readonly string[]> = { [Field in Fields[number]]?: string }
type CopiedFields = Texts<typeof userTexts> & { [Field in (typeof userIds)[number]]?: Id }

export interface CorpConfig extends Texts<typeof corpConfigTexts> {
  /** The company's usual departure hour, "09:00" when it names none. */
  depExpectTime?: string
  /** The path of the company's logo. */
  companyLog?: string
}

export interface CorpPref extends Texts<typeof corpPrefTexts> {
  customFields?: CustomField[]
}

export type RefundConfig = Texts<typeof refundConfigTexts>

export interface OnlinePayment {
  alipayMentType?: string
  privateBookingType?: string
  paymentType?: string
  platformPayConfigList?: { paymentMethod?: string }[]
}

/** What the single-sign-on entry was opened with. */
export interface SsoParams {
  otherApvNo?: string
  privateBookingType?: string
  fromCityName?: string
  fromCityCode?: string
  arriveCityName?: string
  arriveCityCode?: string
  fromDate?: string
  returnDate?: string
  liveCityName?: string
  liveCityCode?: string
  liveDate?: string
  leaveDate?: string
}

/** What the single-sign-on entry adds to the record; null after any other sign-in. */
export interface SsoMarks {
  fromSSO?: boolean | null
  SSOConfigInfo?: SsoParams | null
  privateBookingType?: string | null
  /** "1": a leader, or the leader's secretary when `isSpecialLead` is "0". */
  isSpecialEmp?: string | null
  isSpecialLead?: string | null
  /** The level in the Marlund edition. */
  cfgUserLevel?: string | null
  marlundTrainFlightPriceCompareFlag?: string | null
  marlundRefundFlag?: string | null
  marlundChangeFlag?: string | null
}

/** The signed-in user with the company's switches; an empty record while nobody is signed in. Flags are texts. */
export interface UserVO extends CopiedFields, SsoMarks {
  /** "0": a secretary, "1": books for oneself. */
  userType?: string
  parInfo?: ParInfo
  roleVOList?: Role[]
  /** The function ids of all roles. */
  roleList?: number[]
  onlyHotelAuth?: boolean
  openCarAuth?: boolean
  corpVO?: { chnName?: string; category?: string }
  corpConfigVO?: CorpConfig
  corpPrefConfig?: CorpPref
  bcConfigAppVO?: RefundConfig
  onlinePaymentVO?: OnlinePayment | null
  serviceCodeList?: { serviceCodeId?: Id; serviceCodeName?: string }[]
  saveReasonList?: SaveReason[]
  departmentPOList?: Department[]
  /** Names of the company's own settings. */
  corpPersonalizeCfg?: string[]
  bizTripSlipConfig?: { relatedBizTripSlip?: string } | null
  /** The journey that the user last left for Alipay's page with. */
  journeyNo?: string
}

type Personalisations = Record<string, { name: string }[] | undefined>

/** What the server answers to a login, and what the shell hands over. */
export interface LoginRecord extends CopiedFields, Pick<UserVO, 'roleVOList' | 'bizTripSlipConfig'> {
  userType?: string | number
  corpPersonalizeCfg?: Personalisations | null
  loginInfoVO?: Pick<
    UserVO,
    'corpVO' | 'bcConfigAppVO' | 'serviceCodeList' | 'saveReasonList' | 'departmentPOList'
  > & {
    parInfoVOForApp?: ServerPerson
    corpConfigVO?: Texts<typeof corpConfigTexts> & { companyLogAdroid?: string; companyLogIOS?: string }
    corpPrefConfig?: CorpPref | null
    onlinePaymentVO?: OnlinePayment | null
  }
}

/** The record of the signed-in user. An incomplete login record is refused, and the user is told. */
export function normalizeUserVO(login: LoginRecord): UserVO {
  const { parInfoVOForApp, corpVO, corpConfigVO, bcConfigAppVO, ...info } = login.loginInfoVO ?? {}
  if (!parInfoVOForApp || !corpVO || !corpConfigVO || !bcConfigAppVO) {
    const message = '登录信息不完整，请重新登录'
    void Dialog.alert(message)
    throw new FlowEnded(message)
  }
  const { corpPrefConfig, onlinePaymentVO } = info
  const roleList = roleFunctionIds(login.roleVOList)

  return {
    ...pick(login, [...userTexts, ...userIds]),
    userType: String(login.userType ?? ''),
    parInfo: normalizeParInfo(parInfoVOForApp),
    roleVOList: login.roleVOList,
    roleList,
    onlyHotelAuth: hasOnlyHotelAuth(roleList),
    openCarAuth: roleList.includes(906),
    corpVO: pick(corpVO, ['chnName', 'category']),
    corpConfigVO: {
      ...pick(corpConfigVO, corpConfigTexts),
      depExpectTime: `${corpConfigVO.startTime || '09'}:${corpConfigVO.timeRange || '00'}`,
      companyLog: corpConfigVO.companyLogAdroid || corpConfigVO.companyLogIOS,
    },
    corpPrefConfig: corpPrefConfig
      ? { ...pick(corpPrefConfig, corpPrefTexts), customFields: corpPrefConfig.customFields ?? [] }
      : {},
    bcConfigAppVO: pick(bcConfigAppVO, refundConfigTexts),
    onlinePaymentVO: onlinePaymentVO
      ? {
          ...pick(onlinePaymentVO, ['alipayMentType', 'privateBookingType']),
          platformPayConfigList: onlinePaymentVO.platformPayConfigList ?? [],
        }
      : null,
    serviceCodeList: info.serviceCodeList ?? [],
    saveReasonList: info.saveReasonList ?? [],
    departmentPOList: info.departmentPOList ?? [],
    corpPersonalizeCfg: corpPersonalizeNames(login.corpCode, login.corpPersonalizeCfg),
    bizTripSlipConfig: login.bizTripSlipConfig ?? null,
    fromSSO: null,
    SSOConfigInfo: null,
    privateBookingType: null,
    isSpecialEmp: null,
    isSpecialLead: null,
    cfgUserLevel: null,
    marlundTrainFlightPriceCompareFlag: null,
    marlundRefundFlag: null,
    marlundChangeFlag: null,
  }
}

const roleFunctionIds = (roles?: Role[]) =>
  listOf(roles).flatMap((role) => listOf(role.functions).map(({ functionId }) => functionId))

const hasOnlyHotelAuth = (functionIds: number[]) =>
  [902, 901, 700].every((id) => functionIds.includes(id)) && !functionIds.includes(802)

const corpPersonalizeNames = (corpCode = '', table?: Personalisations | null) =>
  listOf(table?.[corpCode]).map(({ name }) => name)

const listOf = <T>(value?: T[]): T[] => (Array.isArray(value) ? value : [])
