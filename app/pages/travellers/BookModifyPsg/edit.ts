/*
 * Carries a traveller's certificate into the edit form and back. firstCertificate and
 * certificateOfType fill the form, at the start and after a change of type. editedTraveller joins
 * traveller, form and certificate under the rules of the given Product and waits for its validate
 * before it builds the new list. The result is a new object; the traveller passed in stays as it
 * was.
 */
import type { CertCard } from '@/core/records/certificate'
import type { BookingPassenger } from '@/core/records/passenger'
import { pick } from '@/core/records/pick'
import { birthDateFromIdNo, certTypeName } from '@/data'
import { defaultCertificate } from '@/services/travellers'
import type { Product } from './products'

const certOfType = ({ certCardVOAPPs }: BookingPassenger, type?: string) =>
  certCardVOAPPs?.find((cert) => cert.type === type)

/** The certificate that the form begins with. */
export function firstCertificate(traveller: BookingPassenger): CertCard {
  const cert = defaultCertificate(traveller) ?? traveller.certCardVOAPPs?.[0]
  return { ...cert, birthDate: cert?.birthDate || traveller.birthday }
}

/** What the form takes over when the user changes the type; the issue date stays. */
export function certificateOfType(traveller: BookingPassenger, type: string): CertCard {
  const cert = certOfType(traveller, type)
  return {
    type,
    certNO: cert?.certNO ?? '',
    expiryDate: cert?.expiryDate ?? '',
    birthDate: cert?.birthDate || (traveller.certCardVOAPPs?.length && traveller.birthday) || '',
    nation: cert?.nation,
    supplier: cert?.supplier,
  }
}

/** The traveller with the form's values, when they pass the product's checks. */
export async function editedTraveller(
  traveller: BookingPassenger,
  form: BookingPassenger,
  cert: CertCard,
  { shown, certFields, saved, validate }: Product,
): Promise<BookingPassenger> {
  const { certNO } = cert
  const type = cert.type ?? '1'
  const fields = shown(traveller, type)
  const edited = { ...traveller, ...saved(form, { certNO, type }) }
  // The birth date in the ID number beats the form's only while that field is hidden. A certId of
  // -1 marks a type that the traveller has no certificate of.
  const certificate: CertCard = {
    certNO,
    type,
    certName: certTypeName(type),
    ...pick(
      {
        ...cert,
        nation: cert.nation || undefined,
        supplier: cert.supplier || undefined,
        certId: certOfType(traveller, type)?.certId ?? -1,
        birthDate: (!fields.genderAndBirth && birthDateFromIdNo(certNO, type)) || cert.birthDate,
      },
      certFields,
    ),
    defaultCert: true,
  }
  await validate(edited, certificate, fields)

  // The other certificates lose the default mark, because the edited one takes it.
  const certs: CertCard[] = (traveller.certCardVOAPPs ?? []).map((other) => ({
    ...other,
    defaultCert: false,
  }))
  // With types 1 and 2 stored, an edited type 2 replaces place 1, while a type 10 is appended.
  const place = certs.findIndex((other) => other.type === type)
  certs.splice(place < 0 ? certs.length : place, 1, certificate)
  return { ...edited, certCardVOAPPs: certs }
}
