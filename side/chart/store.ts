import { defineStore } from 'pinia'
import { ref, shallowReactive, shallowRef } from 'vue'
import type { ChartRecord } from './chartRecords'
import type { ChartKey, Summary } from './records'

/** What the shell has handed over. Records are kept as they come: the page notices a new one by its identity. */
export const useChartsStore = defineStore('ChartsStroe', () => {
  const chartsList = shallowReactive<Partial<Record<ChartKey, { current: ChartRecord }>>>({})
  const sumOperationData = shallowRef<Summary>({})
  const loginCorpCode = ref('')

  function saveLoginCorpCode(code: string) {
    loginCorpCode.value = code
  }

  function updateMoreCharts({ optionList }: { optionList: ChartRecord[] }) {
    for (const record of optionList) chartsList[record.chartsKey] = { current: record }
  }

  function updateSumOperationData(summary: Summary) {
    sumOperationData.value = summary
  }

  return {
    chartsList,
    sumOperationData,
    loginCorpCode,
    saveLoginCorpCode,
    updateMoreCharts,
    updateSumOperationData,
  }
})
