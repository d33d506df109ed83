import { reactive } from 'vue'
import type { CertCard } from '@/core/records/certificate'
import type { CertForm } from '@/core/request/people'
import { dayjs, today } from '@/data'
import { certTypeName } from '@/data/certificates'

/** A copy to edit, for all pages that edit a certificate. The name follows the type when it is saved. */
export const useCertForm = (cert: CertCard = {}) =>
  reactive({
    ...cert,
    type: String(cert.type || '1'),
    certNO: cert.certNO ?? '',
    expiryDate: cert.expiryDate ?? '',
    birthDate: cert.birthDate ?? '',
    issueDate: cert.issueDate ?? '',
  })

export type CertFormState = ReturnType<typeof useCertForm>

const detailedTypes = '2 3 4 5 7 8 10 11 13 14 15 16 17 18 19 20 21 22 24 25 27'.split(' ')

/** Whether the user's own certificate of this type has a birth date, an expiry date and two countries. */
export const hasCertDetails = (type: string) => detailedTypes.includes(type)

/** The user's own certificate, as the server takes it. */
export const toCertRequest = (form: CertFormState) =>
  ({
    certName: form.certName || certTypeName(form.type),
    certNo: form.certNO,
    certType: form.type,
    expiryDate: form.expiryDate || undefined,
    birthDate: form.birthDate || undefined,
    supplier: form.supplier || undefined,
    nation: form.nation || undefined,
  }) satisfies CertForm

/** The birthdays on offer: from 80 years ago to 14 years ago, by the day in Asia/Shanghai. */
export function birthRange() {
  // A day without its zone: years taken from a zoned moment can land on another day.
  const day = dayjs(today())
  const [minDate, maxDate] = [80, 14].map((age) => day.subtract(age, 'year').format('YYYY-MM-DD'))
  return { minDate, maxDate }
}
