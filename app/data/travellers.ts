/** Checks on the travellers of a booking and on who books. */
import { firstFault } from './validators'
import { unique } from './values'

type Id = string | number | null

interface Traveller {
  /** Above 0 for a person of the company. */
  parId?: Id | null
  /** The name printed on tickets. */
  hostName?: string | null
  parChnName?: string | null
  certCardVOAPPs?:
    | { certName?: string | null; certNO?: string | null; defaultCert?: unknown; hostName?: string | null }[]
    | null
}

const isCompanyPerson = ({ parId }: Traveller) => Number(parId) > 0

export const hasDuplicateHostName = (travellers: Traveller[]) =>
  unique(travellers.map(({ hostName }) => hostName)).length < travellers.length

/** Throws, with a message for the user, when two travellers use the same certificate for the trip. */
export function assertDistinctCertificates(travellers: Traveller[], kind: 'train' | 'flight') {
  const owners = new Map<string, string | null | undefined>()
  for (const { certCardVOAPPs, hostName, parChnName } of travellers) {
    const cert = certCardVOAPPs?.find(({ defaultCert }) => defaultCert)
    if (!cert) continue
    // The flight booking sends the name along with the certificate.
    if (kind === 'flight') cert.hostName = hostName
    const name = kind === 'train' ? parChnName : hostName
    const key = `${cert.certName}-${cert.certNO}`
    if (owners.has(key)) {
      throw new Error(`当前行程中${owners.get(key)}和${name}的证件信息相同，请确认证件信息是否有误。`)
    }
    owners.set(key, name)
  }
  return true
}

/** What the user is told when one of the travellers is among the approvers of the order. */
export function approverFault(travellers: Traveller[], approvers: { apverParId?: Id }[]) {
  const approverIds = new Set(approvers.map(({ apverParId }) => Number(apverParId)))
  const approvesOwnTrip = travellers.some(
    (traveller) => isCompanyPerson(traveller) && approverIds.has(Number(traveller.parId)),
  )
  return firstFault([[approvesOwnTrip, '出行人不能作为该订单审批人，请重新选择审批规则']])
}

/** What the user has to add to the own profile before it can be used; nothing when it is complete. */
export function userProfileFault(user: {
  userName?: string
  loginMobile?: string
  parInfo?: Pick<Traveller, 'certCardVOAPPs'>
}) {
  return firstFault([
    [!user.userName, '当前用户名为空，请设置后在查看'],
    [!user.loginMobile, '您的账户未绑定手机号，请前往我的个人资料中进行绑定手机号'],
    [!user.parInfo?.certCardVOAPPs?.[0]?.certNO, '当前用户证件号为空，请设置后在查看'],
  ])
}

/** 0 for most companies; for two of them 1 or 2, by the user's level and type and by who travels. */
export function getIsNeedShowApproval(
  passengers: { psgParId?: Id }[],
  user: { corpCode?: string; parId?: Id; userType?: Id; userLevel?: Id },
) {
  if (!['QXPD', 'morvatest1'].includes(user.corpCode ?? '')) return 0
  if (Number(user.userLevel) === 1) return 2
  if (Number.parseInt(String(user.userType), 10) !== 0) return 1
  const travelsAlone = passengers.length === 1 && Number(passengers[0].psgParId) === Number(user.parId)
  return travelsAlone ? 1 : 2
}

declare global {
  /** There once a page has loaded `pinyin.ts`. */
  var pinyinUtil: { getPinyin(text: string, separator: string, withTone: boolean): string }
}

/** Whether two persons have names that sound alike, which a ticket can't tell apart. */
export function isContainHomophone(persons: Traveller[]) {
  if (!Array.isArray(persons) || persons.length < 2) return false
  const names = persons.map((person) => (isCompanyPerson(person) ? person.hostName : person.parChnName) ?? '')
  return unique(names.map((name) => pinyinUtil.getPinyin(name, '', false))).length < names.length
}
