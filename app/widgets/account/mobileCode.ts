import { isMobileNo } from '@/data'

type Rule = [fails: boolean, message: string]

export const mobileRule = (mobile: string): Rule => [!isMobileNo(mobile), '请输入正确的手机号']

/** What the rows of `MobileCodeFields` must hold before they are sent. */
export const mobileCodeRules = ({ mobile, code }: { mobile: string; code: string }): Rule[] => [
  mobileRule(mobile),
  [!code, '请输入验证码'],
]
