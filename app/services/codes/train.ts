import { codeText } from './codeText'

const seatTypes = codeText(
  {
    0: '商务座',
    1: '特等座',
    2: '一等座',
    3: '二等座',
    4: '高级软卧',
    5: '软卧',
    6: '硬卧',
    7: '软座',
    8: '硬座',
    9: '无座',
    10: '其他',
    11: '一等卧',
    12: '二等卧',
    20: '动卧',
    26: '优选一等座',
  },
  '其他',
)

/** The code is read as a number. */
export const trainSeatTypeName = (code?: string | number) => seatTypes(Number.parseInt(`${code}`, 10))

export const trainTypeName = codeText(
  { '0': '高铁', '1': '动车', '2': '城铁', '3': '直达', '4': '特快', '5': '快速', '6': '其他' },
  '',
)

const trainTypeLabel = codeText(
  {
    '0': 'G-高铁',
    '1': 'D-动车',
    '2': 'C-城铁',
    '3': 'Z-直达',
    '4': 'T-特快',
    '5': 'K-快速',
    '6': '其它',
  },
  undefined,
)

/** The choice of a train type in a filter. */
export function trainTypeOption(value: string) {
  const label = trainTypeLabel(value)
  return label && { label, value }
}

/** Trains from or to this station have refund and change rules of their own. */
export const isHongKongWestKowloon = (train: { fromStation?: string; arriveStation?: string }) =>
  [train.fromStation, train.arriveStation].includes('香港西九龙')

/** The catalogue key of a certificate's name on a ticket that is refunded or changed. */
export const certNameKey = codeText(
  {
    1: 'idCard',
    2: 'passport',
    3: 'gangAoPassport',
    4: 'tiwanPassport',
    8: 'taiwanPassport',
    10: 'gangAoHomeReturnPassport',
    11: 'foreignerPermanentResident',
    12: 'residencePermit',
  },
  'trainTypeOther',
)
