/*
 * Tests the page for one's own data from the form to the server, the user record and the shell. A
 * save sends one request, merges the result into the login store and hands the user to the shell
 * before the page leaves. Several tests delay an answer, change the user or enter the page again
 * in between, to show that a late answer neither doubles a certificate nor reaches the wrong user.
 * The last ones cover the credit row and the avatar.
 */
import {
  answerDialogs,
  aPicture,
  asked,
  controls,
  dialog,
  dialogs,
  enterFlow,
  fill,
  host,
  isDisabled,
  openPage,
  pickPictures,
  pictureIn,
  settle,
  sheet,
  startApp,
  tap,
  text,
  told,
  valueOf,
  wait,
} from '@host/testing'
import { expect, it, vi } from 'vitest'
import { useLoginStore } from '@/core'
import type { CertCard } from '@/core/records/certificate'
import CertTypePicker from '@/widgets/travellers/pickers/CertTypePicker.vue'

const path = '/person/editAppPerInfo'
/**
 * Reads the store at each call, so it shows the record as it is after a save or a change of user.
 */
const person = () => useLoginStore().userVO.parInfo!
/**
 * The shell receives the user as JSON text.
 */
const handedOver = () => told('updateLoginUser').map(([user]) => JSON.parse(String(user)))

/** Gives what picks a type of certificate. */
async function openWith(certs?: CertCard[]) {
  startApp()
  // The certificates must be in the store before the page opens and fills its form from them.
  if (certs) person().certCardVOAPPs = certs
  const page = await openPage(path)
  return (certType: string) => {
    page.findComponent(CertTypePicker).vm.$emit('handlerConfirm', { certType })
    return settle()
  }
}

it('writes a saved passport over the stored one, hands it to the shell and leaves', async () => {
  const pickType = await openWith()
  // The page doesn't edit the remark, so the save has to carry it over from the stored
  // certificate.
  person().certCardVOAPPs![1].certRemark = '因公'
  await pickType('2')
  expect([valueOf('有效期'), valueOf('国籍')]).toEqual(['2031-05-20', '中国'])
  await fill('证件号码', 'E7654321')
  await tap('确认保存', { times: 2 })

  const details = { birthDate: '1990-03-07', expiryDate: '2031-05-20', nation: 'CN', supplier: 'CN' }
  // The mobile is sent empty because this user's number is bound, and a bound number can't be
  // changed here.
  expect(asked('updateParForH5')).toEqual([
    {
      parId: 10001,
      employeeNo: 'B1001',
      email: 'zhangwei@beichen.example',
      mobile: '',
      parCertVOs: [
        { parId: 10001, certId: 60_001, certType: '2', certName: '护照', certNo: 'E7654321', ...details },
      ],
    },
  ])
  // The shell gets the expiry date as milliseconds, counted from midnight in Shanghai.
  const passport = {
    certNO: 'E7654321',
    certRemark: '因公',
    expiryDate: Date.parse('2031-05-20T00:00+08:00'),
  }
  expect(handedOver()).toMatchObject([
    { loginMobile: '13800010001', certCardVOAPPs: [{ type: '1' }, passport] },
  ])
  expect(told('nativeMethod')).toEqual([[1]])
})

it('appends a new certificate under the id that the server gives', async () => {
  const pickType = await openWith()
  await pickType('12')
  expect(controls('field').join()).toContain('证件类型,证件号码,有效期,出发地')
  await fill('证件号码', '810000199003070011')
  await tap('确认保存')
  // The id must equal the one in the server's own records, since the page can't make one up.
  expect(person().certCardVOAPPs![2]).toMatchObject({
    type: '12',
    certId: host.world.people[0].certCardVOAPPs[2].certId,
  })
})

// With 0 ms the first save is done when the shell enters again. With 6000 ms it is still out, and
// its answer arrives while the new page is open.
it.each([0, 6000])(
  'creates a certificate once when the shell enters again (answer after %i ms)',
  async (slow) => {
    await openWith([])
    host.trouble('updateParForH5', { slow })
    await fill('证件号码', '110101199003070011')
    await tap('确认保存')
    host.enter('routeType', 'EDIT-PERSON-INFO')
    await wait(7000)
    await fill('证件号码', '110101199003070011')
    await tap('确认保存')
    const [{ certId }] = person().certCardVOAPPs!
    expect(certId).toBeTruthy()
    // The first request creates the certificate and has no id. The second must carry the id that
    // the first one brought, although its page may have begun without it.
    expect(
      asked<{ parCertVOs: CertCard[] }>('updateParForH5').map(({ parCertVOs }) => parCertVOs[0].certId),
    ).toEqual([undefined, certId])
  },
)

it("saves the next user's own data, and gives him nothing of a save that was still out", async () => {
  await openPage(path)
  host.trouble('updateParForH5', { slow: 4000 })
  await tap('确认保存')
  host.handOverUser('liuyang')
  host.enter('routeType', 'EDIT-PERSON-INFO')
  // The answer for the earlier user arrives within this wait. It must change neither the new
  // user's record nor the shell's.
  await wait(5000)
  expect([handedOver(), person().employeeNo]).toEqual([[], 'B1002'])
  await tap('确认保存')
  expect(asked('updateParForH5')[1]).toMatchObject({ parId: 10_002, employeeNo: 'B1002' })
})

it('carries no typed number to another type, and sends no certificate without one', async () => {
  const pickType = await openWith([])
  await fill('证件号码', '123')
  await pickType('2')
  await tap('确认保存')
  // Picking another type emptied the number and nothing is stored for it, so the request leaves
  // the certificate out.
  expect(asked('updateParForH5')[0]).not.toHaveProperty('parCertVOs')
})

