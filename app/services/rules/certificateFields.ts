/** The form of one certificate, for all pages that edit one. */
import { reactive, ref, shallowRef } from 'vue'
import { countryChineseName } from '@/data/countries'
import type { FlightCertificate } from './flightCertificates'

/** While the form is open, `nation` and `supplier` hold the names that it shows, and the codes stand beside them. */
export interface CertificateFields extends FlightCertificate {
  nationCode?: string
  supplierCode?: string
}

type CountryField = 'nation' | 'supplier'

const picker = () => shallowRef<{ show(): unknown } | null>(null)

/** Fills in the given record and edits it: hand over a copy of one that has to stay. */
export function useCertForm(cert: CertificateFields) {
  const certForm = reactive(
    Object.assign(cert, {
      certName: cert.certName || '身份证',
      expiryDate: cert.expiryDate ?? '',
      birthDate: cert.birthDate ?? '',
      issueDate: cert.issueDate ?? '',
      supplierCode: cert.supplier,
      nationCode: cert.nation,
      supplier: countryChineseName(cert.supplier),
      nation: countryChineseName(cert.nation),
    }),
  )
  const selNationType = ref<CountryField | ''>('')
  const nationalityVisible = ref(false)

  const confirmDate =
    (field: 'expiryDate' | 'birthDate' | 'issueDate') =>
    ({ selectedText }: { selectedText: string }) => {
      certForm[field] = selectedText
    }

  return {
    certForm,
    certRef: picker(),
    birthRef: picker(),
    cardBankRef: picker(),
    dateRef: picker(),
    issueDateRef: picker(),
    nationalityVisible,
    selNationType,
    dateConfirm: confirmDate('expiryDate'),
    birthConfirm: confirmDate('birthDate'),
    issueDateConfirm: confirmDate('issueDate'),
    openNationality(field: CountryField) {
      selNationType.value = field
      nationalityVisible.value = true
    },
    nationalityConfirm({ name, code }: { name: string; code: string }) {
      if (!selNationType.value) return
      certForm[selNationType.value] = name
      certForm[`${selNationType.value}Code`] = code
    },
  }
}

/** The certificate that the form stands for, as checks, bookings and requests take it. */
export const certificateOf = ({
  nationCode,
  supplierCode,
  ...cert
}: CertificateFields): FlightCertificate => ({
  ...cert,
  nation: nationCode || undefined,
  supplier: supplierCode || undefined,
})
