/**
 * Holds the fixed records of one company as plain in-memory constants that other modules read. The
 * department and project tables are short rows mapped once, at load, into full objects that carry
 * the company code. Policies are built from one base object by spreading it and overriding fields,
 * and approval rules draw their approvers from a shared list. The lookup helpers build on each
 * other: a rule is found by id, its approvers are taken from it, and the highest level is worked
 * out from those. Nothing here is copied per world, so a change to any object is seen by every
 * reader.
 */
export const company = {
  corpId: 1001,
  corpCode: 'beichen',
  corpName: '北辰科技有限公司',
  agentId: 1,
}

/** Costs go to a department ("1") or to a project ("2"). Names carry the whole way from the company down. */
export const departments = [
  [1, 0, '北辰科技'],
  [2, 1, '北辰科技/研发中心'],
  [3, 1, '北辰科技/市场部'],
  [4, 1, '北辰科技/财务部'],
  [5, 2, '北辰科技/研发中心/平台组'],
  [6, 2, '北辰科技/研发中心/质量组'],
  [7, 2, '北辰科技/市场部/华东区'],
].map(([depId, depLevel, costCenterName]) => ({
  depId: depId as number,
  depLevel: depLevel as number,
  costCenterName: costCenterName as string,
  depName: String(costCenterName).split('/').at(-1)!,
  topDepId: { 5: 2, 6: 2, 7: 3 }[depId as number] ?? (depId as number),
  corpCode: company.corpCode,
}))

/**
 * The rows have the same shape as the departments, but the id becomes itemId and there is no
 * topDepId. The name shown is the last part of the path: "北辰科技/南海数据中心" gives "南海数据中心", and a row
 * without a slash gives its whole text. The casts are needed because rows that mix numbers and
 * strings are typed as a union.
 */
export const projects = [
  [81, 0, '北辰科技'],
  [82, 1, '北辰科技/南海数据中心'],
  [83, 1, '北辰科技/客户成功计划'],
].map(([itemId, depLevel, costCenterName]) => ({
  itemId: itemId as number,
  depLevel: depLevel as number,
  costCenterName: costCenterName as string,
  itemName: String(costCenterName).split('/').at(-1)!,
  corpCode: company.corpCode,
}))

/**
 * Base of every policy below, so a field added here reaches all of them unless an entry overrides
 * it after the spread. The Detail texts are written by hand and not derived from the numbers:
 * whoever changes hotelBigCity must also change hotelDetail. The hotel caps are yuan for a night.
 */
const staffPolicy = {
  travelPolicyId: 301,
  name: '员工国内差旅标准',
  international: '0',
  ticketDetail: '机票：经济舱，前后2小时最低价；',
  hotelDetail: '酒店：一线城市每晚500元，其他城市每晚350元；',
  trainSeatDetail: '火车：二等座、硬卧；',
  carDetail: '用车：经济型。',
  lowestPrice: 1,
  timePartHour: 2,
  discount: 8,
  discountDetail: 5,
  highestCabin: 'Y',
  forwardOrderTime: 48,
  corpfarePriceFirst: '0',
  hotelBigCity: 500,
  secondTierCity: 400,
  thirdTierCity: 350,
  fourthTierCity: 350,
  fifthTierCity: 300,
  hotelSmallCity: 300,
  seatTypeHighspeet: '3',
  seatTypeSleeper: '6',
  seatTypeCommon: '8',
  amapRideTypes: '1,2',
  amapLimitedAmount: 100,
}

/** The departments whose costs may use a policy or rule stand with it; projects may use every one. */
export const policies = [
  { ...staffPolicy, departmentIds: [1, 2, 3, 4] },
  {
    ...staffPolicy,
    travelPolicyId: 302,
    name: '经理国内差旅标准',
    ticketDetail: '机票：公务舱；',
    hotelDetail: '酒店：每晚900元；',
    trainSeatDetail: '火车：一等座、软卧；',
    carDetail: '用车：舒适型。',
    lowestPrice: 0,
    highestCabin: 'C',
    hotelBigCity: 900,
    hotelSmallCity: 900,
    seatTypeHighspeet: '2',
    departmentIds: [1, 2],
  },
  {
    ...staffPolicy,
    travelPolicyId: 303,
    name: '国际差旅标准',
    international: '1',
    ticketDetail: '机票：经济舱，提前7天预订。',
    hotelDetail: '',
    trainSeatDetail: '',
    carDetail: '',
    departmentIds: [1, 2, 3],
  },
]

