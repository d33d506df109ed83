/*
 * Covers the lists of certificates and frequent flyer cards, their editors and the form for
 * contact data. An editor receives its record as JSON in the query `cardInfo`, usually only an id,
 * and finds the rest in loaded data or, after a reload, on the server. Several tests therefore
 * step forward or reload after a save, to see that the id still leads to the current record.
 */
import {
  asked,
  controls,
  dialog,
  fill,
  goBack,
  goForward,
  goTo,
  host,
  openPage,
  outside,
  reload,
  route,
  startApp,
  tap,
  text,
  valueOf,
  wait,
} from '@host/testing'
import { expect, it } from 'vitest'
import CertTypePicker from '@/widgets/travellers/pickers/CertTypePicker.vue'
import { useLoginStore } from '@/core'
import { cardEditor } from './cardInfo'

const list = (pageName: string) => ({ name: 'CardPage', query: { pageName } })

it('adds a card in capitals, lists it masked, and edits it under its id', async () => {
  await openPage(list('常旅客卡'))
  await tap('添 加')
  await fill('航空公司', 'ca')
  await fill('常旅客卡', 'ca1234')
  await tap('保 存', { times: 2 })
  expect(asked('saveMemCard')).toEqual([{ supplierCode: 'CA', memNo: 'CA1234', parId: 10001, subType: '1' }])

  // The list keeps the first two and last two characters: CA1234 becomes CA**34.
  await tap('CA**34')
  expect(text()).toContain('编辑常旅客卡号')
  await fill('常旅客卡', 'ca9876')
  await tap('保 存')
  expect(text()).toContain('CA**76')

  await goForward()
  // The editor shows a card number in full, whereas a certificate number comes back masked.
  expect(valueOf('常旅客卡')).toBe('CA9876')
})

it('keeps what is typed when the type changes, and sends the hidden fields too', async () => {
  const page = await openPage(list('证件信息'))
  await tap('护照')
  // The picker's event is raised directly, which spares turning the wheel to another type.
  page.findComponent(CertTypePicker).vm.$emit('handlerConfirm', { certType: '1' })
  await tap('保 存')
  // The passport's number stays in the field after the change of type, but doesn't fit an identity
  // card.
  expect(dialog()).toBe('证件号码格式有误')

  await tap('确认')
  expect(controls('field')).toEqual(['证件类型', '证件号码'])
  await fill('证件号码', '110101199001011234')
  await tap('保 存')
  // An identity card shows two fields only; the passport's `expiryDate` and `nation` are sent all
  // the same.
  expect(asked('updateCert')).toMatchObject([
    { certId: 60_001, certType: '1', certName: '身份证', expiryDate: '2031-05-20', nation: 'CN' },
  ])
  expect(text()).toContain('110*************34')
})

// An empty or broken record opens the form for adding. With a `certId` it is an edit, and the type
// decides how many rows there are; it may be a number or a string.
it.each([
  ['""', '添加证件', 7],
  ['{"type":', '添加证件', 7],
  ['{"certId":1,"type":2}', '编辑证件信息', 7],
  ['{"certId":1,"type":"9"}', '编辑证件信息', 6],
  ['{"certId":1,"type":"12"}', '编辑证件信息', 2],
])('opens %s as %s with %i rows', async (cardInfo, title, rows) => {
  await openPage({ name: 'IDCardPage', query: { cardInfo } })
  expect(text()).toContain(title)
  expect(controls('field')).toHaveLength(rows)
})

it('names a certificate by its id alone, and finds it again by that', async () => {
  await openPage(list('证件信息'))
  await tap('护照')
  expect(route().query).toEqual({ cardInfo: '{"certId":60001}' })
  // What the list has loaded is there at once.
  expect(asked('queryParInfo')).toHaveLength(1)
  await fill('证件号码', 'E90807060')
  await tap('保 存')
  await goForward()
  // The nine characters of E90807060 keep two at each end, with five stars between.
  expect(valueOf('证件号码')).toBe('E9*****60')
  await reload()
  expect(valueOf('证件号码')).toBe('E9*****60')
})

it('offers to load the list again after a failure', async () => {
  startApp().trouble('queryParInfo', { empty: true })
  await openPage(list('证件信息'))
  await tap('确认')
  // Called without a kind of trouble, this ends the failure set above, so the next try succeeds.
  host.trouble('queryParInfo')
  await tap('重新加载')
  expect(text()).toContain('护照')
})

it('leaves a user where he has gone while the card was being saved', async () => {
  await openPage(list('常旅客卡'))
  await goTo(cardEditor('AirCardPage'))
  // The answer comes 5000 ms late, after the user has gone back to the list. A save that still
  // stepped back at its end would then leave the list as well.
  host.trouble('saveMemCard', { slow: 5000 })
  await tap('保 存')
  await goBack()
  await wait(6000)
  expect(route().name).toBe('CardPage')
})

it('saves the contact data after a question, empty ones too, and loads the person anew', async () => {
  await openPage('/person/info/userInfo')
  await fill('邮箱', '')
  await tap('保 存')
  // Nothing is sent before the question is answered with 确定.
  expect(asked('updatePar')).toEqual([])
  await tap('确定')
  // The cleared email goes out as an empty string instead of being dropped, or it could never be
  // removed.
  expect(asked('updatePar')).toEqual([{ email: '', mobile: '13800010001', parId: 10001 }])
  expect([useLoginStore().userVO.parInfo?.email, route().path]).toEqual(['', outside])
})
