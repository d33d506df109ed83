/** The certificate types that a product accepts. */
export const certTypesByProduct = {
  FLIGHT: '1,2,10,4,11,12,21,5,13,14,15,16,17,18,19,20,22,7,24,25,27,28'.split(','),
  INTTERFlight: '2,3,4,8,10,11'.split(','),
  TRAIN: '1,2,3,8,11,12'.split(','),
  PERSON: '1,2,3,8,10,4,11,12,21,5,13,14,15,16,17,18,19,20,22,7,24,25,27,9'.split(','),
  TARNVIK: '1,2'.split(','),
  /** Train tickets that a person buys at the station on the traveller's behalf. */
  TRAINBEHALFMODEL: '1,10,4,2'.split(','),
  /** Train tickets bought with the traveller's own 12306 account. */
  TRAINSELFMODEL: '1,10,4,2,12,11'.split(','),
  GUARANTEEHOTEL: '1,2,5'.split(','),
  COACH: '1,2,4,5,10,18'.split(','),
}

export const costCenterMismatchTip = '温馨提示：您所选择的成本中心与当前登录账号不一致。'
export const costCenterRuleMismatchTip = '差旅政策或审批规则不一致或不存在，请更换成本中心。'

export const nonChineseCharText = '非中文的字符'

export const psgNameRuleTip = [
  '1.姓名须与所持证件上的姓名一致；',
  '2.中文姓名中间不可以有空格，例如：王小明；',
  '3.生僻字可在原位置用拼音代替，例如：王xiao明；姓氏为生僻字时，姓名全部用拼音填写，姓与名之间用“/”区分，例如：wang/xiaoming；',
  '4.英文姓名，姓与名之间用“/”区分，例如：SMITH/JOHN；',
  '5.纯中文姓名最多16个汉字。',
  '如有疑问，请联系您的差旅顾问。',
].join('<br/>')
