/*
 * Mounts the pickers for certificates, hours and countries without the app around them, and checks
 * what they offer and what `handlerConfirm` carries. The first two are opened by calling `show()`,
 * the country picker by its `show` prop. An emitted event is a list of calls, each a list of
 * arguments, hence the double brackets.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore } from '@/core'
import CertTypePicker from './CertTypePicker.vue'
import HourPicker from '@/widgets/booking/HourPicker.vue'
import NationPicker from './NationPicker.vue'

// A new store for each case, so the company's usual hour set in one doesn't reach the next.
beforeEach(() => setActivePinia(createPinia()))

it('offers the certificates that a product accepts, in the order of all', async () => {
  const picker = mount(CertTypePicker, { props: { fromType: 'INTTERFlight' } })
  picker.vm.show()
  await flushPromises()
  expect(
    picker
      .findAll('.wheel-item')
      .map((row) => row.text())
      .join(' '),
  ).toBe('护照 港澳通行证 台湾通行证 港澳居民来往内地通行证 台湾居民来往大陆通行证 外国人永久居留证')
  // Confirmed without turning the wheel, so the first row is the one handed over.
  await picker.get('.confirm').trigger('click')
  expect(picker.emitted('handlerConfirm')).toEqual([[{ certName: '护照', certType: '2' }]])
})

it('starts at the hour in use, else at the usual one of the company', async () => {
  const start = async (depExpectTime: string, currentHour?: string) => {
    useLoginStore().userVO.corpConfigVO = { depExpectTime }
    // A new picker for each hour, since the first event is the one read below.
    const picker = mount(HourPicker, { props: { currentHour } })
    await picker.vm.show()
    await flushPromises()
    await picker.get('.confirm').trigger('click')
    return picker.emitted('handlerConfirm')![0][0]
  }
  // Midnight is an hour like others and doesn't count as missing. 08:30 isn't a full hour and
  // becomes 09:00, and the hour in use wins over the company's.
  expect(await start('00:00')).toBe('00:00')
  expect(await start('08:30')).toBe('09:00')
  expect(await start('08:00', '18:00')).toBe('18:00')
})

it('finds a country by its letters, and starts anew at each opening', async () => {
  const picker = mount(NationPicker, { props: { show: true, selectType: 'supplier' } })
  const rows = () => picker.findAll('section button')
  expect(picker.get('h2').text()).toBe('选择签发国/地区')
  expect(picker.get('nav').text()).toBe('ABCDEFGHJKLMNPRSTWXYZ')

  await picker.get('input').setValue('zhong')
  // Latin letters find Chinese names: five rows match, and 中国 is the second.
  expect(rows()).toHaveLength(5)
  await rows()[1].trigger('click')
  expect(picker.emitted('handlerConfirm')).toEqual([[{ name: '中国', code: 'CN' }]])

  // The same picker is shut and opened again; 202 rows instead of five show that the search was
  // dropped.
  await picker.setProps({ show: false })
  await picker.setProps({ show: true })
  expect(rows()).toHaveLength(202)
})
