/** The people who can sign in. All begin with the same password. */
export const password = 'velmora'

export interface User {
  userId: number
  userName: string
  parId: number
  /** What the stand-in shell says about the user. */
  about: string
  /** "1" books for himself, "0" for others. */
  userType: '0' | '1'
  functionIds: number[]
  apver: boolean
  /** Chooses flights before travellers. */
  flightsFirst?: true
  /** May uncover the masked certificate and phone numbers of an order. */
  seesNumbers?: true
  /** Sees the credit that the company has left. */
  seesCredit?: true
  /** Begins without a login mobile. */
  hasNoMobile?: true
  privacyStatus: string
}

const everything = [700, 802, 901, 902, 905, 906, 2]

/** Their state may change while the server runs, so every world gets its own. */
export const createUsers = (): User[] => [
  {
    userId: 501,
    userName: 'zhangwei',
    parId: 10001,
    about: '张伟, traveller',
    userType: '1',
    functionIds: everything,
    apver: false,
    privacyStatus: '1',
  },
  {
    userId: 502,
    userName: 'liuyang',
    parId: 10002,
    about: '刘洋, books for others',
    userType: '0',
    functionIds: everything,
    apver: false,
    seesNumbers: true,
    privacyStatus: '1',
  },
  {
    userId: 503,
    userName: 'chenjing',
    parId: 10003,
    about: '陈静, approver',
    userType: '1',
    functionIds: everything,
    apver: true,
    seesCredit: true,
    privacyStatus: '1',
  },
  {
    userId: 504,
    userName: 'wanghao',
    parId: 10004,
    about: '王浩, hotels only',
    userType: '1',
    functionIds: [700, 901, 902],
    apver: false,
    privacyStatus: '0',
  },
  {
    userId: 505,
    userName: 'zhaomin',
    parId: 10005,
    about: '赵敏, chooses flights before travellers',
    userType: '0',
    functionIds: everything,
    apver: false,
    flightsFirst: true,
    hasNoMobile: true,
    privacyStatus: '1',
  },
  {
    userId: 526,
    userName: 'suntao',
    parId: 10006,
    about: '孙涛, approver of the second level',
    userType: '1',
    functionIds: everything,
    apver: true,
    privacyStatus: '1',
  },
]
