import {
  stopAtFault,
  stopWithAlert,
  updateLoginUser,
  updateParForH5,
  useLoginStore,
  withCleanUp,
} from '@/core'
import type { CertCard } from '@/core/records/certificate'
import type { Id } from '@/core/records/person'
import { isEmail, isEmployeeNo, isMobileNo, shanghai } from '@/data'
import { confirmOtherMobile } from '@/services/rules/account/loginMobile'
import { commitPerson, commitUser } from '@/services/rules/account/ownRecord'
import { toCertRequest, type CertFormState } from '@/services/rules/travellers/certificateFields'
import { certOfType, certRules } from './certificate'

interface PersonForm {
  employeeNo?: string | null
  email?: string | null
  loginMobile: string
}

type CertEntry = ReturnType<typeof toCertRequest> & Pick<CertCard, 'certId'>

export const storedCerts = () => useLoginStore().userVO.parInfo?.certCardVOAPPs ?? []

/** Checks and sends the forms, then tells the user record and the shell. */
export async function savePerson({ employeeNo, email, loginMobile }: PersonForm, cert: CertFormState) {
  const { parInfo, isBindLoginMobile } = useLoginStore().userVO
  const parId = parInfo?.parId
  // A bound number changes only through its release.
  const mobile = isBindLoginMobile === '1' ? '' : loginMobile
  // The save of an earlier visit may have made the certificate since this page began.
  const storedId = certOfType(storedCerts(), cert.type)?.certId
  const hasCert = Boolean(storedId || cert.certNO)
  const entry = hasCert
    ? { parId, certId: cert.certId || storedId || undefined, ...toCertRequest(cert) }
    : undefined

  await stopAtFault([
    [!!employeeNo && !isEmployeeNo(employeeNo), '员工号格式错误'],
    [!!email && !isEmail(email), '邮箱格式错误'],
    [!!mobile && !isMobileNo(mobile), '手机号格式错误'],
    ...(hasCert ? certRules(cert) : []),
  ])
  if (mobile && parInfo?.mobile) await confirmOtherMobile(mobile)

  const saved = updateParForH5({ parId, employeeNo, email, mobile, parCertVOs: entry && [entry] })
  const isHandedOver = await withCleanUp(saved, ([newCertId]) => {
    if (mobile) commitUser({ loginMobile: mobile })
    commitPerson({ employeeNo, email, certCardVOAPPs: entry ? certsWith(entry, newCertId) : storedCerts() })
    try {
      handUserToShell()
      return true
    } catch (error) {
      console.error(error)
      return false
    }
  })
  if (!isHandedOver) await stopWithAlert('保存失败')
}

/** A stored certificate keeps what the page doesn't edit, such as its remark. */
function certsWith(entry: CertEntry, newCertId?: Id): CertCard[] {
  const { certId, certType, certName, certNo, birthDate, expiryDate, supplier, nation } = entry
  const saved = { type: certType, certName, certNO: certNo, birthDate, expiryDate, supplier, nation }
  if (newCertId) return [...storedCerts(), { ...saved, certId: newCertId }]
  return storedCerts().map((cert) => (cert.certId === certId ? { ...cert, ...saved } : cert))
}

/** The shell keeps a user record of its own, whose expiry dates are milliseconds. */
export function handUserToShell() {
  const { parInfo, isBindLoginMobile, loginMobile } = useLoginStore().userVO
  const { faviconPath, employeeNo, email } = parInfo ?? {}
  const certCardVOAPPs = storedCerts().map((cert) => ({
    ...cert,
    expiryDate: cert.expiryDate && shanghai(cert.expiryDate).valueOf(),
  }))
  updateLoginUser({ faviconPath, employeeNo, email, certCardVOAPPs, isBindLoginMobile, loginMobile })
}
