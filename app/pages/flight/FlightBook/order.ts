/** The order that creates the journey. */
import type { CertCard } from '@/core/records/certificate'
import { searchesRoundTrip, type InsureSegment } from '@/core/records/flight'
import { remarkField, type BookingPassenger } from '@/core/records/passenger'
import { pick } from '@/core/records/pick'
import { certNeedsExtraFields, countryChineseName, countryEnglishName, dayjs } from '@/data'
import type { CombinedFlightOrder, FlightOrder, FlightPassenger } from '@/services/orders'
import { contactFields, journeyContactFields, ruleFields } from '@/services/rules/booking/order'
import { needsIssueDate } from '@/services/rules/flight/certificates'
import { defaultCertificate } from '@/services/travellers'
import type { Booking } from './booking'

/**
 * The keys are the values of `queryFlightType`. A round trip gets RT1 here; RT is kept for the
 * pair of one-ways and set in `buildJourneyRequest`.
 */
const flightTypes: Record<string, FlightOrder['flightType']> = { 1: 'OW', 2: 'RT1', 3: 'MD' }

/** The leg counts where each one is ordered by itself. */
export function buildJourneyRequest(booking: Booking, leg = 0): FlightOrder {
  // `booking` is a snapshot of the stores, so the order has to be built from one taken after the
  // last change on the form.
  const { params, userVO, journey, approvalForm, passengers, fares } = booking
  // Needs at least one traveller, which `validateFlightBooking` makes sure of. The travel rules of
  // the first one are sent for the whole order.
  const [first] = passengers
  // The first recommendation belongs to the way there, the second to the way back; either may be
  // missing.
  const [recommended, recommendedReturn] = params.recommendSolutionGroupVOList ?? []
  // Only the first service code is sent, and none if the user has no list.
  const [service] = userVO.serviceCodeList ?? []
  /** A round trip that was searched as two one-ways. */
  const isPair = searchesRoundTrip(params) && params.fakeRT
  // Parts in the form `...(condition && {...})` add no keys at all when the condition fails, as
  // spreading false or undefined does nothing. Where keys repeat, the later one wins, so the order
  // of the spreads matters.
  return {
    language: 'CN',
    flightType: isPair ? 'RT' : flightTypes[params.queryFlightType ?? '1'],
    international: '0',
    ...ruleFields(first),
    travelPolicyLowestPrice: first.travelProxy?.lowestPrice,
    journeyNo: journey?.journeyNo,
    ...(booking.needPolicy && {
      contrReason: params.contraryPolicy?.content || params.contraryPolicy?.chineseDesc,
      policyPrice: params.policyPrice,
    }),
    ...(service && pick(service, ['serviceCodeId', 'serviceCodeName'])),
    psgparVOList: buildJourneyPassengers(booking),
    ...contactOf(booking),
    segmentInsureListMap: buildSegmentInsureListMap(params.selInsures),
    ...(isPair ? pairIndexes(booking) : legIndexes(booking, leg)),
    orderType: params.orderType || 0,
    refSolutionIndexVO: recommended?.refSolutionIndexVO,
    rtnRefSolutionIndexVO: recommendedReturn?.refSolutionIndexVO,
    enjoyFlyingProductIndex: fares[0]?.enjoyFlyingPrice?.productNo,
    enjoyFlyingReturnProductIndex: fares[1]?.enjoyFlyingPrice?.productNo,
    ...deliveryOf(booking),
    ...(booking.isLccMemberFare && { memberInfoVipVO: memberOf(booking) }),
    orgPnrRmk: userVO.corpConfigVO?.pnrRmk,
    ...(booking.showApvOrder &&
      approvalForm && {
        relatedApprovalNO: approvalForm.approvalBasicInfoId,
        relatedApprovalUnitNO: approvalForm.controlItemId,
      }),
    ...(booking.showTravelOrder && {
      relatedTripSlipNo: params.travelOrderId,
      relatedTripSlipAirUnitNo: params.travelOrderItemId,
    }),
    ...(params.marlundApprovalFormNo && { marlundApprovalFormNo: params.marlundApprovalFormNo }),
  }
}

