/*
 * Makes the people that a world starts with: staff, temporary passengers and delivery addresses.
 * Each row of `staff` is expanded by createPerson, which works out numbers, contact data and
 * documents from the row's position. That position is therefore a person's identity, and new rows
 * belong at the end.
 */
import { apvRules, company, departments, policies } from './company'

type Sex = 'M' | 'F'

/** Chinese and English name, sex, birthday, department, and which documents the company knows: i(dentity card), p(assport), h(ome return permit). */
const staff: [name: string, english: string, sex: Sex, birthday: string, depId: number, documents: string][] =
  [
    ['张伟', 'ZHANG/WEI', 'M', '1990-03-07', 2, 'ip'],
    ['刘洋', 'LIU/YANG', 'F', '1993-11-21', 2, 'i'],
    ['陈静', 'CHEN/JING', 'F', '1982-06-15', 2, 'ip'],
    ['王浩', 'WANG/HAO', 'M', '1996-01-30', 3, 'i'],
    ['赵敏', 'ZHAO/MIN', 'F', '1985-09-09', 3, 'ip'],
    ['孙涛', 'SUN/TAO', 'M', '1978-12-02', 1, 'ip'],
    ['Anna Keller', 'KELLER/ANNA', 'F', '1988-04-18', 3, 'p'],
    ['欧阳若兰', 'OUYANG/RUO LAN', 'F', '1991-07-26', 2, 'iph'],
    ['李劼', 'LI/JIE', 'M', '1994-02-14', 5, 'i'],
    ['周杰', 'ZHOU/JIE', 'M', '1987-10-05', 5, 'i'],
    ['吴倩', 'WU/QIAN', 'F', '1995-08-12', 5, ''],
    ['郑凯', 'ZHENG/KAI', 'M', '1989-05-23', 6, 'i'],
    ['Marco Rossi', 'ROSSI/MARCO', 'M', '1980-01-11', 6, 'p'],
    ['冯雪', 'FENG/XUE', 'F', '1992-12-19', 6, 'ip'],
    ['蒋文', 'JIANG/WEN', 'M', '1984-03-28', 7, 'i'],
    ['沈悦', 'SHEN/YUE', 'F', '1997-06-03', 7, ''],
    ['韩磊', 'HAN/LEI', 'M', '1986-11-17', 7, 'i'],
    ['杨柳', 'YANG/LIU', 'F', '1990-09-30', 3, 'i'],
    ['朱红', 'ZHU/HONG', 'F', '1979-04-06', 4, 'ip'],
    ['秦朗', 'QIN/LANG', 'M', '1998-02-25', 4, 'i'],
    ['尤佳', 'YOU/JIA', 'F', '1993-05-14', 4, 'i'],
    ['许诺', 'XU/NUO', 'M', '1991-01-08', 2, 'i'],
    ['何洁', 'HE/JIE', 'F', '1988-08-27', 2, 'ih'],
    ['吕方', 'LYU/FANG', 'M', '1983-10-31', 2, 'i'],
    ['阿依古丽·买买提', 'AYGUL/MAMAT', 'F', '1995-03-16', 3, 'i'],
    ['施然', 'SHI/RAN', 'M', '1999-07-01', 3, 'i'],
    ['孙涛', 'SUN/TAO', 'M', '1981-05-19', 4, 'i'],
  ]

/** A resident identity card number with a true check character. */
function residentId(birthday: string, sex: Sex, serial: number) {
  // The serial is odd for men and even for women: 10 gives 021 for a man and 020 for a woman. It
  // must stay below 500 to fit three digits. Staff use 10 and up, temporary passengers 80 to 82.
  const serialText = String(serial * 2 + (sex === 'M' ? 1 : 0)).padStart(3, '0')
  const digits = `110105${birthday.replaceAll('-', '')}${serialText}`
  // Each digit is weighted by a power of two modulo 11, from 2 ** 17 on the left down to 2 ** 1.
  // For the first person in `staff` the sum is 178.
  const sum = [...digits].reduce((total, digit, i) => total + Number(digit) * (2 ** (17 - i) % 11), 0)
  // The remainder picks the check character: 178 % 11 is 2, which gives X.
  return digits + '10X98765432'[sum % 11]
}

/**
 * Midnight in China, so the result doesn't depend on the time zone of the machine.
 */
const milliseconds = (date: string) => Date.parse(`${date}T00:00+08:00`)

function documentsOf(index: number) {
  const [, , sex, birthday, , documents] = staff[index]
  // Someone without an identity card counts as foreign, which changes the passport's first letter
  // and nation. It has no effect on those with no documents at all.
  const foreign = !documents.includes('i')
  // All three are built for everyone; the letters in the row then pick the ones that the person
  // has.
  const known = {
    i: { type: '1', certName: '身份证', certNO: residentId(birthday, sex, index + 10) },
    p: {
      type: '2',
      certName: '护照',
      certNO: `${foreign ? 'C' : 'E'}${10_203_040 + index * 7}`,
      expiryDate: milliseconds('2031-05-20'),
      nation: foreign ? 'DE' : 'CN',
      supplier: foreign ? 'DE' : 'CN',
    },
    h: {
      type: '3',
      certName: '港澳通行证',
      certNO: `C${20_304_050 + index * 3}`,
      expiryDate: milliseconds('2029-09-01'),
      nation: 'CN',
      supplier: 'CN',
    },
  }
  // Keeps the order of the letters, so 'ip' puts the identity card first, where ticketHolder takes
  // it. Each person has ten numbers: 'iph' at index 7 gives 60070, 60071 and 60072. No letters
  // give an empty list.
  return [...documents].map((kind, i) => ({
    certId: 60_000 + index * 10 + i,
    birthDate: milliseconds(birthday),
    ...known[kind as keyof typeof known],
  }))
}

