/*
 * Tests saveTempTraveller and the page for editing a temporary traveller. The cases cover refusals
 * before a request goes out, the rows that the page shows, the requests for adding and changing,
 * and the correction of a traveller who is chosen already. Each case starts the app first and then
 * reads the outcome from dialogs, recorded requests, page text or the store.
 */
import { expect, it } from 'vitest'
import { toBookingPassengers, useLoginStore, usePsgStore } from '@/core'
import { useCertForm } from '@/services/rules/travellers/certificateFields'
import { asked, dialogs, goTo, host, openPage, outside, passes, startApp, text, toasts } from '@host/testing'
import { saveTempTraveller, type TravellerForm } from './save'

async function save(form: TravellerForm, cert = {}) {
  await passes(saveTempTraveller(form, useCertForm(cert)))
  return dialogs().at(-1)
}

// Two rows are wrong twice and so pin the order of the checks: a missing name comes before the
// mobile "1", and a mobile of ten digits before the mail "@".
it.each<[message: string, TravellerForm, cert?: object]>([
  ['姓名不能为空', { mobilePhone: '1' }],
  ['姓名格式错误', { name: '王 浩' }],
  ['手机格式错误', { name: '王浩', mobilePhone: '1381234567', mail: '@' }],
  ['邮箱格式错误', { name: '王浩', mail: '@' }],
  ['有效期不能为空', { name: '王浩' }, { type: '2', certNO: 'E12345678' }],
])('%s', async (message, form, cert) => {
  startApp({ user: 'liuyang' })
  expect(await save(form, cert)).toBe(message)
  expect(asked('saveTempPsg')).toEqual([])
})

it.each([
  ['12', false],
  ['28', false],
  ['3', true],
  ['8', true],
])('has the rows that a certificate of type %s is checked for: %s', async (type, hasDetails) => {
  startApp({ user: 'liuyang' })
  usePsgStore().editedTempPsg = { seqId: 9, certCardVOAPPs: [{ type }] }
  await openPage('/choosePsg/modify?psgInfo={"seqId":9}')
  expect(text().includes('国籍/地区')).toBe(hasDetails)
})

it('adds a traveller of whom only the name is known, and changes one for a government agency', async () => {
  startApp({ user: 'liuyang' })
  const user = { account: 502, corpCode: 'beichen' }
  // Without a number the certificate is not validated, yet it is still sent.
  const noCertificate = { certNo: '', certType: '1' }
  await save({ name: '阿依•买提' })
  // toEqual passes over undefined properties, so the fields left blank need no mention here.
  expect(asked('saveTempPsg')).toEqual([{ ...user, name: '阿依·买提', tempPsgCertPOs: [noCertificate] }])

  // From here isGovernment holds, which adds the bank, and version4App because a seqId is given.
  useLoginStore().userVO.corpVO = { category: '政府机关' }
  await save({ seqId: 9001, name: '高远', gender: 'M', businessCardBank: '中国银行' })
  expect(asked('updateTempPsg')).toEqual([
    {
      ...user,
      seqId: 9001,
      name: '高远',
      sex: 'M',
      tempPsgCertPOs: [noCertificate],
      businessCardBank: '中国银行',
      version4App: '1',
    },
  ])
})

it('corrects a traveller who is chosen already, and the birth date with the ID number', async () => {
  startApp({ user: 'liuyang' })
  const store = usePsgStore()
  const [chosen] = toBookingPassengers([{ seqId: 9001, name: 'Smith/Jon', costCenter: '市场部' }])
  // The first traveller has the same number as parId, not as seqId, and must not be taken for the
  // second.
  store.COMMIT_SELECT_PSG([{ parId: 9001 }, chosen])
  await save(
    { seqId: 9001, name: 'Smith/John', mobilePhone: '13900000000' },
    { type: '1', certNO: '110105199111210021', birthDate: '1975-02-03' },
  )
  // Digits 7 to 14 of the ID number, 19911121, win over the 1975 date in the form.
  const certificate = { certNO: '110105199111210021', birthDate: '1991-11-21' }
  const corrected = {
    seqId: 9001,
    mobile: '13900000000',
    costCenter: '市场部',
    certCardVOAPPs: [certificate],
  }
  expect(store.selectPsg).toMatchObject([{ parId: 9001 }, { parChnName: 'Smith/John', ...corrected }])
  expect(toBookingPassengers(store.selectPsg)[1]).toMatchObject({ enggName_edit: 'John', ...corrected })
})

it('corrects a chosen traveller also when the page has been left meanwhile', async () => {
  startApp({ user: 'liuyang' })
  host.answers.updateTempPsg = () => null
  usePsgStore().selectPsg = [{ seqId: 9, parChnName: '王好' }]
  // Not awaited, so that the page is left while the save is still under way.
  void saveTempTraveller({ seqId: 9, name: '王浩' }, useCertForm())
  await goTo(outside)
  expect([toasts(), usePsgStore().selectPsg[0].parChnName]).toEqual([['保存成功'], '王浩'])
})
