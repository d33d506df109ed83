import { queryTravelPolicyById } from '@/core/request/people'
import { listCall } from '@/core/request/serverCall'
import { useJourneyStore, useRefundStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { certTypeName } from '@/data/certificates'
import { formatDateYmd } from '@/data/dates'
import { toCertCard, type CertCard, type TempCert } from './certificate'
import { isTemporary, type JourneyPassenger } from './journey'
import type { BookingPassenger } from './passenger'
import type { Id, ParInfo } from './person'
import { pick } from './pick'

interface PersonWithCerts {
  parCertVOs?: (Pick<CertCard, 'certId' | 'certName'> & TempCert)[] | null
  parVO?: Pick<ParInfo, 'engsName' | 'enggName'> | null
}

/** Answers with one entry for each person id, in their order. */
const queryByParIdsAll = listCall<(Id | undefined)[], PersonWithCerts | null>('queryByParIdsAll', {
  keepNulls: true,
})

const policyOf = (id?: Id) => (id ? queryTravelPolicyById(id) : null)

/** Temporary travellers have 0 or a negative number. */
const personId = (id?: Id) => (Number(id) > 0 ? id : undefined)

/** The travellers of the travel order or journey in `useJourneyStore`, for a booking that starts from it. */
export async function journeyPassengers(): Promise<BookingPassenger[]> {
  const order = useJourneyStore().journeyVO
  if (!order?.passengerVOList?.length) return []
  const travellers = order.passengerVOList
  const [travelProxy, persons] = await Promise.all([
    policyOf(order.travelPolicyId),
    queryByParIdsAll(travellers.map(({ psgParId }) => psgParId)),
  ])
  const ofOrder: BookingPassenger = {
    ...pick(order, [
      'apvruleId',
      'departmentId',
      'departmentName',
      'itemId',
      'corpCode',
      'contactName',
      'contactEmail',
      'contactMobile',
    ]),
    apvrule: order.apvruleId ? { apvRuleId: order.apvruleId } : null,
    travelProxy,
    costCenter: order.costCenterInfo,
    costCenterType: order.costCenterType || '1',
    corpName: order.corpName || useLoginStore().userVO.parInfo?.corpName,
  }
  return travellers.map((traveller, index) => ({ ...ofOrder, ...toPassenger(traveller, persons[index]) }))
}

function toPassenger(traveller: JourneyPassenger, person?: PersonWithCerts | null): BookingPassenger {
  const { psgName, psgParId } = traveller
  const { engsName, enggName } = person?.parVO ?? traveller
  return {
    ...pick(traveller, [
      'psgParId',
      'gender',
      'nation',
      'mobile',
      'email',
      'emailLanguage',
      'defaultCity',
      'remarkDisplay',
      'parreMark',
      'employeeNo',
      'userLevel',
    ]),
    parId: personId(psgParId),
    seqId: psgParId,
    birthday: formatDateYmd(traveller.birthday),
    parChnName: psgName,
    parEngName: traveller.psgNameEn,
    hostName: (!isTemporary(traveller) && traveller.hostName) || psgName,
    inHostName: (!isTemporary(traveller) && traveller.inHostName) || psgName,
    engsName,
    enggName,
    engsName_edit: engsName,
    enggName_edit: enggName,
    emgName: traveller.emergencyContactionName,
    emgEmail: traveller.emergencyContactionEmail,
    emgMobile: traveller.emergencyContactionMobile,
    certCardVOAPPs: (person?.parCertVOs?.length ? person.parCertVOs : [ownCert(traveller)]).map(
      (cert, index) => toCertCard({ ...cert, certNO: cert.certNo, type: cert.certType }, index),
    ),
  }
}

const ownCert = ({ certNo, certType, expiryDate, birthDate }: JourneyPassenger) => ({
  certNo,
  certName: certTypeName(certType),
  certType,
  expiryDate,
  birthDate,
})

/** The travellers of the train item that is being changed. */
export async function changeTrainPassengers(): Promise<BookingPassenger[]> {
  const change = useRefundStore().alertJourneyVO
  const travelProxy = await policyOf(change.travelPolicyId)
  return (change.trainItemVO?.passengerVOList ?? []).map((traveller) => ({
    ...pick(traveller, [
      'trainItemID',
      'psgParId',
      'gender',
      'mobile',
      'email',
      'emailLanguage',
      'userLevel',
      'corpCode',
      'departmentName',
      'itemId',
    ]),
    travelProxy,
    parId: personId(traveller.passengerId),
    birthday: formatDateYmd(traveller.birthday),
    parChnName: traveller.psgName,
    parEngName: traveller.psgNameEn,
    costCenter: traveller.costCenterInfo,
    costCenterType: traveller.costCenterType || '1',
    departmentId: traveller.departMentId,
  }))
}
