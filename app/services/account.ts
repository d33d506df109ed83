import { forgetUser } from '@/core/forgetUser'
import { stopWithAlert } from '@/core/flow'
import type { Id } from '@/core/records/person'
import { normalizeUserVO, type LoginRecord, type SsoMarks } from '@/core/records/user'
import { isRefusal } from '@/core/request/failure'
import { listCall, required, requiredCall, voidCall } from '@/core/request/serverCall'
import { serviceApi } from '@/core/request/serviceApi'
import { router } from '@/core/router'
import { useLoginStore } from '@/core/stores/login'
import { beginVisit, currentVisit, outcomeOf, screen, withCleanUp } from '@/core/visit'
import { platformOfUserAgent } from '@/data/device'
import { bizTripSlipConfig } from './bizTripSlip'

/** Company, name and password, or a WeChat login token alone. */
export interface PasswordLogin {
  corpCode?: string
  userNameEq?: string
  passWord?: string
  wechatLoginToken?: string
}

export interface SsoLogin {
  corpCode?: string
  userNameEq?: string
  passWord?: string
  ssoToken?: string
  local: 'cn'
  appVersioncode: string
  loginType: '1'
  clientType: 'h5'
}

interface LoginAnswer extends LoginRecord {
  /** Only the number 0 says that the credentials were accepted. */
  wrongPwdTimes?: unknown
}

/** What an outside system adds to a sign-in. */
interface Origin {
  marks?: SsoMarks
  isFeishu?: boolean
}

/** The page that the user has gone to meanwhile began without him. That of a ticket would spend its ticket twice. */
function renewPage() {
  if (screen.hasPage && router.currentRoute.value.name !== 'SSO') beginVisit()
}

/**
 * Signs a user in, also when his page has been left. From the moment of the request the server may have the new user,
 * so the pages have nobody until they know: only a refusal brings the last one back.
 */
function signIn<Fields extends PasswordLogin>(operation: 'login' | 'SSOlogin') {
  return async (fields: Fields, { marks, isFeishu = false }: Origin = {}) => {
    const store = useLoginStore()
    const visit = currentVisit()
    const last = { userVO: store.userVO, weChat: store.wx_authInfo, isFeishu: window.ENV_Feishu }
    const weChat = fields.wechatLoginToken ? last.weChat : null
    void forgetUser({ keepsPage: true })
    store.COMMIT_USERVO({})
    store.wx_authInfo = weChat

    function admit(user: typeof last) {
      // A shell may have handed one over meanwhile.
      if (store.userVO.corpCode) return
      store.COMMIT_USERVO(user.userVO)
      store.wx_authInfo = user.weChat
      window.ENV_Feishu = user.isFeishu
      if (visit.aborted) renewPage()
    }

    const signedIn = await withCleanUp(
      serviceApi[operation]<LoginAnswer | null>({ requestObject: fields }),
      async (answer) => {
        if (answer?.wrongPwdTimes !== 0) return void admit(last)
        answer.bizTripSlipConfig = await outcomeOf(bizTripSlipConfig({ corpCodeEq: answer.corpCode }))
        const userVO = { ...normalizeUserVO(answer), ...marks }
        admit({ userVO, weChat, isFeishu })
        return userVO
      },
      (failure) => {
        if (isRefusal(failure)) admit(last)
        throw failure
      },
    )
    return signedIn ?? stopWithAlert('您输入的信息有误，请重新输入')
  }
}

export const login = signIn<PasswordLogin>('login')
export const SSOlogin = signIn<SsoLogin>('SSOlogin')

/** "1" gives the privacy consent, "0" withdraws it. */
export const privacyStatus = voidCall<'0' | '1'>('privacyStatus')

export const changePwd = voidCall<{ curPwd: string; newPwd: string; reNewPwd: string }>('changePwd')

/** The transaction password: turn it on or off, set it for the first time, or change it. */
export interface PayPwdChange {
  userId?: Id
  isPayPwd?: string
  /** "0" turns an existing password on again. */
  isChange?: '0'
  payPwd?: string
  oldPayPwd?: string
  payPwdNew?: string
  reNewPayPwd?: string
}

export const changePayPwd = voidCall<PayPwdChange>('changePayPwd')

/** Sends a code for a forgotten transaction password, "0" by SMS or "1" by e-mail. */
export const retrievePayPwdSendMessge = voidCall<{ retrieveWay: '0' | '1'; userId?: Id }>(
  'retrievePayPwdSendMessge',
)

interface PayPwdCode {
  verificationCode: string
  userId?: Id
}

/** The proof that goes with the new password. */
interface PayPwdProof {
  checkCodePWD: string
}

export const checkPayPwdCode = requiredCall<PayPwdCode, PayPwdProof>('checkPayPwdCode')
export const checkEmailPayPwdCode = requiredCall<PayPwdCode, PayPwdProof>('checkEmailPayPwdCode')
export const rChangePayPwd = voidCall<PayPwdChange & PayPwdProof>('rChangePayPwd')

/** The users among these persons; "0" in `emergentApprove` bars a person from urgent approval. */
export const queryIsCanSubmitApproval = listCall<{ parIds: Id[] }, { emergentApprove?: string }>(
  'queryIsCanSubmitApproval',
  { quiet: true },
)

export const sendLoginMsgCode = voidCall<{ cellPhoneNumber: string; flag: boolean }>('sendLoginMsgCode')
export const checkwxLoginCode = voidCall<{ cellPhoneNumber: string; openId?: string }>('checkwxLoginCode')

export const weChatOsType = () => (platformOfUserAgent() === 'Android' ? '0' : '1')

interface WxUserLogin {
  code: string
  state: ''
  targetType?: string
  /** "0" Android, "1" any other system. */
  osType: '0' | '1'
}

export interface WxLoginState {
  /** "1" signed in, "0" not registered. */
  state?: string
  loginToken?: string
  openId?: string
  [field: string]: unknown
}

export const wxUserLogin = requiredCall<WxUserLogin, WxLoginState>('wxUserLogin')

interface WxRegistration {
  chineseName: string
  loginMobile: string
  verificationCode: string
  openId?: string
  osType: '0' | '1'
}

export const wxRegisterBinding = requiredCall<WxRegistration, { loginToken?: string; registered?: string }>(
  'wxRegisterBinding',
)

/** The address of the customer-service page. */
export const getConsumerUrl = async () => required(await serviceApi.getConsumerUrl<string | null>({}))

interface PhoneBinding {
  flag: boolean
  noLoginLocal: 'cn'
  userId?: Id
}

export const sendModifyMsgCode = voidCall<
  PhoneBinding & {
    cellPhoneNumber: string
    /** "2" while a phone is bound. */
    useType: '2' | ''
  }
>('sendModifyMsgCode')

/** Binds the phone that the code was sent to. */
export const bindMobile = voidCall<PhoneBinding & { verificationCode: string }>('bindMobile')
export const unBindMobile = voidCall<PhoneBinding & { verificationCode: string; useType: '2' }>(
  'unBindMobile',
)
