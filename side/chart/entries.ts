/*
 * Takes the shell's calls, brings what they hand over into one form and passes it to the charts
 * store. The store is looked up inside each method, because this module loads before `main.ts` has
 * created Pinia.
 */
import { buildChartRecords } from './chartRecords'
import { agents, ownCompany, ownCompanyInTests, type PeriodRecord, type Summary } from './records'
import { useChartsStore } from './store'

const read = <Given>(given: Given | string): Given => (typeof given === 'string' ? JSON.parse(given) : given)

/**
 * The test account counts as the own company, a missing or empty code as the agents; any other
 * code is kept.
 */
const sideOf = ({ corpCode }: Summary) => (corpCode === ownCompanyInTests ? ownCompany : corpCode || agents)

/** What the shell calls. A record comes as it is or as its JSON text. */
export const jsMethod = {
  setLoginCorpCode(code: string) {
    console.log(`当前登录公司编码: ${code}`)
    useChartsStore().saveLoginCorpCode(code)
  },

  setTotalCharts(given?: Summary | string | null) {
    // Null and an empty text skip the parsing, and the text "null" parses to null; the next line
    // ends all three.
    const summary = given && read(given)
    if (!summary) return
    console.log('nativeToH5: setTotalCharts：', summary)
    useChartsStore().updateSumOperationData({ ...summary, corpCode: sideOf(summary) })
  },

  setMoreCharts(given: PeriodRecord | string) {
    console.log('nativeToH5: setMoreCharts')
    const record = read(given)
    console.log('nativeToH5: setMoreCharts：', record)
    const charts = buildChartRecords(record)
    console.log('sumOperationalData', charts)
    useChartsStore().updateMoreCharts(charts)
  },
}
