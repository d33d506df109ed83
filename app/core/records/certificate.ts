/** A certificate of a traveller. `type` is one of the certificate type codes. */
export interface CertCard {
  certId?: string | number
  certNO?: string
  certName?: string
  type?: string
  expiryDate?: string
  birthDate?: string
  nation?: string
  /** The issuing country. */
  supplier?: string
  defaultCert?: boolean | string
}
