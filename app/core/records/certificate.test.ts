/*
 * Checks how server certificates become the cards of a booking: reduced to one per type for
 * company people, kept whole for temporary travellers.
 */
import { expect, it } from 'vitest'
import { tempCertsToCertCardList, toCertCardList } from './certificate'

/**
 * Midnight in UTC+8 is still June 14 in UTC, so a date formatted in the wrong zone shows.
 */
const born = Date.parse('1965-06-15T00:00+08:00')

it('takes one certificate per type, in the order of the type codes', () => {
  const cards = toCertCardList([
    { type: '10', certNO: 'H1' },
    { type: '2', certNO: 'old' },
    { type: '2', certNO: 'new', expiryDate: '2031-05-20' },
    { type: '2', certNO: 'twin', expiryDate: Date.parse('2031-05-20T00:00+08:00') },
    { type: '1', certNO: '11010519900307021X', birthDate: born },
  ])
  // "new" beats "old", which has no expiry date, and "twin", whose equal date doesn't replace the
  // first. The birth date comes from the ID number, not from `born`. Codes sort as numbers: 10
  // after 2.
  expect(cards).toMatchObject([
    { type: '1', birthDate: '1990-03-07', defaultCert: true },
    { type: '2', certNO: 'new', expiryDate: '2031-05-20', defaultCert: false },
    { type: '10', defaultCert: false },
  ])
})

it('keeps every certificate of a temporary traveller', () => {
  const cards = tempCertsToCertCardList([
    { certSeqId: 5, certType: '2', certNo: 'P1', birthDate: born },
    { certType: '2' },
  ])
  expect(cards).toMatchObject([
    { certId: 5, certNO: 'P1', certName: '护照', birthDate: '1965-06-15', defaultCert: true },
    { certNO: '', certName: '护照', defaultCert: false },
  ])
})

it('stands in with a blank identity card', () => {
  const blank = [{ certName: '身份证', certNO: '', type: '1', defaultCert: true }]
  expect([toCertCardList([]), tempCertsToCertCardList(undefined)]).toEqual([blank, blank])
})
