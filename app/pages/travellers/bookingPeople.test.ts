/*
 * Drives the booking pages for travellers and contacts through their fields and buttons, then
 * reads the store, the dialogs and the route. The cases on modifying a traveller share one sample
 * person, open the form with edit and press the button with save, which returns the record at
 * place 1. The later cases change a contact, correct one and bring back removed travellers. Each
 * case calls startApp before it fills a store or opens a page.
 */
import { expect, it } from 'vitest'
import { useFlightStore, usePsgStore, useTrainStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import { Field } from '@/lib'
import {
  answerDialogs,
  dialogs,
  fill,
  goForward,
  openPage,
  route,
  settle,
  startApp,
  tap,
  text,
  texts,
  valueOf,
} from '@host/testing'

const idCard = { certId: 1, type: '1', certName: '身份证', certNO: '110105199003070211', defaultCert: true }
/**
 * There is no birthDate here, so the form falls back on the traveller's birthday. certRemark is in
 * no product's certFields and therefore has to be gone after a save.
 */
const passport = {
  certId: 2,
  type: '2',
  certName: '护照',
  certNO: 'E10203040',
  expiryDate: '2031-05-20',
  nation: 'CN',
  supplier: 'CN',
  certRemark: '旧',
}
const traveller: BookingPassenger = {
  parId: 7,
  parChnName: '张伟',
  hostName: '张伟',
  engsName_edit: 'ZHANG',
  enggName_edit: 'WEI',
  birthday: '1990-03-07',
  mobile: '13800010001',
  email: 'zw@mail.com',
  certCardVOAPPs: [idCard, passport],
}

/** Opens the traveller's form between two others of the booking. */
async function edit(fromType: string, given = traveller) {
  // position 1 in the query names the one being edited. The last entry has the same number 7, but
  // as seqId, so a match on the bare number could hit the wrong person.
  usePsgStore().selectPsg = [{ parId: 1 }, given, { seqId: 7 }]
  const query = new URLSearchParams({ fromType, psgInfo: JSON.stringify({ position: 1 }) })
  answerDialogs()
  return openPage(`/common/book/modifyPsg?${query}`)
}

const titles = () => texts('.velmora-field-title')

async function save() {
  await tap('保 存')
  return usePsgStore().selectPsg[1]
}

it('replaces a flight traveller at the same place, with what the ID number says', async () => {
  startApp({ user: 'liuyang' })
  await edit('FLIGHT')
  expect(titles()).toEqual(['姓名', '乘机人姓名', '证件类型', '证件号码', '手机(+86)', '电子邮箱'])
  await fill('证件号码', '110105199111210021')
  await fill('手机(+86)', '1')
  await save()
  // A refused save leaves the form open with its values, so the next step only has to mend the
  // mobile.
  expect(dialogs()).toEqual(['手机号格式错误'])

  await fill('手机(+86)', '13900000000')
  // Gender and birth date were not typed in: 19911121 is the date within the number, and its 17th
  // digit, an even 2, stands for a woman.
  expect(await save()).toMatchObject({
    parId: 7,
    gender: 'F',
    mobile: '13900000000',
    parEngName: 'ZHANG WEI',
    certCardVOAPPs: [
      { certId: 1, certNO: '110105199111210021', birthDate: '1991-11-21', defaultCert: true },
      { certId: 2, defaultCert: false },
    ],
  })
})

it('takes over the stored certificate of another type, and needs its issue date for a low-cost carrier', async () => {
  startApp({ user: 'liuyang' })
  // A fare from this source is what brings up the issue date for the passport.
  const fare = { source: 'LCC_NDC', flightVOForAppList: [] }
  useFlightStore().flightParams = { selSolutionGroupVOList: [{ solutionVOForAppList: [fare] }] }
  const page = await edit('FLIGHT', { ...traveller, gender: 'M' })
  async function chooseType(certType: string) {
    // The picker's event is raised directly, in place of a choice made by tapping.
    page.getComponent({ name: 'CertTypePicker' }).vm.$emit('handlerConfirm', { certType })
    await settle()
  }
  await chooseType('2')
  expect(titles()).toContain('证件签发日期')
  await save()
  expect(dialogs()).toEqual(['证件签发日期不能为空'])
  const issueDate = page.findAllComponents(Field).find((field) => field.props('title') === '证件签发日期')!
  issueDate.vm.$emit('update:modelValue', '2021-05-21')
  await chooseType('10')
  // No certificate of type 10 is stored, so the number field was emptied by the change of type.
  // The save is refused and the store keeps its 2 certificates.
  expect((await save()).certCardVOAPPs).toHaveLength(2)
  expect(dialogs().at(-1)).toBe('证件号码不能为空')
})

// Channel "2" adds gender and birth date to the train form. On channel "1" the birth date is
// hidden but still kept, because the train product lists it in certFields; a coach keeps none of
// these details.
it.each([
  ['TRAINSELFMODEL', '2', ['证件有效期', '国籍/地区', '性别', '出生日期'], { birthDate: '1990-03-07' }],
  ['TRAINBEHALFMODEL', '1', ['证件有效期', '国籍/地区'], { birthDate: '1990-03-07' }],
  ['COACH', '2', [], {}],
])('%s on channel %s keeps what it shows of a passport', async (fromType, channel, shown, kept) => {
  startApp({ user: 'liuyang' })
  useTrainStore().trainParams = { tickets: { channel } }
  const given = { ...traveller, gender: 'M', certCardVOAPPs: [{ ...passport, defaultCert: true }] }
  await edit(fromType, given)
  expect(titles()).toEqual(['姓名', '证件类型', '证件号码', ...shown, '手机(+86)', '电子邮箱'])
  const details = fromType === 'COACH' ? {} : { expiryDate: '2031-05-20', nation: 'CN' }
  // The exact comparison also proves that certId, supplier and certRemark are dropped.
  expect((await save()).certCardVOAPPs).toEqual([
    { type: '2', certName: '护照', certNO: 'E10203040', defaultCert: true, ...details, ...kept },
  ])
})

it('takes another contact, unless the choice was withdrawn', async () => {
  startApp({ user: 'liuyang' })
  const store = usePsgStore()
  store.COMMIT_SELECT_PSG([traveller, { seqId: 9, parChnName: '高远' }])
  await openPage('/common/book/changeContact')
  answerDialogs()
  await tap('刘洋')
  await tap('确 定')
  // The tap withdrew the choice, so confirming does not leave the page.
  expect(route().name).toBe('BookChangeContact')
  await tap('高远')
  await tap('确 定')
  // The filter shows that the default mark has moved and that just one contact holds it.
  expect(store.contactPsg.filter(({ defaultContact }) => defaultContact)).toMatchObject([
    { parChnName: '高远' },
  ])
})

it('corrects a contact and leaves the traveller alone', async () => {
  startApp({ user: 'liuyang' })
  const store = usePsgStore()
  store.COMMIT_SELECT_PSG([traveller])
  const query = new URLSearchParams({ contactInfo: JSON.stringify(store.contactPsg[0]) })
  await openPage(`/common/book/modifyContact?${query}`)
  await fill('手机', '')
  await tap('保 存')
  expect(dialogs()).toEqual(['手机号码不能为空'])
  await tap('确认')
  await fill('手机', '13900000000')
  await fill('邮箱', '')
  await tap('保 存')
  // The e-mail may be emptied, whereas an empty mobile was refused above.
  expect(store.contactPsg[0]).toMatchObject({ parChnName: '张伟', mobile: '13900000000', email: '' })
  // Contact and traveller are separate records, so the traveller keeps the old number.
  expect(store.selectPsg[0].mobile).toBe('13800010001')
  await goForward()
  // Opened again, the form masks the number down to its first three and last two digits.
  expect(valueOf('手机')).toBe('139******00')
})

it('brings back the ticked of the removed travellers', async () => {
  startApp({ user: 'liuyang' })
  const store = usePsgStore()
  // A removed traveller stays in selectPsg and only carries this flag.
  const removed = { isJourneyPsgDel: true }
  store.selectPsg = [
    traveller,
    { seqId: 9, parChnName: '高远', ...removed },
    { seqId: 8, parChnName: '林晓', ...removed },
  ]
  await openPage('/common/book/addPsg')
  expect(text()).not.toContain('张伟')
  await tap('高远')
  await tap('确定')
  // Order and length stay the same; only the ticked traveller loses the flag.
  expect(store.selectPsg.map(({ isJourneyPsgDel }) => Boolean(isJourneyPsgDel))).toEqual([false, false, true])
})
