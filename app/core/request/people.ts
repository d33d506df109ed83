import type { ServerCert, TempCert } from '@/core/records/certificate'
import {
  tempPassengersToRecords,
  toBookingPassengers,
  type BookingPassenger,
  type SelectedPerson,
  type TempPassenger,
} from '@/core/records/passenger'
import {
  normalizeParInfo,
  type Approver,
  type ApvRule,
  type CostCenter,
  type Id,
  type ServerPerson,
  type TravelPolicy,
} from '@/core/records/person'
import type { PageQuery, Paged } from '@/core/records/paged'
import { useLoginStore } from '@/core/stores/login'
import type { OperationName } from './operations'
import { serverCall } from './serverCall'
import { serviceApi } from './serviceApi'

// Persons, their certificates and cards, cost centres, travel policies and approval rules. Where a request is a code,
// an id or a list, it travels as it is.

const listOf = <Row>(answer?: Row[] | null): Row[] => (Array.isArray(answer) ? answer : [])
const rowsOf = <Row>(answer?: Paged<Row> | null) => listOf(answer?.resultList)

// Cost centres take the company code.

export const queryCostCenters = serverCall<string | undefined, CostCenter[], CostCenter[]>(
  'queryCostCenters',
  { shape: listOf },
)
export const queryItemCostCenters = serverCall<string | undefined, CostCenter[], CostCenter[]>(
  'queryItemCostCenters',
  { shape: listOf },
)

interface CompanyFilter extends PageQuery {
  departmentIdEq?: Id
  itemIdEq?: Id
  travelPolicyIdEq?: Id
}

/** Asks for everything in the user's company, unless the filter says otherwise. */
function companyQuery<Answer, Row>(operation: OperationName, shape: (answer: Answer) => Row[]) {
  const query = serverCall<object, Answer, Row[]>(operation, { shape })
  return (filter: CompanyFilter) => {
    const { corpCode, agentId, corpId } = useLoginStore().userVO
    const company = { corpCodeEq: corpCode, agentIdEq: agentId, corpIdEq: corpId }
    return query({ numPerPage: 100, currentPage: -1, ...company, ...filter })
  }
}

export const queryTravelPolicy = companyQuery('queryTravelPolicy', rowsOf<TravelPolicy>)
export const queryItemTravelPolicy = companyQuery('queryItemTravelPolicy', listOf<TravelPolicy>)
export const queryApvRule = companyQuery('queryApvRule', rowsOf<ApvRule>)
export const queryItemApvRule = companyQuery('queryItemApvRule', listOf<ApvRule>)

export const queryTravelPolicyById = serverCall<Id, TravelPolicy | null>('queryTravelPolicyById')

/** `apverTypeEq`: "2" refunds, "3" changes, "4" travel orders. */
export const queryApvRuleRefund = serverCall<
  { apvRuleIdEq?: Id; apverTypeEq: string; caseCadeApver: true; international?: string },
  ApvRule[]
>('queryApvRuleRefund')
export const queryApvRuleById = serverCall<Id, ApvRule>('queryApvRuleById')
export const queryApvRuleWithApverById = serverCall<Id, ApvRule>('queryApvRuleWithApverById')
export const queryApverList = serverCall<
  PageQuery & { apvRuleIdEq?: Id; apverLevel?: number; apverTypeEq?: number },
  Paged<Approver>
>('queryApverList')

/** The company's reasons for a journey. */
export const queryTravelTarget = serverCall<Id, { chineseDesc?: string }[]>('queryTravelTarget', {
  quiet: true,
})

/** Whom the company's users may call or write to. */
export interface CustomerService {
  customerTel?: string
  customerQq?: string
  /** E-mail addresses, separated by ";". */
  dailyTcEmail?: string
  dutyTcEmail?: string
}
export const queryServiceCode = serverCall<{ agentIdEq?: Id; corpCodeEq?: string }, CustomerService[]>(
  'queryServiceCode',
)

/** The credit that the company has left; takes the company code. */
export const queryCorpRisk = serverCall<string | undefined, { availAmount?: number | string } | null>(
  'queryCorpRisk',
)

// Temporary travellers.

interface TempPsgQuery extends PageQuery {
  corpCodeEq?: string
  corpCodeMsIg?: string
  accountEq?: Id
  agentIdEq?: Id
  /** A part of the name. */
  textMsIg?: string
}
type TempPsgRow = ReturnType<typeof tempPassengersToRecords>[number]

