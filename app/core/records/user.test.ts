import { expect, it } from 'vitest'
import { FlowEnded } from '@/core/flow'
import { normalizeUserVO, type LoginRecord } from './user'

const roles = (...ids: number[]) => [{ functions: ids.map((functionId) => ({ functionId })) }, {}]

const login = (fields: Partial<LoginRecord> = {}, info: LoginRecord['loginInfoVO'] = {}): LoginRecord => ({
  corpCode: 'beichen',
  userType: 1,
  ...fields,
  loginInfoVO: { parInfoVOForApp: {}, corpVO: {}, corpConfigVO: {}, bcConfigAppVO: {}, ...info },
})

it('fills in what a company leaves open', () => {
  expect(normalizeUserVO(login())).toMatchObject({
    userType: '1',
    roleList: [],
    onlyHotelAuth: false,
    corpPrefConfig: {},
    corpConfigVO: { depExpectTime: '09:00' },
    onlinePaymentVO: null,
    saveReasonList: [],
    corpPersonalizeCfg: [],
    parInfo: { costCenterType: '1', certCardVOAPPs: [], emgName: '' },
  })
})

it('reads the configuration and the person', () => {
  const user = normalizeUserVO(
    login(
      { corpPersonalizeCfg: { beichen: [{ name: 'a' }], other: [{ name: 'b' }] } },
      {
        corpConfigVO: { startTime: '08', companyLogAdroid: '', companyLogIOS: 'logo.png' },
        parInfoVOForApp: {
          birthday: Date.parse('1965-06-15T00:00+08:00'),
          emergencyContactionName: 'null',
          emergencyContactionMobile: '139',
          certCardVOAPPs: [{ type: '2', expiryDate: Date.parse('2031-05-20T00:00+08:00') }],
        },
      },
    ),
  )
  expect(user).toMatchObject({
    corpPersonalizeCfg: ['a'],
    corpConfigVO: { depExpectTime: '08:00', companyLog: 'logo.png' },
    parInfo: {
      birthday: '1965-06-15',
      emgName: '',
      emgMobile: '139',
      certCardVOAPPs: [{ type: '2', expiryDate: '2031-05-20' }],
    },
  })
})

it.each([
  [[902, 901, 700], { onlyHotelAuth: true, openCarAuth: false }],
  [[902, 901, 700, 802], { onlyHotelAuth: false }],
  [[906], { onlyHotelAuth: false, openCarAuth: true, roleList: [906] }],
])('reads the roles %j', (ids, rights) => {
  expect(normalizeUserVO(login({ roleVOList: roles(...ids) }))).toMatchObject(rights)
})

it('refuses an incomplete login record and tells the user', () => {
  expect(() => normalizeUserVO({ corpCode: 'beichen' })).toThrow(FlowEnded)
  expect(document.body.textContent).toContain('登录信息不完整')
})
