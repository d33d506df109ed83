import { reactive } from 'vue'
import type { FlightCertificate } from './flightCertificates'

/** A copy to edit, for all pages that edit a certificate. The name follows the type when it is saved. */
export const useCertForm = (cert: FlightCertificate = {}) =>
  reactive({
    ...cert,
    type: cert.type || '1',
    certNO: cert.certNO ?? '',
    expiryDate: cert.expiryDate ?? '',
    birthDate: cert.birthDate ?? '',
    issueDate: cert.issueDate ?? '',
  })
