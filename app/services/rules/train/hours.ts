import { stopWithAlert } from '@/core/flow'
import { i18n } from '@/core/i18n'
import { trainValidateTime } from '@/services/journey'

/** The railway takes no orders, payments, refunds or changes at night: then the user is told and the flow ends. */
export async function checkTrainTimeValid() {
  if (!(await trainValidateTime({}))) await stopWithAlert(i18n.global.t('trainTimeLimitTip'))
}