export const queryTempPsg = serverCall<TempPsgQuery, Paged<TempPassenger> | null, Paged<TempPsgRow>>(
  'queryTempPsg',
  { quiet: true, shape: (page) => ({ ...page, resultList: tempPassengersToRecords(rowsOf(page)) }) },
)

interface TempPsgForm extends Pick<TempPassenger, 'seqId' | 'name' | 'sex' | 'mail' | 'mobilePhone'> {
  account?: Id
  corpCode?: string
  tempPsgCertPOs: TempCert[]
  businessCardBank?: string
  version4App?: '1'
}
export const saveTempPsg = serverCall<TempPsgForm>('saveTempPsg')
export const updateTempPsg = serverCall<TempPsgForm>('updateTempPsg')
/** Takes the `seqId`s, separated by commas. */
export const delTempPsg = serverCall<string>('delTempPsg')

// Persons.

interface ParQuery extends PageQuery {
  parId_Eq?: Id
  userId_Eq?: Id
  queryString?: string
}
export const queryPar = serverCall<ParQuery, Paged<ServerPerson>>('queryPar', { quiet: true })

export const queryParByEmpNos = serverCall<{ employeeListIn: string[]; corpCodeEq?: string }, ServerPerson[]>(
  'queryParByEmpNos',
)

export const queryParForAppByParIds = serverCall<
  { parIds: Id[]; openStatus?: true },
  SelectedPerson[] | null,
  BookingPassenger[]
>('queryParForAppByParIds', { shape: (persons) => toBookingPassengers(listOf(persons)) })

interface Preselectable extends ServerPerson {
  parName?: string
  defaultCheckedFlag?: unknown
}
const queryLeaders = serverCall<PageQuery, { parVOPagedResult?: Paged<Preselectable> } | null>(
  'queryPars4tarnvik',
  { quiet: true },
)
/** The persons for whom a secretary usually books. */
export async function queryPars4tarnvik(hideLoading?: boolean): Promise<Paged<ServerPerson>> {
  const page = (await queryLeaders({ currentPage: 1 }, hideLoading))?.parVOPagedResult
  const persons = rowsOf(page).filter((person) => person.defaultCheckedFlag)
  return {
    ...page,
    resultList: persons.map((person) => ({
      ...person,
      parChnName: person.parChnName || person.parName,
      hostName: person.hostName || person.parName,
      corpName: person.corpName || person.corpCode,
    })),
  }
}

/** Loads the user's own person record anew, and keeps it for the session. */
export async function queryParInfo() {
  const parInfo = normalizeParInfo(await serviceApi.queryParInfo<ServerPerson>({}))
  useLoginStore().userVO.parInfo = parInfo
  return parInfo
}

/** Those of the persons who are employees of the company. */
export const checkRealPar = serverCall<
  { parName?: string; idCardNo?: string; corpCode?: string }[],
  { parName?: string }[]
>('checkRealPar')

export const queryParPrefVOByParId = serverCall<Id, { autoTopend?: string } | null>('queryParPrefVOByParId', {
  quiet: true,
})

export const updatePar = serverCall<Pick<ServerPerson, 'parId' | 'email' | 'mobile'>>('updatePar')

interface CertForm extends Omit<ServerCert, 'certNO' | 'type'> {
  parId?: Id
  certNo?: string
  certType?: string | number
}
export const saveCert = serverCall<CertForm>('saveCert')
export const updateCert = serverCall<CertForm>('updateCert')

/** Frequent-flyer cards. */
interface MemCardForm {
  parId?: Id
  memId?: Id
  supplierCode: string
  memNo: string
  subType: '1'
}
export const saveMemCard = serverCall<MemCardForm>('saveMemCard')
export const updateMemCard = serverCall<MemCardForm>('updateMemCard')

/** Resolves with the path of the stored picture. */
export const uploadAvatar = serverCall<{ fileName: string; fileContent: string }, string>('uploadAvatar')

/** Resolves with the id of the certificate if it is a new one. */
export const updateParForH5 = serverCall<
  Pick<ServerPerson, 'parId' | 'employeeNo' | 'email' | 'mobile'> & { parCertVOs?: CertForm[] },
  Id[]
>('updateParForH5')
