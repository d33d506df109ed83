import { reactive } from 'vue'
import type { CertCard } from '@/core/records/certificate'

/** A copy to edit, for all pages that edit a certificate. The name follows the type when it is saved. */
export const useCertForm = (cert: CertCard = {}) =>
  reactive({
    ...cert,
    type: cert.type || '1',
    certNO: cert.certNO ?? '',
    expiryDate: cert.expiryDate ?? '',
    birthDate: cert.birthDate ?? '',
    issueDate: cert.issueDate ?? '',
  })
