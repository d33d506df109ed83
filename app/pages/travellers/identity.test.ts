/*
 * Checks how the traveller pages tell who is meant: from the JSON in an address, from an identity
 * number, or from an id of another type. Each test opens a page by its address or route name and
 * looks at where the user ends up, what was sent or what the store holds.
 */
import { expect, it } from 'vitest'
import { aPassenger, asked, fill, host, openPage, outside, route, startApp, tap, text } from '@host/testing'
import { useLoginStore, usePsgStore } from '@/core'

// The second address breaks off inside its JSON, while the third parses without error but yields
// null instead of an object.
it.each([
  '/choosePsg/modify?psgInfo={"seqId":5}',
  '/common/book/modifyPsg?psgInfo={',
  '/common/book/modifyContact?contactInfo=null',
])('goes back from %s', async (address) => {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
  await openPage(address)
  expect(route().path).toBe(outside)
})

it('takes a damaged temporary traveller for a new one', async () => {
  await openPage('/choosePsg/modify?psgInfo={')
  expect(text()).toContain('新增临客')
})

it('edits a temporary traveller whose papers stand in no address', async () => {
  startApp()
  const tempPsgCertPOs = [{ certType: '1', certNo: '110105200110120328' }]
  host.answers.queryTempPsg = () => ({
    resultList: [{ seqId: 5, name: '王芳', tempPsgCertPOs }],
    totalPage: 1,
  })
  await openPage({ name: 'ChoosePsgAdd', query: { title: 'temp' } })
  await tap(/^(修改|编辑)/)
  // Only the id may stand in the address. The papers come from the list's answer and must still
  // reach the update request below.
  expect(route().query).toEqual({ psgInfo: '{"seqId":5}' })
  await tap('保 存')
  expect(asked('updateTempPsg')).toMatchObject([{ seqId: 5, name: '王芳', tempPsgCertPOs }])
})

it('takes an unknown product for flights', async () => {
  // Every plain object inherits a "constructor", so a bare lookup by this name would find a
  // function instead of nothing.
  await openPage('/choosePsg?type=flight&routeName=constructor')
  await tap('下一步')
  expect(route().name).toBe('FlightQuery')
})

// The saved code depends on the form: a woman is "F" on one and "M" on another, and the coach form
// saves none.
it.each([
  ['FLIGHT', 'F'],
  ['TRAINSELFMODEL', 'M'],
  ['COACH', undefined],
])(
  "the form %s, given a woman's number in place of a man's, saves the gender %s",
  async (fromType, saved) => {
    startApp()
    usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
    await openPage({ name: 'BookModifyPsg', query: { fromType, psgInfo: '{"position":0}' } })
    await fill('证件号码', '110105200110120328')
    await tap('保 存')
    expect(route().path).toBe(outside)
    expect(usePsgStore().selectPsg[0].gender).toBe(saved)
  },
)

it('knows the user as the passenger of a ride when his id comes as a text', async () => {
  startApp()
  const { userVO } = useLoginStore()
  userVO.corpConfigVO!.amapCarFlag = '1'
  // The same id as a string: a strict comparison with the number would take the user for somebody
  // else.
  usePsgStore().COMMIT_SELECT_PSG([aPassenger({ parId: String(userVO.parInfo!.parId) })])
  host.trouble('gauderCar', { silent: true })
  await openPage('/choosePsg?type=car&routeName=RentCarList')
  await tap('下一步')
  // A single request went out, and it leaves the name out because the user rides himself.
  expect(asked('gauderCar').map((fields) => 'passengerName' in fields)).toEqual([false])
})