/**
 * A row inserted in the middle would shift the `parId`, telephone and document numbers of
 * everybody after it, and the manager indexes too.
 */
function createPerson(index: number) {
  const [name, english, gender, birthday, departmentId] = staff[index]
  // Every department number in `staff` must exist in `departments`, or reading its name fails.
  const department = departments.find(({ depId }) => depId === departmentId)!
  const [engsName, enggName] = english.split('/')
  // By position: the third, fifth and sixth rows get user level '2' and the second policy.
  const manager = index === 2 || index === 4 || index === 5
  // A name in Latin letters takes the English form as `hostName`. The email comes from the English
  // name alone, so the two people called SUN/TAO share one; tell people apart by `parId`. Rules
  // and policies are the same objects for everybody, so changing one through a person changes it
  // for all who have it.
  return {
    parId: 10_001 + index,
    parChnName: name,
    parEngName: english,
    hostName: /^[A-Za-z ]+$/.test(name) ? english : name,
    inHostName: english,
    engsName,
    enggName,
    gender,
    birthday: milliseconds(birthday),
    mobile: `138000${String(10_001 + index).padStart(5, '0')}`,
    email: `${english.toLowerCase().replace(/[^a-z]/g, '')}@beichen.example`,
    nation: 'CN',
    defaultCity: '北京',
    employeeNo: `B${1001 + index}`,
    userLevel: manager ? '2' : '1',
    ...company,
    departmentId,
    departmentName: department.depName,
    costCenter: department.costCenterName,
    costCenterType: '1',
    apvrule: apvRules[0],
    inApvrule: apvRules[0],
    travelProxy: policies[manager ? 1 : 0],
    inTravelProxy: policies[2],
    certCardVOAPPs: documentsOf(index),
    airMemCardVOAPPs: [] as Record<string, unknown>[],
    emergencyContactionName: '',
    emergencyContactionMobile: '',
    emergencyContactionEmail: '',
    contactName: name,
    contactMobile: `138000${String(10_001 + index).padStart(5, '0')}`,
    contactEmail: '',
    remarkDisplay: '1',
  }
}

/**
 * Follows from what createPerson returns, so a field added there is at once required wherever a
 * Person is built, as in personsOf.
 */
export type Person = ReturnType<typeof createPerson>

/**
 * Builds new person objects on each call, so changing a person's own fields doesn't reach the
 * people of another call.
 */
export const createPeople = () => staff.map((_, index) => createPerson(index))

/** Travellers without an account, as the company keeps them; the last has no certificate yet. */
export function createTempPassengers() {
  const idCard = (birthday: string, sex: Sex, serial: number) => ({
    certType: '1',
    certNo: residentId(birthday, sex, serial),
  })
  const passport = {
    certType: '2',
    certNo: 'G7654321',
    expiryDate: milliseconds('2030-01-01'),
    birthDate: milliseconds('1969-07-20'),
    nation: 'GB',
    supplier: 'GB',
  }
  // The birthday stands twice in a row with a certificate, once for the passenger and once inside
  // the document; change both together.
  const travellers: [name: string, sex: Sex, birthday: string, certificate?: object, mail?: string][] = [
    ['高远', 'M', '1975-02-03', idCard('1975-02-03', 'M', 80)],
    ['林晓', 'F', '2001-10-12', idCard('2001-10-12', 'F', 81), 'linxiao@mail.example'],
    ['Smith/John', 'M', '1969-07-20', passport],
    [
      '阿卜杜热合曼·阿卜力克木',
      'M',
      '1984-11-30',
      idCard('1984-11-30', 'M', 82),
      'abdurahman.ablikim@tianshan-logistics.example',
    ],
    ['宋瑶', 'F', '1998-04-09'],
  ]
  // Without a certificate the list is empty rather than holding an empty entry. Passenger numbers
  // run from 9001 and certificate numbers from 9101, both by position.
  return travellers.map(([name, sex, birthday, certificate, mail = ''], index) => ({
    seqId: 9001 + index,
    name,
    sex,
    birthday: milliseconds(birthday),
    mobilePhone: `1390000${9001 + index}`,
    mail,
    tempPsgCertPOs: certificate ? [{ certSeqId: 9101 + index, ...certificate }] : [],
  }))
}

/**
 * Both belong to user 501, and only the first is the default. Name and telephone repeat what
 * createPerson gives the first row of `staff`, so they must be changed along with it.
 */
export const createAddresses = () => [
  {
    addressId: 7001,
    userId: 501,
    contactName: '张伟',
    contactTel: '13800010001',
    provinceName: '北京市',
    cityName: '北京市',
    areaName: '朝阳区',
    detailAddress: '望京东路8号院2号楼',
    defaultFlag: '1',
  },
  {
    addressId: 7002,
    userId: 501,
    contactName: '张伟',
    contactTel: '13800010001',
    provinceName: '上海市',
    cityName: '上海市',
    areaName: '浦东新区',
    detailAddress: '世纪大道100号15层',
    defaultFlag: '0',
  },
]