/**
 * Both stand at level 1. The rules put these same objects in their lists, not copies, so changing
 * one here changes it in each rule that uses it.
 */
const managers = [
  { apverLevel: '1', apverParId: 10003, apverName: '陈静' },
  { apverLevel: '1', apverParId: 10005, apverName: '赵敏' },
]

/**
 * Levels are strings here and are turned into numbers by the helpers below. The one rule with
 * needApv "0" has an empty approver list; the others have at least one approver at level 1.
 */
export const apvRules = [
  {
    apvRuleId: 401,
    apvRuleName: '部门经理审批',
    international: '2',
    needApv: '1',
    chooseApverMode: '0',
    apverVOList: managers.slice(0, 1),
    departmentIds: [1, 2, 3, 4],
  },
  {
    apvRuleId: 402,
    apvRuleName: '两级审批',
    international: '2',
    needApv: '1',
    chooseApverMode: '1',
    apverVOList: [...managers, { apverLevel: '2', apverParId: 10006, apverName: '孙涛' }],
    departmentIds: [1, 2],
  },
  {
    apvRuleId: 403,
    apvRuleName: '无需审批',
    international: '0',
    needApv: '0',
    chooseApverMode: '0',
    apverVOList: [],
    departmentIds: [3],
  },
  {
    apvRuleId: 404,
    apvRuleName: '逐级选择审批人',
    international: '2',
    needApv: '1',
    chooseApverMode: '0',
    // Two people of one name; the second can sign in.
    apverVOList: [
      managers[0],
      { apverLevel: '2', apverParId: 10027, apverName: '孙涛' },
      { apverLevel: '2', apverParId: 10006, apverName: '孙涛' },
    ],
    departmentIds: [4],
  },
]

/**
 * Takes the id as text or number: "401" and 401 find the same rule. Anything that does not convert
 * to a listed id, undefined included, gives undefined.
 */
export const findApvRule = (id: unknown) => apvRules.find(({ apvRuleId }) => apvRuleId === Number(id))

/** Of one level, or of all. */
export const approversOfRule = (id: unknown, level?: number) =>
  findApvRule(id)?.apverVOList.filter(({ apverLevel }) => !level || Number(apverLevel) === level) ?? []

/**
 * The leading 0 is the answer for an unknown rule or one without approvers; Math.max of nothing
 * would be -Infinity. Rule 402 has the levels 1, 1 and 2 and gives 2.
 */
export const highestLevelOf = (id: unknown) =>
  Math.max(0, ...approversOfRule(id).map(({ apverLevel }) => Number(apverLevel)))

export const travelPurposes = ['客户拜访', '项目实施', '会议培训', '市场活动'].map((chineseDesc) => ({
  chineseDesc,
}))

/** One of each type, and one that is no longer in use. */
export const customFields = [
  { nameChn: '费用类别', type: '1', valueChn: '销售费用,研发费用,管理费用', canuse: '1', mustfill: '0' },
  { nameChn: '客户承担', type: '2', valueChn: '是,否', canuse: '1', mustfill: '0' },
  { nameChn: '同行部门', type: '3', valueChn: '研发中心,市场部,财务部', canuse: '1', mustfill: '0' },
  { nameChn: '项目编号', type: '4', canuse: '1', mustfill: '0' },
  { nameChn: '预算科目', type: '4', canuse: '0', mustfill: '1' },
]

export const bizTripSlipConfig = { relatedBizTripSlip: '1' }

/** Why a booking may break the policy: for flights, hotels, cars and trains. */
export const policyReasons = [
  ['1', '会议时间无法调整'],
  ['1', '低价航班已售完'],
  ['1', '客户指定'],
  ['2', '标准内酒店已满房'],
  ['2', '客户指定'],
  ['3', '标准内车型无车'],
  ['4', '标准内席别无票'],
].map(([reasonCategory, chineseDesc]) => ({ reasonCategory, chineseDesc, saveReasonType: '1' }))
