import {
  aJourney,
  answerDialogs,
  asked,
  aUser,
  dialogs,
  host,
  openWidget,
  pickPictures,
  startApp,
  tap,
} from '@host/testing'
import { expect, it } from 'vitest'
import { renderDataOf } from '@/services/rules/order/detail/sections'
import TravelInfoView from './TravelInfoView.vue'

it.each([
  [true, ['图片上传成功']],
  [false, ['未能获取操作结果，请先到订单详情确认，避免重复操作']],
])('takes an upload that is answered with %s for what it is', async (answer, alerts) => {
  startApp()
  answerDialogs()
  host.answers.journeyAttachFile = () => answer
  const params = renderDataOf(aJourney({ jourState: '6' }), aUser(), { hooksOrder: true })
  const view = await openWidget(TravelInfoView, { params })
  await tap('查看详情')
  await pickPictures('发票.png')
  await tap('提交附件')

  expect(asked('journeyAttachFile')).toMatchObject([{ attachFile: { fileName: '附件1.png' } }])
  expect(dialogs()).toEqual(alerts)
  expect(view.emitted('reload')?.length ?? 0).toBe(Number(answer))
})
