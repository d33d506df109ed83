/** The record that a change is applied for with. Each attempt builds its own. */
import { stopAtFault, useApvOrderStore, useLoginStore } from '@/core'
import { i18n } from '@/core/i18n'
import type { WithNulls } from '@/core/records/nulls'
import type { ChangeFare, Ticket } from '@/core/records/ticket'
import { checkPhone } from '@/data'
import type { ChangeApplication } from '@/services/bctkt'
import { applicationEntries } from '@/services/rules/change/entries'
import { timedAttachList } from '@/services/rules/refund/pictures'
import { hasState, unusedSegmentsRule } from '@/services/rules/refund/tickets'
import type { Visit } from './visit'

export type Application = WithNulls<ChangeApplication>

const { t } = i18n.global

/**
 * The order decides which fault is reported when there are several. An empty phone number is
 * accepted, and a reason of blanks passes, since only an empty one is refused.
 */
export function checkApplication({ segmentsToChange, form }: Visit) {
  return stopAtFault([
    unusedSegmentsRule(segmentsToChange),
    [!form.reason, t('rescheduleReasonTip')],
    [form.phone.number !== '' && !checkPhone(form.phone.number), t('phoneFormatError')],
  ])
}

/** One company ties a change to an approval form. */
export const linksApprovalForm = (ticket: Ticket) =>
  useLoginStore().userVO.corpCode === 'QJW' && hasState(ticket, '0', '7')

/**
 * Gives undefined when no form was chosen or the ticket doesn't link one; spreading that into the
 * application adds nothing.
 */
function approvalFormLink(ticket: Ticket) {
  const relatedApprovalNO = useApvOrderStore().apvorder?.approvalNumber
  if (!relatedApprovalNO || !linksApprovalForm(ticket)) return undefined
  return { relateApprovalNoVO: { relatedApprovalNO, journeyNo: ticket.journeyNo } }
}

/** The airline's own site gets the whole segments, and its own price back. */
function oldTicketFields({ isB2g, segmentsToChange, newTktVO }: Visit): Application {
  if (!isB2g) {
    return {
      oldSegments: segmentsToChange.map(({ tktId, idForIos, sequenceNo }) => ({
        tktId,
        id: idForIos,
        sequenceNo,
      })),
    }
  }
  // The amounts exist only after a quote. Without one their keys are left out altogether, while a
  // quoted but missing total is sent as 0.
  const amounts = newTktVO?.upgradeAmountVO
  return {
    oldSegments: segmentsToChange,
    corpCode: useLoginStore().userVO.corpCode,
    flightType: segmentsToChange[0]?.accountCode,
    ...(amounts && {
      totalDiffAmount: amounts.totalDiffAmount || 0,
      totalPosturAmount: amounts.totalPosturAmount || 0,
      rtnTktPostUpgradeAmountList: amounts.rtnTktPostUpgradeAmountList,
    }),
  }
}

function serviceFields({ enjoyFlyingPrice, flightVOForAppList: [first] }: ChangeFare): Application {
  // An empty record leaves the key out, so the application has no service list unless the fare
  // carries one.
  if (!enjoyFlyingPrice) return {}
  // The product's fields are picked by name so that whatever else the fare holds stays out of the
  // application.
  const { city, fareBasis, productDetail, productName, productNo, productType } = enjoyFlyingPrice
  const product = { city, fareBasis, productDetail, productName, productNo, productType }
  return {
    applyEnjoyFlyingList: [{ ...product, cabin: first.cabinCode, isTeamOrder: 'F', enjoyFlyingType: 'CZ' }],
  }
}

export async function prepareAlertData(visit: Visit, fare: ChangeFare): Promise<Application> {
  const { flightSegType, flightPriceType, flightAirLineType, flightAirportType } = fare
  // Reason and phone number are read before the wait for the pictures, so typing during the
  // encoding doesn't alter what is sent.
  const entered = { applyBCDesc: visit.form.reason, phoneNo: visit.form.phone.number }
  const pictures = await visit.picked.encoded()
  return {
    flightSegType,
    flightPriceType,
    flightAirLineType,
    flightAirportType,
    ...entered,
    tktID: visit.segmentsToChange[0]?.tktId,
    applyChgSegments: applicationEntries(fare, visit.segmentsToChange),
    ...oldTicketFields(visit),
    ...(pictures.length > 0 && { attachList: timedAttachList(pictures) }),
    ...serviceFields(fare),
    ...approvalFormLink(visit.ticket),
  }
}

/** The agent also learns who flies the first flight, and what was estimated. */
export function forAgent(application: Application, { newTktVO }: Visit, fare: ChangeFare): Application {
  // The estimate is optional: without it neither the supplier fees nor the original price are
  // added.
  const estimate = newTktVO?.autoTkt
  // Needs a fare with at least one flight.
  const [{ codeShareAirline, codeShareFltNo, origPrice }] = fare.flightVOForAppList
  const more = {
    carrierAirLine: codeShareAirline,
    carrierFltNo: codeShareFltNo,
    ...(estimate && { origPrice }),
  }
  // Builds a new record and leaves the given one as it was. With two flights, entry 0 gets the
  // carrier fields, replacing any it had, and entry 1 passes through unchanged.
  return {
    ...application,
    ...(estimate && { applySupplierUpClassFee: estimate.alertUpFee, applySupplierCFee: estimate.alertFee }),
    applyChgSegments: application.applyChgSegments?.map((entry, place) =>
      place ? entry : { ...entry, ...more },
    ),
  }
}
