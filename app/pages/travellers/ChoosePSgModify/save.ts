/*
 * Saves a temporary traveller and keeps the booking in step with it. saveTempTraveller builds the
 * certificate, stops at a fault, and sends a change when there is a seqId or an addition when
 * there is none. The same details then go to correctChosen, which replaces the matching record in
 * the passenger store.
 */
import {
  saveTempPsg,
  stopAtFault,
  tempPassengersToRecords,
  updateTempPsg,
  useLoginStore,
  usePsgStore,
  withCleanUp,
} from '@/core'
import type { CertCard } from '@/core/records/certificate'
import type { TempPassenger } from '@/core/records/passenger'
import { birthDateFromIdNo, isChineseName, isEmail, isMobileNo } from '@/data'
import { validateCertificate } from '@/services/rules/travellers/travellers'
import { isSameTraveller } from '@/services/travellers'

export type TravellerForm = Pick<
  TempPassenger,
  'seqId' | 'name' | 'gender' | 'mobilePhone' | 'mail' | 'businessCardBank'
>

export const isGovernment = () => useLoginStore().userVO.corpVO?.category === '政府机关'

/** Checks the traveller, then adds or changes the one that the company keeps. */
export async function saveTempTraveller(form: TravellerForm, cert: CertCard) {
  const { userId, corpCode } = useLoginStore().userVO
  const { seqId, mail, mobilePhone } = form
  // Replaced before the checks, so that the check and the request see the same name: "阿依•买提"
  // becomes "阿依·买提".
  const name = form.name?.replaceAll('•', '·')
  const certificate = {
    certNo: cert.certNO,
    certType: cert.type,
    expiryDate: cert.expiryDate || undefined,
    birthDate: birthDateFromIdNo(cert.certNO, cert.type) ?? (cert.birthDate || undefined),
    supplier: cert.supplier,
    nation: cert.nation,
  }

  await stopAtFault([
    [!name, '姓名不能为空'],
    [!isChineseName(name), '姓名格式错误'],
    [Boolean(mobilePhone) && !isMobileNo(mobilePhone), '手机格式错误'],
    [Boolean(mail) && !isEmail(mail), '邮箱格式错误'],
  ])
  // A traveller may be saved by name alone; the certificate is checked only once it has a number.
  if (cert.certNO) await validateCertificate(certificate)

  const details = {
    name,
    sex: form.gender,
    mail,
    mobilePhone,
    seqId,
    tempPsgCertPOs: [certificate],
  }
  const saved = (seqId ? updateTempPsg : saveTempPsg)({
    account: userId,
    corpCode,
    ...details,
    ...(isGovernment() && {
      businessCardBank: form.businessCardBank,
      version4App: seqId ? '1' : undefined,
    }),
  })
  // The correction has to reach the store even when the user leaves the page before the answer
  // comes.
  await withCleanUp(saved, () => correctChosen(details))
}

/** Who is chosen already travels with the corrected data. */
function correctChosen(details: TempPassenger) {
  const { selectPsg } = usePsgStore()
  const place = selectPsg.findIndex((one) => isSameTraveller(one, details))
  if (place < 0) return
  // What the details lack, such as costCenter, survives from the chosen record; hostName follows
  // the new name.
  const chosen = { ...selectPsg[place], ...details, parId: undefined, hostName: details.name }
  const [corrected] = tempPassengersToRecords([chosen])
  selectPsg[place] = corrected
}
