/*
 * Names coach vehicle types and levels by code, matched in upper case, with '其他' for the rest.
 */
import { codeText } from './codeText'

export const coachVehicleTypeName = codeText(
  {
    LAC: '大型客车',
    MIC: '中型客车',
    SMC: '小型客车',
    SEC: '轿车',
    LSC: '大型卧铺客车',
    MSC: '中型卧铺客车',
  },
  '其他',
)

export const coachVehicleLevelName = codeText(
  { NOL: '普通', INL: '中级', H1L: '高一级', H2L: '高二级', H3L: '高三级' },
  '其他',
)