/** For a domestic multi-leg trip. */
export const buildCombinationJourneyRequest = (booking: Booking): CombinedFlightOrder => ({
  multiOd: true,
  airParamList: booking.summaries.map((_, sequenceOd) => ({
    ...buildJourneyRequest(booking, sequenceOd),
    sequenceOd,
  })),
})

/**
 * The leg is an index into the summaries, so it must be below their number. A trip that is ordered
 * as one solution uses the default 0 and thus the first summary.
 */
const legIndexes = ({ summaries }: Booking, leg: number) => ({
  owSolutionIndex: summaries[leg].solutionIndex,
  owSolutionGroupIndex: summaries[leg].solutionGroupIndex,
})

/**
 * Relies on the order of the summaries, the way there before the way back, and on both being
 * chosen.
 */
const pairIndexes = ({ summaries: [there, back] }: Booking) => ({
  rtDepSolutionIndex: there.solutionIndex,
  rtDepSolutionGroupIndex: there.solutionGroupIndex,
  rtRtnSolutionIndex: back.solutionIndex,
  rtRtnSolutionGroupIndex: back.solutionGroupIndex,
})

/**
 * Added flights take over the contact of the existing journey; the contact chosen in the passenger
 * store is ignored for them.
 */
const contactOf = ({ params, journey, contact }: Booking) =>
  params.addJourney ? journeyContactFields(journey) : contactFields(contact)

function deliveryOf({ params }: Booking) {
  const { deliveryInfo: delivery } = params
  // The same conditions under which `contactRules` asks for an address, so an order with delivery
  // has a contact name. In all other cases the order gets no delivery keys.
  if (params.addJourney || !delivery?.showDelivery || !delivery.needDelivery) return {}
  const { provinceName, cityName, areaName, detailAddress } = delivery
  // `join` turns a missing part of the address into an empty string, so the text never contains
  // "undefined" but may have double spaces. `as const` keeps '0' and '1' as literal types.
  return {
    deliveryFee: delivery.deliveryFee,
    journeyExtensionVO: {
      contactTel: delivery.contactTel,
      deliveryFlag: '0',
      contactName: delivery.contactName,
      deliveryAddress: [provinceName, cityName, areaName, detailAddress].join(' '),
      deliveryType: '1',
    },
  } as const
}

/** The form keeps the family name in `givenName`; here the names have their own meaning again. */
function memberOf({ params: { lccMemberInfo: member = {} } }: Booking) {
  // With 张 in `givenName` and 伟 in `surName`, the request has surname 张 and givenName 伟. Anyone
  // who reads the form's fields directly has to swap them in the same way.
  return {
    givenName: member.surName,
    surname: member.givenName,
    identityDocID: member.identityDocID,
    phoneNumber: member.phoneNumber,
    identityDocTypeCode: '1',
  } as const
}

function buildJourneyPassengers(booking: Booking): FlightPassenger[] {
  const { passengers, userVO } = booking
  // One company for all travellers: that of the first who has a `parId`, so a guest at the head of
  // the list does not count. With guests only it is the user's own, and without that both fields
  // stay undefined.
  const { corpName, corpCode } = passengers.find(({ parId }) => parId) ?? userVO.parInfo ?? {}
  return passengers.map((passenger) => {
    // The empty object keeps the reads below working for a traveller without a certificate;
    // `buildCertMap` then returns an empty map.
    const certificate: CertCard = defaultCertificate(passenger) ?? {}
    // The birthday on the certificate goes before the one in the profile. A traveller without a
    // `parId` is a guest: `isTempPsg` is '1' and 临客 takes the place of the employee number.
    // `corpId` comes from the user, unlike `corpName` and `corpCode`.
    return {
      cardNoMap: {},
      certMap: buildCertMap(booking, passenger, certificate),
      gender: passenger.gender,
      birthday: certificate.birthDate || passenger.birthday,
      mobileNumber: passenger.mobile,
      engsName: passenger.engsName_edit ?? '',
      enggName: passenger.enggName_edit ?? '',
      chnsName: passenger.parChnName ?? '',
      inHostName: passenger.inHostName,
      hostName: ticketName(passenger, certificate),
      corpId: userVO.corpId,
      ...pick(passenger, [
        'parId',
        'email',
        'emailLanguage',
        'costCenter',
        'costCenterType',
        'departmentId',
        'itemId',
        'mailAddr',
      ]),
      ...remarkField(passenger),
      isTempPsg: passenger.parId ? '0' : '1',
      employeeNo: passenger.parId ? passenger.employeeNo : '临客',
      corpName,
      corpCode,
      mealPrefMap: {},
      seatPrefMap: {},
    }
  })
}

