import { stopAtFault, tempPassengersToRecords, toBookingPassengers, usePsgStore } from '@/core'
import { isChineseName } from '@/data'
import { validateContact } from '@/services/rules/travellers/passengers'

export interface NewGuest {
  name: string
  mobilePhone: string
  mail: string
}

/** Adds a temporary guest to the travellers, with the cost centre, rule and policy of the first person among them. */
export async function addGuest(guest: NewGuest) {
  const travellers = usePsgStore()
  await stopAtFault([
    [!guest.name, '姓名不能为空'],
    [!isChineseName(guest.name), '姓名格式错误'],
  ])
  await validateContact({ mobile: guest.mobilePhone, email: guest.mail })
  const isKnown = travellers.selectPsg.some(({ parChnName }) => parChnName === guest.name)
  await stopAtFault([[isKnown, '已存在相同姓名的旅客，请修改姓名']])

  const persons = travellers.selectPsg.filter(({ parId }) => parId)
  const records = tempPassengersToRecords([{ ...guest, seqId: Date.now(), tempPsgCertPOs: [] }])
  // The others keep their records: a second conversion would undo what has been corrected in them.
  const newcomer = toBookingPassengers([...persons, ...records]).at(-1)!
  travellers.COMMIT_SELECT_PSG([...travellers.selectPsg, newcomer])
}
