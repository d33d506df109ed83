/** The travellers of a booking: who can be chosen, and how requests, lists and limits see them. */
import { isPrivate } from '@/core/records/booking'
import { toBookingPassengers, type BookingPassenger } from '@/core/records/passenger'
import type { Paged } from '@/core/records/paged'
import { isSamePersonId, type Id } from '@/core/records/person'
import { queryPar, queryPars4tarnvik, queryTempPsg } from '@/core/request/people'
import { listCall } from '@/core/request/serverCall'
import { useLoginStore } from '@/core/stores/login'
import { chineseNumeral } from '@/data/texts'

type Ids = Pick<BookingPassenger, 'parId' | 'seqId' | 'psgParId'>

/** The person ids as requests list them; a temporary traveller has a number made from the position in the list. */
export const requestIds = (travellers: Ids[], field: keyof Ids = 'parId'): Id[] =>
  travellers.map(({ [field]: id }, position) => (id && Number(id) > 0 ? id : -100_000 - (position + 1)))

/** Without those whom the user took out of the product that is being added to a journey. */
export const activeTravellers = <T extends BookingPassenger>(travellers: T[]) =>
  travellers.filter(({ isJourneyPsgDel }) => !isJourneyPsgDel)

/** Any of the three ids is enough. */
export const isSameTraveller = (one: Ids, other: Ids) =>
  (['parId', 'seqId', 'psgParId'] as const).some((field) => isSamePersonId(one[field], other[field]))

/** The certificate of this booking. */
export const defaultCertificate = ({ certCardVOAPPs }: Pick<BookingPassenger, 'certCardVOAPPs'>) =>
  certCardVOAPPs?.find(({ defaultCert }) => defaultCert)

/** How many may travel in one booking of a product: "flight", "train", "hotel", "car" or "coach". */
export const travellerLimit = (product: string) => (product === 'coach' ? 5 : 9)

/** What the user is told who wants more; `name` is the product's. */
export const travellerLimitText = (product: string, name: string) =>
  `你好，${name}最多只能添加${chineseNumeral(travellerLimit(product))}名乘客。`

/** A secretary, signed on from the company's own system, books for leaders alone. */
export function isSecretary() {
  const { isSpecialEmp, isSpecialLead } = useLoginStore().userVO
  return isSpecialEmp === '1' && isSpecialLead === '0'
}

/** The leaders for whom the secretary books, on business only. */
export async function queryLeaders(quiet?: boolean) {
  if (isPrivate(useLoginStore().userVO)) return []
  const { resultList } = await queryPars4tarnvik(quiet)
  return toBookingPassengers(resultList)
}

/** A page of the persons for whom the user books. The text is a part of the name. */
export async function queryFrequentTravellers(
  currentPage: number,
  text?: string,
  quiet?: boolean,
): Promise<Paged<BookingPassenger>> {
  const { userVO } = useLoginStore()
  const { userId, parInfo } = userVO
  if (isSecretary()) {
    // On a private trip the secretary travels alone.
    const resultList = isPrivate(userVO) ? toBookingPassengers([parInfo!]) : await queryLeaders(quiet)
    return { resultList, totalPage: 1 }
  }
  const page = await queryPar(
    { parId_Eq: parInfo?.parId, userId_Eq: userId, currentPage, numPerPage: 20, queryString: text },
    quiet,
  )
  return { resultList: toBookingPassengers(page.resultList), totalPage: page.totalPage }
}

/** A page of the travellers without an account. */
export function queryTemporaryTravellers(
  currentPage: number,
  text?: string,
  quiet?: boolean,
  numPerPage = 20,
): Promise<Paged<BookingPassenger>> {
  const { corpCode, userId, agentId } = useLoginStore().userVO
  return queryTempPsg(
    {
      corpCodeEq: corpCode,
      corpCodeMsIg: corpCode,
      accountEq: userId,
      agentIdEq: agentId,
      currentPage,
      numPerPage,
      textMsIg: text,
    },
    quiet,
  )
}

/** The banks whose official cards the company takes; a government agency notes the bank with a traveller. */
export const queryCardBinList = listCall<string | undefined, string>('queryCardBinList')
