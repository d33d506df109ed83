import type { ServerCert, TempCert } from '@/core/records/certificate'
import {
  tempPassengersToRecords,
  toBookingPassengers,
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
import type { Page, PageQuery, Paged } from '@/core/records/paged'
import { useLoginStore } from '@/core/stores/login'
import type { OperationName } from './operations'
import { listCall, maybeCall, pageCall, required, requiredCall, voidCall } from './serverCall'
import { serviceApi } from './serviceApi'

// Persons, their certificates and cards, cost centres, travel policies and approval rules. Where a request is a code,
// an id or a list, it travels as it is.

// Cost centres take the company code.

export const queryCostCenters = listCall<string | undefined, CostCenter>('queryCostCenters')
export const queryItemCostCenters = listCall<string | undefined, CostCenter>('queryItemCostCenters')

interface CompanyFilter extends PageQuery {
  departmentIdEq?: Id
  itemIdEq?: Id
  travelPolicyIdEq?: Id
}

/** Asks for everything in the user's company, unless the filter says otherwise. */
function inCompany(filter: CompanyFilter) {
  const { corpCode, agentId, corpId } = useLoginStore().userVO
  const company = { corpCodeEq: corpCode, agentIdEq: agentId, corpIdEq: corpId }
  return { numPerPage: 100, currentPage: -1, ...company, ...filter }
}

/** Those of departments come as a page. */
function departmentQuery<Row>(operation: OperationName) {
  const query = pageCall<CompanyFilter, Row>(operation, { keepNulls: true })
  return async (filter: CompanyFilter) => (await query(inCompany(filter))).resultList
}

function projectQuery<Row>(operation: OperationName) {
  const query = listCall<CompanyFilter, Row>(operation, { keepNulls: true })
  return (filter: CompanyFilter) => query(inCompany(filter))
}

export const queryTravelPolicy = departmentQuery<TravelPolicy>('queryTravelPolicy')
export const queryItemTravelPolicy = projectQuery<TravelPolicy>('queryItemTravelPolicy')
export const queryApvRule = departmentQuery<ApvRule>('queryApvRule')
export const queryItemApvRule = projectQuery<ApvRule>('queryItemApvRule')

export const queryTravelPolicyById = maybeCall<Id, TravelPolicy>('queryTravelPolicyById', { keepNulls: true })

/** `apverTypeEq`: "2" refunds, "3" changes, "4" travel orders. */
export const queryApvRuleRefund = listCall<
  { apvRuleIdEq?: Id; apverTypeEq: string; caseCadeApver: true; international?: string },
  ApvRule
>('queryApvRuleRefund')
export const queryApvRuleById = maybeCall<Id, ApvRule>('queryApvRuleById', { keepNulls: true })
export const queryApvRuleWithApverById = maybeCall<Id, ApvRule>('queryApvRuleWithApverById', {
  keepNulls: true,
})
export const queryApverList = pageCall<
  PageQuery & { apvRuleIdEq?: Id; apverLevel?: number; apverTypeEq?: number },
  Approver
>('queryApverList')

/** The company's reasons for a journey. */
export const queryTravelTarget = listCall<Id, { chineseDesc?: string }>('queryTravelTarget', { quiet: true })

/** Whom the company's users may call or write to. */
export interface CustomerService {
  customerTel?: string
  customerQq?: string
  /** E-mail addresses, separated by ";". */
  dailyTcEmail?: string
  dutyTcEmail?: string
}
export const queryServiceCode = listCall<{ agentIdEq?: Id; corpCodeEq?: string }, CustomerService>(
  'queryServiceCode',
)

/** The credit that the company has left; takes the company code. */
export const queryCorpRisk = maybeCall<string | undefined, { availAmount?: number | string }>('queryCorpRisk')

// Temporary travellers.

interface TempPsgQuery extends PageQuery {
  corpCodeEq?: string
  corpCodeMsIg?: string
  accountEq?: Id
  agentIdEq?: Id
  /** A part of the name. */
  textMsIg?: string
}
const queryTempPassengers = pageCall<TempPsgQuery, TempPassenger>('queryTempPsg', {
  quiet: true,
  keepNulls: true,
})

export async function queryTempPsg(query: TempPsgQuery, hideLoading?: boolean) {
  const page = await queryTempPassengers(query, hideLoading)
  return { ...page, resultList: tempPassengersToRecords(page.resultList) }
}

interface TempPsgForm extends Pick<TempPassenger, 'seqId' | 'name' | 'sex' | 'mail' | 'mobilePhone'> {
  account?: Id
  corpCode?: string
  tempPsgCertPOs: TempCert[]
  businessCardBank?: string
  version4App?: '1'
}
export const saveTempPsg = voidCall<TempPsgForm>('saveTempPsg')
export const updateTempPsg = voidCall<TempPsgForm>('updateTempPsg')
/** Takes the `seqId`s, separated by commas. */
export const delTempPsg = voidCall<string>('delTempPsg')

// Persons.

interface ParQuery extends PageQuery {
  parId_Eq?: Id
  userId_Eq?: Id
  queryString?: string
}
export const queryPar = pageCall<ParQuery, ServerPerson>('queryPar', { quiet: true, keepNulls: true })

export const queryParByEmpNos = listCall<{ employeeListIn: string[]; corpCodeEq?: string }, ServerPerson>(
  'queryParByEmpNos',
  { keepNulls: true },
)

interface PersonIds {
  parIds: Id[]
  openStatus?: true
}
const queryPersons = listCall<PersonIds, SelectedPerson>('queryParForAppByParIds', { keepNulls: true })

export const queryParForAppByParIds = async (ids: PersonIds) => toBookingPassengers(await queryPersons(ids))

interface Preselectable extends ServerPerson {
  parName?: string
  defaultCheckedFlag?: unknown
}
const queryLeaders = maybeCall<PageQuery, { parVOPagedResult?: Paged<Preselectable> }>('queryPars4tarnvik', {
  quiet: true,
  keepNulls: true,
})
/** The persons for whom a secretary usually books. */
export async function queryPars4tarnvik(hideLoading?: boolean): Promise<Page<ServerPerson>> {
  const page = (await queryLeaders({ currentPage: 1 }, hideLoading))?.parVOPagedResult
  const persons = (page?.resultList ?? []).filter((person) => person.defaultCheckedFlag)
  return {
    totalPage: page?.totalPage ?? 0,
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
  const parInfo = normalizeParInfo(await required(await serviceApi.queryParInfo<ServerPerson | null>({})))
  useLoginStore().userVO.parInfo = parInfo
  return parInfo
}

/** Those of the persons who are employees of the company. */
export const checkRealPar = listCall<
  { parName?: string; idCardNo?: string; corpCode?: string }[],
  { parName?: string }
>('checkRealPar')

export const queryParPrefVOByParId = maybeCall<Id, { autoTopend?: string }>('queryParPrefVOByParId', {
  quiet: true,
})

export const updatePar = voidCall<Pick<ServerPerson, 'parId' | 'email' | 'mobile'>>('updatePar')

export interface CertForm extends Omit<ServerCert, 'certNO' | 'type'> {
  parId?: Id
  certNo?: string
  certType?: string | number
}
export const saveCert = voidCall<CertForm>('saveCert')
export const updateCert = voidCall<CertForm>('updateCert')

/** Frequent-flyer cards. */
interface MemCardForm {
  parId?: Id
  memId?: Id
  supplierCode: string
  memNo: string
  subType: '1'
}
export const saveMemCard = voidCall<MemCardForm>('saveMemCard')
export const updateMemCard = voidCall<MemCardForm>('updateMemCard')

/** Resolves with the path of the stored picture. */
export const uploadAvatar = requiredCall<{ fileName: string; fileContent: string }, string>('uploadAvatar', {
  whenMissing: '上传失败!',
})

/** Resolves with the id of the certificate if it is a new one. */
export const updateParForH5 = listCall<
  Pick<ServerPerson, 'parId' | 'employeeNo' | 'email' | 'mobile'> & { parCertVOs?: CertForm[] },
  Id
>('updateParForH5')
