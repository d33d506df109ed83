/*
 * Turns car codes into Chinese texts for the service, supplier, class and order status. Each
 * lookup matches its code exactly, and the second argument of `codeText` is the answer for a
 * missing or unknown code.
 */
import { codeText } from './codeText'

/**
 * Exported as a plain table too, because order.ts spreads it into its own lookup.
 */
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
  { CC: '曹操', DD: '滴滴', SQ: '首汽', SZ: '神州', YD: '悦道', GD: '高德' },
  '代理服务',
)

const carClasses = { EC: '畅享型', CO: '舒适型', BU: '商务型', LU: '豪华型' }

/**
 * An unknown class gives undefined here, while `bookedCarClassName` gives '其他'.
 */
export const carClassName = codeText(carClasses, undefined)

/** Of a booked car; the map provider numbers its classes. */
export const bookedCarClassName = codeText(
  { ...carClasses, 1: '经济', 2: '品质专车', 3: '商务', 4: '豪华', 6: '优享' },
  '其他',
)

export const carStatusText = codeText(
  {
    RES: '新建订单',
    INV: '无效订单',
    DIS: '司机已接单',
    DEP: '司机已出发',
    ARR: '司机已到达',
    STA: '开始服务',
    END: '服务完成',
    SUB: '司机已提交费用',
    COM: '已完成',
    CAN: '已取消',
    CLI: '申请取消中',
    NDR: '无司机应答',
    DCR: '司机取消后改派',
    CPP: '取消待支付',
  },
  '其他',
)
