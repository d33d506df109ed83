/*
 * Brings the values of the international passenger form into the record that the surrounding app
 * shell expects. complete looks up a shape by the client name in the client store and leaves the
 * passenger alone when there is none. Otherwise it assigns the common fields and the shape's
 * result onto the passenger it was given, so the caller's own object changes.
 */
import { useClientStore } from '@/core'
import type { IntlPassenger } from '@/core/records/intlPassenger'
import { countryChineseName } from '@/data'
import { settings } from '@/settings'
import type { IntlForm } from './form'

type Shape = (passenger: IntlPassenger, cert: IntlForm['cert']) => IntlPassenger

/**
 * The Z fixes the day to UTC, whatever the device's time zone: "1990-03-07" gives 636768000000.
 */
const midnightUtc = (date: string) => Date.parse(`${date}T00:00:00Z`)

/** How each shell wants the birth date and the certificate. */
const shapes: Record<string, Shape | undefined> = {
  // The form's values win over the stored card's; a missing expiry date becomes null.
  VelmoraApp4Android: ({ certCardVOAPP }, cert) => ({
    birthday: String(midnightUtc(cert.birthDate)),
    certCardVOAPP: {
      ...certCardVOAPP,
      ...cert,
      birthDate: String(midnightUtc(cert.birthDate)),
      expiryDate: cert.expiryDate ? midnightUtc(cert.expiryDate) : null,
    },
  }),
  // Dates go in twice, as milliseconds in a string and as plain text.
  VelmoraApp4iOS: ({ prefCertCard }, cert) => ({
    birthday: cert.birthDate,
    prefCertCard: {
      ...prefCertCard,
      ...cert,
      type: Number(cert.type),
      birthDate: String(midnightUtc(cert.birthDate)),
      birthDateString: cert.birthDate,
      expiryDate: cert.expiryDate && String(midnightUtc(cert.expiryDate)),
      expiryDateString: cert.expiryDate,
      country: countryChineseName(cert.nation),
      certCountry: countryChineseName(cert.supplier),
    },
  }),
}

/** Writes the form into the shell's record. Other clients have no such record. */
export function complete(passenger: IntlPassenger, form: IntlForm) {
  const { clientName } = useClientStore()
  const shape = shapes[clientName]
  if (!shape) return
  const { englishXing, englishMing, gender, mobile, email, cert } = form
  const inHostName = `${englishXing}/${englishMing}`
  Object.assign(passenger, { inHostName, gender, mobile, email }, shape(passenger, cert))
  console.log(clientName, ...(settings.isExam ? [passenger] : []))
}
