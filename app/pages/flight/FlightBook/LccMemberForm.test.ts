/*
 * Checks what the form shows when it opens, taken from the user's record and from earlier input,
 * and that typing reaches the store.
 */
import { expect, it } from 'vitest'
import { useFlightStore } from '@/core'
import type { LccMember } from '@/core/records/flight'
import { openWidget, startApp } from '@host/testing'
import LccMemberForm from './LccMemberForm.vue'

// Earlier input wins field by field: 刘 replaces 张, while 伟 still comes from the user's name. A
// mobile number that is already masked leaves its field empty.
it.each<[name: string, mobile: string, kept: LccMember | undefined, values: string[]]>([
  ['欧阳若兰', '13800010001', undefined, ['欧', '阳若兰', '138******01']],
  ['张', '138****0001', undefined, ['张', '', '']],
  ['张伟', '13800010001', { givenName: '刘', phoneNumber: '13900010002' }, ['刘', '伟', '139******02']],
])('begins with %s, %s and what was typed before', async (parChnName, mobile, kept, values) => {
  startApp({ userVO: { parInfo: { parChnName, mobile } } })
  useFlightStore().COMMIT_FLIGHT_PARAMS({ lccMemberInfo: kept })
  const [family, given, , phone] = (await openWidget(LccMemberForm)).findAll('input')
  expect([family, given, phone].map(({ element }) => element.value)).toEqual(values)
  await given.setValue('敏')
  // The second field is stored as `surName`, and a kept `givenName` fills the first.
  expect(useFlightStore().flightParams.lccMemberInfo!.surName).toBe('敏')
})
