import { settings } from '../settings'

export interface LoginForm {
  corpCode: string
  userNameEq: string
  passWord: string
}

interface LoginEnvelope {
  messageCode?: string
  responseObject?: { wrongPwdTimes?: unknown } | null
}

async function post(form: LoginForm): Promise<LoginEnvelope | null> {
  const response = await fetch(`${settings.serverBase}app/account/login.json`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ requestObject: form }),
  })
  if (!response.ok) throw new Error(`${response.status} ${response.url}`)
  return response.json()
}

/** Whether the server accepts the user. It answers a wrong password with a record too, which counts the attempts. */
export async function signIn(form: LoginForm) {
  try {
    const envelope = await post(form)
    if (envelope?.messageCode === '1' && envelope.responseObject?.wrongPwdTimes === 0) return true
    console.error('登录失败')
  } catch (error) {
    console.error(error)
  }
  return false
}
