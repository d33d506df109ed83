/** A row that a type of certificate has beside its number. */
export interface CertRow {
  field: 'birthDate' | 'expiryDate' | 'nation' | 'supplier' | 'certRemark'
  title: string
  placeholder?: string
  /** Of a country: stands under the title. */
  note?: string
  /** Of a date, as `DateField` takes them. */
  pickerTitle?: string
  plainYears?: boolean
  past?: boolean
  minDate?: string
  maxDate?: string
}
