/** The one certificate that the page edits. */
import type { CertCard } from '@/core/records/certificate'
import { certTypeName, formatDateYmd, isIdCardNo, isOtherCertNo, isPassportNo, type CheckRule } from '@/data'
import { birthRange, hasCertDetails, type CertFormState } from '@/services/rules/travellers/certificateFields'
import type { CertRow } from '@/widgets/travellers/fields/certRow'

const residencePermit = '12'

/**
 * Type '12' gets one optional row, and types without details get none. The others get four
 * required rows, the same fields that `certRules` demands.
 */
export function certRows(type: string): CertRow[] {
  const expiry: CertRow = {
    field: 'expiryDate',
    title: '有效期',
    pickerTitle: '证件有效期',
    plainYears: true,
  }
  // This must come before the next check, which would leave the permit without a row.
  if (type === residencePermit) return [{ ...expiry, placeholder: '非必填' }]
  if (!hasCertDetails(type)) return []
  const rows: CertRow[] = [
    { field: 'birthDate', title: '出生日期', pickerTitle: '选择日期', ...birthRange() },
    expiry,
    { field: 'nation', title: '国籍', note: '(国家/地区)' },
    { field: 'supplier', title: '证件签发国', note: '(国家/地区)' },
  ]
  return rows.map((row) => ({ ...row, placeholder: '必填' }))
}

/**
 * Gives the first match, or undefined if the type isn't stored.
 */
export const certOfType = (stored: CertCard[], type: string) =>
  stored.find((cert) => String(cert.type) === type)

/** Each type has its own stored certificate, so nothing that was typed is carried over. */
export function formOfType(stored: CertCard[], type: string) {
  // A type that isn't stored gives an empty form without a `certId`, which the save treats as a
  // new certificate unless one has been stored since.
  const cert = certOfType(stored, type) ?? {}
  return {
    certId: cert.certId,
    certName: certTypeName(type),
    type,
    certNO: cert.certNO ?? '',
    birthDate: formatDateYmd(cert.birthDate) ?? '',
    expiryDate: formatDateYmd(cert.expiryDate) ?? '',
    nation: cert.nation,
    supplier: cert.supplier,
  }
}

/**
 * A type that isn't listed takes any number: the lookup gives undefined, which isn't `false`. So
 * type '5' accepts 军字1号.
 */
const numberFormats: Record<string, ((number: string) => boolean) | undefined> = {
  '1': isIdCardNo,
  '2': isPassportNo,
  '3': isOtherCertNo,
  '4': isOtherCertNo,
}

export function certRules(form: CertFormState): CheckRule[] {
  const hasDetails = hasCertDetails(form.type)
  // The order decides which message the user sees, as the first fault stops the save.
  return [
    [!form.certNO, '证件号码不能为空'],
    [numberFormats[form.type]?.(form.certNO) === false, '证件号码格式错误'],
    [hasDetails && !form.birthDate, '证件出生日期不能为空'],
    [hasDetails && !form.expiryDate, '证件有效期不能为空'],
    [hasDetails && !form.nation, '证件国籍不能为空'],
    [hasDetails && !form.supplier, '证件签发国不能为空'],
  ]
}
