import { isMobileNo, type CheckRule } from '@/data'

export const mobileRule = (mobile: string): CheckRule => [!isMobileNo(mobile), '请输入正确的手机号']

/** What the rows of `MobileCodeFields` must hold before they are sent. */
export const mobileCodeRules = ({ mobile, code }: { mobile: string; code: string }): CheckRule[] => [
  mobileRule(mobile),
  [!code, '请输入验证码'],
]
