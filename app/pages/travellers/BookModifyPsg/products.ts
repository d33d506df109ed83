/** What each product asks of a traveller, and what it keeps. */
import { useFlightStore, useTrainStore } from '@/core'
import type { CertCard } from '@/core/records/certificate'
import type { BookingPassenger } from '@/core/records/passenger'
import { certFieldVisibility } from '@/services/rules/flight/certificates'
import {
  validateFlightPassenger,
  validatePassenger,
  validatePassengerBasic,
} from '@/services/rules/people/passengers'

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
  /** The name that follows from the edited English ones. */
  names?: (form: BookingPassenger) => Pick<BookingPassenger, 'parEngName'>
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
  names: ({ engsName_edit = '', enggName_edit = '' }) => ({
    parEngName: `${engsName_edit} ${enggName_edit}`.trim(),
  }),
  validate: (traveller, cert) => validateFlightPassenger(traveller, cert),
}

const train: Product = {
  placeholder: '必填',
  shown: ({ remarkDisplay }, certType) => ({
    expiryDate: ['2', '3', '4', '8', '10', '11'].includes(certType),
    nation: certType === '2',
    genderAndBirth: ['2', '4'].includes(useTrainStore().trainParams.tickets?.channel ?? ''),
    remark: remarkDisplay === '0',
  }),
  certFields: ['expiryDate', 'nation', 'birthDate'],
  validate: (traveller, cert, { expiryDate = false, genderAndBirth = false }) =>
    validatePassenger(traveller, cert, expiryDate, genderAndBirth),
}

const coach: Product = {
  placeholder: '必填',
  shown: () => ({}),
  certFields: [],
  validate: (traveller, cert) => validatePassengerBasic(traveller, cert),
}

/** By the kind of traveller list that opened the page, such as "TRAINSELFMODEL". */
export function productOf(fromType: string) {
  if (fromType.includes('TRAIN')) return train
  return fromType === 'COACH' ? coach : flight
}
