/** What the shared views of a journey are given. The order's detail, the approver's and the pay page build it here. */
import { isPrivate } from '@/core/records/booking'
import {
  isBookedByOthers,
  isDomestic,
  isSentUrgently,
  JourState,
  type JourneyVO,
} from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { maskEmail, maskMiddle, maskName } from '@/data'
import { apvStateText, jourStateText, payStatusWithOwed } from '@/services/codes/order'
import { isHongKongWestKowloon } from '@/services/codes/train'
import { serverFileUrl } from '@/services/files'
import { hasOnly, onlyOwnHotel } from '../items'
import { refundChangeButtons } from '../refundChange'
import { timeText, type Fact, type Mark } from './common'
import { flightInfoOf } from './flights'
import { hotelInfoOf } from './hotels'
import { trainInfoOf } from './trains'

function journeyInfoOf(journey: JourneyVO, user: UserVO, mark: Mark) {
  const { airItemVOList = [], trainItemVOList = [], hotelItemVOList = [] } = journey
  return {
    hooksOrder: mark.hooksOrder,
    hooksApproval: mark.hooksApproval,
    journey,
    journeyState: jourStateText(journey),
    flightInfo: airItemVOList.map((item) => flightInfoOf(item, !isDomestic(journey), mark)),
    trainInfo: trainItemVOList.map((item) => trainInfoOf(item, mark)),
    hotelInfo: hotelItemVOList.map((item) => hotelInfoOf(item, mark)),
    refundChange: mark.hooksOrder ? refundChangeButtons(journey, user) : [],
    notice: trainItemVOList.some(isHongKongWestKowloon)
      ? '请旅客在取票时携带相关通行证件,避免造成损失。'
      : '',
  }
}

export type JourneyInfo = ReturnType<typeof journeyInfoOf>

/** Of hotels alone, the traveller isn't shown the payment of the own channel, and the approver only that. */
function payOf(journey: JourneyVO, { hooksApproval }: Mark) {
  const { airItemPayStatus: status, journeyNo } = journey
  const isHidden = hooksApproval ? hasOnly(journey, 'hotel') && !onlyOwnHotel(journey) : onlyOwnHotel(journey)
  return {
    journeyNo,
    show: Boolean(status) && status !== 'n' && !isHidden,
    state: payStatusWithOwed(journey, '补款金额：￥'),
  }
}

/** While the approval runs, which an urgent one does after the booking. */
export const mayRemindApprovers = (journey: JourneyVO) =>
  journey.agentId === 1 &&
  journey.jourState === (isSentUrgently(journey) ? JourState.booked : JourState.inApproval)

function approveOf(journey: JourneyVO, user: UserVO, { hooksOrder }: Mark) {
  const { journeyNo, apvHistoryVOList: apvhistory = [] } = journey
  return {
    journeyNo,
    apvhistory,
    show: !isRestrictedUser(user) && apvhistory.length > 0,
    state: apvStateText(apvhistory.at(-1)?.toState),
    resend: Boolean(hooksOrder) && mayRemindApprovers(journey),
  }
}

/** The addresses of the stored attachments, in the order of their fields. */
export const attachmentUrls = (journey: JourneyVO) =>
  Object.entries(journey).flatMap(([field, path]) =>
    field.startsWith('icsAttachment') && path ? [serverFileUrl(String(path), 'fileDownloadByUrl')] : [],
  )

/** "研发部(张三丰)" names a person. */
const maskCostCenter = (text: string) => text.replace(/\(([^)]*)\)/, (_, name) => `(${maskName(name)})`)

function travelInfoOf(journey: JourneyVO, { hooksApproval }: Mark) {
  const { costCenterInfo = '', travelPurpose = '', appJourneyDesc = '', customFieldVals = [] } = journey
  const costCenter = hooksApproval ? maskCostCenter(costCenterInfo) : costCenterInfo
  const travelDetails: Fact[] = [
    ['成本中心', costCenter],
    ['出差目的', travelPurpose],
    ['行程说明', appJourneyDesc],
    ...customFieldVals.flatMap(({ customNameChn, inputValueChn }): Fact[] =>
      customNameChn && inputValueChn ? [[customNameChn, inputValueChn]] : [],
    ),
  ]
  return {
    show: Boolean(hooksApproval) || journey.jourState === JourState.booked,
    costCenter,
    travelDetails,
    attachExpired: journey.attachExpired === '1',
    filesList: attachmentUrls(journey).map((previewUrl) => ({ previewUrl })),
  }
}

function basicInfoOf(journey: JourneyVO, { hooksOrder, hooksApproval }: Mark): Fact[] {
  const { contactName = '', contactTel, contactEmail } = journey
  const bookingType =
    (isBookedByOthers(journey) ? '他人代订' : '自己预订') + (isPrivate(journey) ? '（因私）' : '')
  return [
    ['预订时间', timeText(journey.createtime, 'YYYY-MM-DD HH:mm')],
    ['预订类型', hooksOrder && bookingType],
    ['联系人', hooksApproval ? maskName(contactName) : contactName],
    ['联系电话', maskMiddle(contactTel, 3, 4)],
    ['联系邮箱', maskEmail(contactEmail, 3) || false],
  ]
}

interface Host extends Mark {
  /** The approver came by a link in a text message: there is no way back or home. */
  smsToken?: string
  /** That link only shows the order. */
  smsOrderDetail?: unknown
}

/** Of a journey without its deleted items. Made inside a `computed`, it follows every reload. */
export const renderDataOf = (journey: JourneyVO, user: UserVO, host: Host = {}) => ({
  ...host,
  showIntRead: hasOnly(journey, 'flight'),
  JourneyInfo: journeyInfoOf(journey, user, host),
  Pay: payOf(journey, host),
  Approve: approveOf(journey, user, host),
  TravelInfo: travelInfoOf(journey, host),
  BasicInfo: basicInfoOf(journey, host),
})

export type RenderData = ReturnType<typeof renderDataOf>
