import { birthDateFromIdNo, certTypeName, genderFromIdNo } from '@/data/certificates'
import { formatDateYmd } from '@/data/dates'
import type { WithNulls } from './nulls'

/** A certificate of a traveller. `type` is one of the certificate type codes; dates are "YYYY-MM-DD". */
export type CertCard = WithNulls<{
  certId?: string | number
  certNO?: string
  certName?: string
  type?: string
  certRemark?: string
  expiryDate?: string
  birthDate?: string
  /** Only low-cost carriers ask for it. */
  issueDate?: string
  nation?: string
  /** The issuing country. */
  supplier?: string
  defaultCert?: boolean
}>

/** A certificate of a company person as the server sends it: dates also as milliseconds. */
export type ServerCert = Omit<CertCard, 'expiryDate' | 'birthDate' | 'defaultCert'> &
  WithNulls<{
    expiryDate?: string | number
    birthDate?: string | number
  }>

/** A certificate of a temporary traveller. */
export type TempCert = Pick<ServerCert, 'certRemark' | 'expiryDate' | 'birthDate' | 'nation' | 'supplier'> &
  WithNulls<{
    certSeqId?: string | number
    certNo?: string
    certType?: string
  }>

const blankIdCard = (): CertCard => ({ certName: '身份证', certNO: '', type: '1', defaultCert: true })

export function toCertCard(cert: ServerCert, index: number): CertCard {
  const type = String(cert.type ?? '')
  return {
    certId: cert.certId,
    certNO: cert.certNO,
    certName: cert.certName,
    type,
    certRemark: cert.certRemark || undefined,
    nation: cert.nation || undefined,
    supplier: cert.supplier || undefined,
    expiryDate: formatDateYmd(cert.expiryDate),
    birthDate: birthDateFromIdNo(cert.certNO, type) ?? formatDateYmd(cert.birthDate),
    defaultCert: index === 0,
  }
}

/** A person's certificates as a booking carries them: one per type, the lowest type code first and the default. */
export function toCertCardList(certs?: ServerCert[] | null): CertCard[] {
  return certs?.length ? latestCertPerType(certs).map(toCertCard) : [blankIdCard()]
}

/** A temporary traveller keeps all certificates, in their own order. */
export function tempCertsToCertCardList(certs?: TempCert[] | null): CertCard[] {
  if (!certs?.length) return [blankIdCard()]
  return certs.map((cert, index) =>
    toCertCard(
      {
        ...cert,
        certId: cert.certSeqId,
        certNO: cert.certNo ?? '',
        certName: certTypeName(cert.certType),
        type: cert.certType,
      },
      index,
    ),
  )
}

/** "F" or "M" when the default certificate is a resident ID card. */
export function genderFromDefaultCert(certs: CertCard[]) {
  const card = certs.find((cert) => cert.defaultCert)
  return genderFromIdNo(card?.certNO, card?.type)
}

function latestCertPerType(certs: ServerCert[]) {
  const expiry = (cert: ServerCert) => formatDateYmd(cert.expiryDate) ?? ''
  const latest = new Map<string, ServerCert>()
  for (const cert of certs) {
    const kept = latest.get(String(cert.type))
    if (!kept || expiry(cert) > expiry(kept)) latest.set(String(cert.type), cert)
  }
  return [...latest.values()].sort((a, b) => Number(a.type) - Number(b.type))
}