/** Documents from abroad carry names in letters. */
function ticketName({ hostName, engsName_edit, enggName_edit }: BookingPassenger, { type }: CertCard) {
  // Both parts are needed; with just one of them the ticket keeps `hostName`. ZHANG and WEI give
  // "ZHANG/WEI".
  const isInLetters = certNeedsExtraFields(type) && engsName_edit && enggName_edit
  return isInLetters ? `${engsName_edit}/${enggName_edit}` : hostName
}

/** "05Jan26" */
const certDateCode = (date: string) => dayjs(date).format('DDMMMYY')

/** The certificate once for each flight, by flight and day: "MU5101/05Jan26". */
function buildCertMap({ flights }: Booking, { gender }: BookingPassenger, certificate: CertCard) {
  // Without a number there is nothing to send, whatever else the certificate holds.
  if (!certificate.certNO) return {}
  const record = certificateRecord(certificate, gender)
  // All flights share the same record object, so changing it for one would change it for all. Two
  // flights with the same number on the same day fall on one key, which loses nothing for that
  // reason.
  return Object.fromEntries(
    flights.map(({ airlineCode, fltNo, departureDate }) => [
      `${airlineCode}${fltNo}/${certDateCode(departureDate)}`,
      record,
    ]),
  )
}

/**
 * The default for `gender` covers undefined only; null is passed on as null.
 */
function certificateRecord(
  certificate: CertCard,
  gender: string | null = '',
): FlightPassenger['certMap'][string] {
  const { certName, type, certNO, certId, nation, supplier, expiryDate, birthDate, issueDate } = certificate
  // Decides about nationality, issuing country, expiry, birth date and gender together. The issue
  // date has its own condition and can be sent without these.
  const hasDetails = certNeedsExtraFields(type)
  // A certificate without an id is sent with -1. Nationality and issuing country appear only when
  // filled in, each both as a code and as a record with names. An empty birth date becomes
  // undefined, so that it drops out of the JSON.
  return {
    certName,
    certType: type,
    certNo: certNO,
    certId: certId || -1,
    ...(hasDetails && nation && { holderNationality: nation, nationality: countryRecord(nation) }),
    ...(hasDetails && supplier && { issueCountry: supplier, certCountryInfo: countryRecord(supplier) }),
    ...(hasDetails && { expireDate: expiryDate, birthDate: birthDate || undefined, gender }),
    ...(needsIssueDate(type) && issueDate && { issueDate }),
  }
}

/**
 * Looks up both names from the code, so callers must pass a country code, not a name.
 */
const countryRecord = (code: string) => ({
  countryCode: code,
  countryChnqName: countryChineseName(code),
  countryEnqgName: countryEnglishName(code),
})

/** The chosen products by the airports of their flight; flights without any have no entry. */
const buildSegmentInsureListMap = (legs: InsureSegment[][] = []): FlightOrder['segmentInsureListMap'] =>
  Object.fromEntries(
    legs
      .flat()
      .filter(({ insuresData }) => insuresData.length)
      .map(({ airportInfo, insuresData }) => [
        airportInfo,
        insuresData.map((product) => ({
          ...pick(product, [
            'insureCorp',
            'configType',
            'content',
            'platformPrice',
            'salePrice',
            'productId',
            'typeCode',
            'name',
            'type',
            'insDay',
            'isInter',
            'agentPrice',
            'insureType',
          ]),
          insureConfigId: product.configId,
          insureInfoId: product.infoId,
          copyNum: product.count,
          // The server takes the copies from here, too.
          insureMaxNum: product.count,
        })),
      ]),
  )
