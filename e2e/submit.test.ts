/*
 * Submits finished bookings in two ways, to approvers or with a transaction password and a
 * payment, and reads the journey back from the server's world. Both tests enter by the BOOKFINISH
 * flow with a journey number as text and share the choice of the travel purpose.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { findJourney } from '../host/server/world/order/journeys'
import { toSubmit } from '../host/server/world/samples/journeysToSubmit'
import { firstPayPwd } from '../host/server/world/order/submissions'
import { openPhone, press, server } from './phone'

/**
 * Confirms the value that the picker stands on when it opens. Both tests later expect 客户拜访, so
 * another first entry would break them.
 */
async function choosePurpose(pages: Frame) {
  await pages.getByRole('textbox', { name: '出差目的' }).click()
  await press('确认')
}

it('sends a business flight to its approvers, with a picture and a custom field', async () => {
  const pages = await openPhone({ entry: 'BOOKFINISH', argument: String(toSubmit.twoLevels) })
  await press('送审')
  await pages.getByText('审批人2').waitFor()

  await pages.getByRole('textbox', { name: '费用类别' }).click()
  await pages.getByRole('radio', { name: '研发费用' }).click()
  // Searched within the dialog, so that a button outside whose name contains the same word isn't
  // pressed.
  await pages.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await choosePurpose(pages)
  const buffer = await pages.page().screenshot()
  await pages.getByLabel('添加图片').setInputFiles({ name: '邀请函.png', mimeType: 'image/png', buffer })
  await press('确定送审')

  await pages.getByRole('button', { name: '撤回送审' }).waitFor()
  const journey = findJourney(server.world, toSubmit.twoLevels)
  // The picture is uploaded along with the form, so the journey is read only after the withdraw
  // button shows that the submission went through.
  expect(journey).toMatchObject({
    jourState: '2',
    travelPurpose: '客户拜访',
    customFieldVals: [{ customNameChn: '费用类别', inputValueChn: '研发费用' }],
  })
  expect(journey.apvHistoryVOList[0].apverName).toBe('陈静')

  // Runs inside the pages, so the relative address goes to the server that they use themselves.
  const stored = await pages.evaluate(
    async (path) => {
      const data = await (await fetch(`/server/file/fileDownload.json?path=${path}`)).blob()
      const { width, height } = await createImageBitmap(data)
      // Takes just the first two bytes. FF D8 opens a JPEG, so the PNG that was chosen has been
      // converted on the way, while its size of 375 by 812 is unchanged.
      return { width, height, start: [...new Uint8Array(await data.arrayBuffer(), 0, 2)] }
    },
    encodeURIComponent(String(journey.icsAttachment)),
  )
  expect(stored).toEqual({ width: 375, height: 812, start: [0xff, 0xd8] })
})

it('submits with the transaction password, and pays', async () => {
  const pages = await openPhone({ entry: 'BOOKFINISH', argument: String(toSubmit.withPassword) })
  await press('支付')
  await choosePurpose(pages)
  await press('确定')
  await pages.getByLabel('交易密码', { exact: true }).fill(firstPayPwd)
  await press('提交')

  await pages.getByRole('radio', { name: '支付宝支付' }).click()
  // The password was typed one page earlier and must not travel to the payment page in its
  // address.
  expect(pages.url()).not.toContain(firstPayPwd)
  await press('确认并支付')
  await press('确定')
  // The payment takes place on the outer page, as an app of its own would; the next press is back
  // in the frame.
  await pages.page().getByRole('button', { name: '付款' }).click()
  await press('已成功支付')

  await pages.getByText('待订妥').first().waitFor()
  expect(findJourney(server.world, toSubmit.withPassword)).toMatchObject({
    airItemPayStatus: '1',
    travelPurpose: '客户拜访',
  })
})
