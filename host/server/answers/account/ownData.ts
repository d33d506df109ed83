/*
 * Changes the signed-in user's own data: contact details, avatar, certificates, member cards and
 * login mobile. The session's user leads to two records: `personOf` finds the traveller, and
 * `accountOf` the login side. Binding a mobile takes two requests, since `sendModifyMsgCode` notes
 * the number that `bindMobile` later takes over. Records are changed in place, so other readers of
 * the world see the result at once.
 */
import type { MemCard } from '../../../../app/core/records/person'
import { Refusal } from '../../refusal'
import { accountOf, checkCode } from '../../world/account/accounts'
import { moment } from '../../world/clock'
import { storeFile } from '../../world/files'
import type { Person } from '../../world/people'
import type { User } from '../../world/account/users'
import type { World } from '../../world/world'
import type { Answers } from '../answer'

interface CertForm {
  certId?: number | string
  certNo: string
  certType: string
  birthDate?: string
  expiryDate?: string
}

interface PersonForm extends Pick<Person, 'employeeNo' | 'email' | 'mobile'> {
  parCertVOs?: CertForm[]
}

/**
 * Relies on the user having a person in the world; the `!` merely silences the type checker.
 */
const personOf = (world: World, user: User) => world.people.find(({ parId }) => parId === user.parId)!

/**
 * An absent date gives undefined. `Object.assign` copies that too, so an update that leaves out a
 * date clears the stored one.
 */
const midnight = (date?: string) => (date ? moment(date, '00:00') : undefined)

/** The lists name number and type otherwise than the forms do. Gives the id of a certificate that is new. */
function keepCert(world: World, user: User, { certId, certNo, certType, ...form }: CertForm) {
  const certs = personOf(world, user).certCardVOAPPs
  const fields = {
    ...form,
    certNO: certNo,
    type: String(certType),
    birthDate: midnight(form.birthDate),
    expiryDate: midnight(form.expiryDate),
  }
  // Without an id the certificate is new and its number is returned. An update falls through to
  // the end and returns undefined, which `updateParForH5` relies on.
  if (!certId) {
    const newId = world.nextNumber()
    certs.push({ ...fields, certId: newId } as (typeof certs)[number])
    return newId
  }
  // Searched among the user's own certificates, so somebody else's id is refused as unknown.
  const known = certs.find((cert) => cert.certId === Number(certId))
  if (!known) throw new Refusal('BIZ_PAR_CERT_NOT_EXISTS', '证件不存在')
  Object.assign(known, fields)
}

/** What a user reads and changes about himself. */
export const ownData: Answers = {
  updatePar({ email, mobile }: Person, world, { user }) {
    Object.assign(personOf(world, user), { email, mobile })
  },

  /** Its `mobile` is the login mobile. */
  updateParForH5({ employeeNo, email, mobile, parCertVOs = [] }: PersonForm, world, { user }) {
    // Written before the certificates are handled, so a refusal for one of them leaves these
    // changes in place.
    Object.assign(personOf(world, user), { employeeNo, email })
    // Unlike in `updatePar`, the person's `mobile` stays as it is. An empty value leaves the login
    // mobile alone.
    if (mobile) accountOf(world, user).loginMobile = mobile
    // Gives the ids of new certificates: for one known and one new certificate the list has a
    // single entry, because `?? []` makes `flatMap` drop the undefined of the update.
    return parCertVOs.flatMap((cert) => keepCert(world, user, cert) ?? [])
  },

  uploadAvatar({ fileName, fileContent }: { fileName: string; fileContent: string }, world, { user }) {
    const faviconPath = storeFile(world, fileName, fileContent)
    Object.assign(personOf(world, user), { faviconPath })
    return faviconPath
  },

  saveCert: (cert: CertForm, world, { user }) => keepCert(world, user, cert),
  updateCert: (cert: CertForm, world, { user }) => keepCert(world, user, cert),

  saveMemCard({ supplierCode, memNo }: MemCard, world, { user }) {
    personOf(world, user).airMemCardVOAPPs.push({ memId: world.nextNumber(), supplierCode, memNo })
  },

  updateMemCard({ memId, supplierCode, memNo }: MemCard, world, { user }) {
    // The id may come as text, hence `Number`; the search covers the user's own cards.
    const known = personOf(world, user).airMemCardVOAPPs.find((card) => card.memId === Number(memId))
    if (!known) throw new Refusal('BIZ_MEM_CARD_NOT_EXISTS', '常旅客卡不存在')
    Object.assign(known, { supplierCode, memNo })
  },

  sendModifyMsgCode({ cellPhoneNumber }: { cellPhoneNumber: string }, world, { user }) {
    // Remembers the number until `bindMobile` uses it. Asking again for another number replaces
    // it.
    accountOf(world, user).codeSentTo = cellPhoneNumber
  },

  bindMobile({ verificationCode }: { verificationCode: string }, world, { user }) {
    const account = accountOf(world, user)
    if (!account.codeSentTo) throw new Refusal('BIZ_CODE_MISSING', '请先获取验证码')
    checkCode(verificationCode)
    // The number comes from the account, not from this request, so the one bound is the one the
    // code was asked for. Clearing `codeSentTo` means that another binding needs a new code.
    Object.assign(account, { isBindLoginMobile: '1', loginMobile: account.codeSentTo, codeSentTo: undefined })
  },

  unBindMobile({ verificationCode }: { verificationCode: string }, world, { user }) {
    checkCode(verificationCode)
    // `loginMobile` keeps its value; the flag alone says that it is no longer bound.
    Object.assign(accountOf(world, user), { isBindLoginMobile: '0', codeSentTo: undefined })
  },

  queryCorpRisk: () => ({ availAmount: 286_500 }),

  queryServiceCode: () => [
    {
      customerTel: '400-000-0000',
      customerQq: '800000000',
      dailyTcEmail: 'service@travel.example;booking@travel.example',
      dutyTcEmail: 'duty@travel.example',
    },
  ],
}
