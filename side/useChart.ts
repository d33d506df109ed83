import { useResizeObserver } from '@vueuse/core'
import { init, use, type ECharts } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'
import { onBeforeUnmount, onMounted, shallowRef, type Ref } from 'vue'

use(SVGRenderer)

/** A chart that fills an element, from the component's mounting to its end. */
export function useChart(area: Readonly<Ref<HTMLElement | null>>) {
  const chart = shallowRef<ECharts>()
  onMounted(() => (chart.value = init(area.value, null, { renderer: 'svg' })))
  useResizeObserver(area, () => chart.value?.resize())
  onBeforeUnmount(() => chart.value?.dispose())
  return chart
}
