import { stopWithAlert, useTrainStore } from '@/core'
import { displayCityNames, stationNamesOfCity } from '@/data'
import { Dialog } from '@/lib'
import type { MarlundForm } from '@/services/marlund'

/** Lets the user choose one of the names; the flow ends when he doesn't. */
export type PickStation = (names: string[]) => Promise<string>

/** Where the trip starts and where it ends, each with its field of the train's working record. */
export function sidesOf(form: MarlundForm) {
  const { departureCityName = '', arrivalCityName = '' } = displayCityNames(form)
  return [
    {
      field: 'depStation',
      code: form.departureCityCode,
      name: departureCityName,
      isStation: form.departureCityNameIsATrainStation,
    },
    {
      field: 'arriveStation',
      code: form.arrivalCityCode,
      name: arrivalCityName,
      isStation: form.arrivalCityNameIsATrainStation,
    },
  ] as const
}

const noSuchStation = (city: string) =>
  `您好，当前审批单预订，12306暂无“${city}”，需要您选择 ${city} 下的其他站点。`

/** Asks for a station wherever the city's name isn't one. "SWA" stands for two cities, so there it always asks. */
export async function chooseComparisonStation(form: MarlundForm, pick: PickStation, message?: string) {
  for (const { field, code, name, isStation } of sidesOf(form)) {
    if (isStation !== false && code !== 'SWA') continue
    const stations = stationNamesOfCity(code)
    if (!stations.length) await stopWithAlert(`${name} 暂无车站信息，请确认审批单城市是否正确`)
    await Dialog.alert(
      code === 'SWA' ? '该城市下有多火车站，还请确认需要查询的站点信息' : (message ?? noSuchStation(name)),
    )
    useTrainStore().trainParams[field] = await pick(stations)
  }
}
