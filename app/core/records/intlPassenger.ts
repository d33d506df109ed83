import type { WithNulls } from './nulls'
import type { Id } from './person'

/** Dates are milliseconds; each shell has its own idea of what is a number and what a text. */
export type IntlCert = WithNulls<{
  type?: string | number
  certName?: string
  certNO?: string
  birthDate?: string | number
  expiryDate?: string | number
  /** The codes of the nationality and of the issuing country. */
  nation?: string
  supplier?: string
  /** For iOS alone: the dates as "YYYY-MM-DD", and the names of the two countries. */
  birthDateString?: string
  expiryDateString?: string
  country?: string
  certCountry?: string
}>

/** A passenger of an international flight that the shell books itself. What isn't named here goes back as it came. */
export type IntlPassenger = WithNulls<{
  parId?: Id
  /** "en" asks for English texts. */
  language?: string
  parChnName?: string
  /** SURNAME/GIVEN NAMES. */
  inHostName?: string
  engsName?: string
  enggName?: string
  gender?: string
  birthday?: string | number
  mobile?: string
  email?: string
  /** The certificate of this flight on iOS… */
  prefCertCard?: IntlCert
  /** …and on Android. */
  certCardVOAPP?: IntlCert
  certCardVOAPPs?: IntlCert[]
}>