it('brings the stored certificate back when its type is picked again', async () => {
  const pickType = await openWith([{ certId: 1, type: '9', certNO: 'A1' }])
  await fill('证件号码', 'B2')
  // Picking a type fills the form from the store again, so the typed B2 gives way to A1.
  await pickType('9')
  await tap('确认保存')
  expect(asked('updateParForH5')).toMatchObject([{ parCertVOs: [{ certNo: 'A1' }] }])
})

const passport = { certId: 1, type: '2', certNO: 'E1', birthDate: '1990-03-07', expiryDate: '2031-05-20' }

// The rows follow the order of the certificate rules. In the first, the stored id makes the empty
// number a fault; without it the certificate would be left out. Type '5' has no number format, so
// its first fault is the birth date.
it.each([
  [{ certId: 1, type: '1' }, '证件号码不能为空'],
  [{ type: '1', certNO: '123' }, '证件号码格式错误'],
  [{ type: '5', certNO: '军字1号' }, '证件出生日期不能为空'],
  [{ ...passport, expiryDate: '' }, '证件有效期不能为空'],
  [passport, '证件国籍不能为空'],
  [{ ...passport, nation: 'CN' }, '证件签发国不能为空'],
])('refuses %j', async (cert, message) => {
  await openWith([cert])
  await tap('确认保存')
  expect([dialog(), asked('updateParForH5')]).toEqual([message, []])
})

// The faults are made from the last rule to the first, and the earlier ones stay in the form. Each
// dialog thus proves that its rule comes before those already broken.
it('checks the person’s rows in order, and asks about a mobile that isn’t the person’s', async () => {
  await openPage(path, { user: 'zhaomin' })
  answerDialogs('不一致')
  await fill('手机号码', '139')
  await tap('确认保存')
  await fill('电子邮箱', 'zhaomin')
  await tap('确认保存')
  await fill('工号', '工号')
  await tap('确认保存')
  expect(dialogs()).toEqual(['手机号格式错误', '邮箱格式错误', '员工号格式错误'])

  await fill('工号', '')
  await fill('电子邮箱', '')
  await fill('手机号码', '13912345678')
  await tap('确认保存')
  // This question is declined at first, which must stop the save before any request. Accepted
  // below, it lets the same form through.
  expect(dialogs().at(-1)).toContain('当前手机号码为：13912345678常客设置的手机号码为：13800010005')
  expect(asked('updateParForH5')).toEqual([])

  answerDialogs()
  await tap('确认保存')
  expect(handedOver()).toMatchObject([{ loginMobile: '13912345678', isBindLoginMobile: '0', email: '' }])
})

// The home icon sends 0 to the shell and the back arrow 1. Two quick taps on the arrow count as
// one.
it('hands the user over once from the back arrow, and not from the home icon', async () => {
  const page = await openPage(path)
  await page.get('[aria-label=首页]').trigger('click')
  expect(handedOver()).toEqual([])
  await enterFlow('EDIT-PERSON-INFO')
  await tap('返回', { times: 2 })
  expect([handedOver().length, told('nativeMethod')]).toEqual([1, [[0], [1]]])
})

it('stays when the shell doesn’t take the saved user', async () => {
  await openPage(path)
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The server has already saved when this throws. The page must still report a failure and stay
  // open, as the shell holds the old user.
  vi.spyOn(window.webkit!.messageHandlers!.updateLoginUser!, 'postMessage').mockImplementation(() => {
    throw new Error('gone')
  })
  await tap('确认保存')
  expect(dialog()).toBe('保存失败')
  await tap('确认')
  expect(told('nativeMethod')).toEqual([])
})

it.each([
  ['chenjing', 1200, '￥1200元'],
  ['chenjing', 0, false],
  ['zhangwei', 1200, false],
])('shows %s a credit of %i: %s', async (user, availAmount, shows) => {
  startApp({ user }).answers.queryCorpRisk = () => ({ availAmount })
  await openPage(path)
  // Without the row the first part is false, and the field isn't looked up.
  expect(text().includes('授信额度') && valueOf('授信额度')).toBe(shows)
})

it('uploads the last picture that was chosen, as it is, and shows it', async () => {
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  await openPage(path)
  await tap('头像')
  await pickPictures('me.jpg')
  // The text file is refused with an alert and leaves the chosen picture in place.
  await pickPictures(new File(['notes'], 'notes.txt', { type: 'text/plain' }))
  await tap('确认上传')

  const [{ fileName, fileContent }] = asked<Record<string, string>>('uploadAvatar')
  // The name ends in .png although a .jpg was chosen; the content must be unchanged.
  expect([fileName, pictureIn(fileContent)]).toEqual([expect.stringMatching(/^\d{13}\.png$/), 'me.jpg'])
  expect(alert).toHaveBeenCalledWith('仅支持图片格式')
  expect(document.querySelector('img')!.src).toContain(`?path=${person().faviconPath}&t=`)
  await tap('头像')
  expect(isDisabled('确认上传')).toBe(true)
  vi.unstubAllGlobals()
})

// An answer without a path counts as a failure after one request. An unreadable picture fails
// before any request.
it.each([
  ['the server names no path', aPicture('me.png'), 1],
  ['the picture can’t be read', new File([], 'me.png', { type: 'image/png' }), 0],
])('keeps the popup when %s', async (_, picture, requests) => {
  startApp().trouble('uploadAvatar', { empty: true })
  await openPage(path)
  await tap('头像')
  await pickPictures(picture)
  await tap('确认上传')
  expect([dialog(), asked('uploadAvatar').length]).toEqual(['上传失败!', requests])
  expect(sheet()).toContain('上传头像')
})
