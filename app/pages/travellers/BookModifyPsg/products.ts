/** What each product asks of a traveller, and what it keeps. */
import { useFlightStore, useTrainStore } from '@/core'
import type { CertCard } from '@/core/records/certificate'
import { showsRemark, type BookingPassenger } from '@/core/records/passenger'
import { pick } from '@/core/records/pick'
import { isFullChannel } from '@/core/records/train'
import { genderFromIdNo, isPassportType } from '@/data'
import { certFieldVisibility } from '@/services/rules/flight/certificates'
import {
  validateFlightPassenger,
  validatePassenger,
  validatePassengerBasic,
} from '@/services/rules/travellers/passengers'

/** The fields beside those that every product shows: name, certificate type and number, mobile and e-mail. */
interface ShownFields {
  ticketName?: boolean
  englishNames?: boolean
  supplier?: boolean
  expiryDate?: boolean
  nation?: boolean
  issueDate?: boolean
  genderAndBirth?: boolean
  remark?: boolean
}

export interface Product {
  /** In empty fields; else each field says what it wants. */
  placeholder?: string
  shown: (traveller: BookingPassenger, certType: string) => ShownFields
  /** What is kept of the certificate beside type, name and number. */
  certFields: readonly (keyof CertCard)[]
  /** The gender that the form begins with, where it has one. */
  firstGender?: (traveller: BookingPassenger, cert: CertCard) => BookingPassenger['gender']
  /** What the traveller takes over from the form. */
  saved: (form: BookingPassenger, cert: CertCard) => BookingPassenger
  /** Tells the user what is missing and ends the flow. */
  validate: (traveller: BookingPassenger, cert: CertCard, shown: ShownFields) => Promise<void>
}

const flight: Product = {
  shown({ parId }, certType) {
    const { isBuyInsure } = useFlightStore().flightParams
    const fields = certFieldVisibility(parId, certType, isBuyInsure)
    const details = fields.showInlandMoreCertInfo
    return {
      ticketName: fields.showHost,
      englishNames: details,
      supplier: details,
      expiryDate: details,
      nation: details,
      issueDate: fields.showIssueDate,
      genderAndBirth: fields.showBirth,
    }
  },
  certFields: ['expiryDate', 'nation', 'supplier', 'issueDate', 'birthDate', 'certId'],
  firstGender: ({ gender }, { certNO, type }) => gender || (genderFromIdNo(certNO, type) ?? gender),
  saved: (form, { certNO, type }) => ({
    ...form,
    parEngName: [form.engsName_edit, form.enggName_edit].join(' ').trim(),
    gender: genderFromIdNo(certNO, type) ?? form.gender,
  }),
  validate: (traveller, cert) => validateFlightPassenger(traveller, cert),
}

const train: Product = {
  placeholder: '必填',
  shown: (traveller, certType) => ({
    expiryDate: ['2', '3', '4', '8', '10', '11'].includes(certType),
    nation: isPassportType(certType),
    genderAndBirth: isFullChannel(useTrainStore().trainParams.tickets),
    remark: showsRemark(traveller),
  }),
  certFields: ['expiryDate', 'nation', 'birthDate'],
  firstGender: ({ gender }, { certNO, type }) => genderFromIdNo(certNO, type) ?? gender,
  saved: (form) => pick(form, ['gender', 'mobile', 'email']),
  validate: (traveller, cert, { expiryDate = false, genderAndBirth = false }) =>
    validatePassenger(traveller, cert, expiryDate, genderAndBirth),
}

const coach: Product = {
  placeholder: '必填',
  shown: () => ({}),
  certFields: [],
  saved: (form) => pick(form, ['mobile', 'email']),
  validate: (traveller, cert) => validatePassengerBasic(traveller, cert),
}

/** By the kind of traveller list that opened the page, such as "TRAINSELFMODEL". */
export function productOf(fromType: string) {
  if (fromType.includes('TRAIN')) return train
  return fromType === 'COACH' ? coach : flight
}
