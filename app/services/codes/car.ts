import { codeText } from './codeText'

export const carServiceTypes = {
  JJ: '接机',
  SJ: '送机',
  YY: '预约用车',
  JS: '立即叫车',
  BR: '半日包车',
  ZR: '整日包车',
}

export const carServiceTypeName = codeText(carServiceTypes, '其他服务')

export const carSupplierName = codeText(
  { CC: '曹操', DD: '滴滴', SQ: '首汽', SZ: '神州', YD: '悦道' },
  '代理服务',
)

export const carClassName = codeText({ EC: '畅享型', CO: '舒适型', BU: '商务型', LU: '豪华型' }, undefined)
