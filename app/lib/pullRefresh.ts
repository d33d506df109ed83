import { defineComponent } from 'vue'

/** Holds the place of a pull-to-refresh container. It renders nothing. */
export const PullRefresh = defineComponent({ name: 'PullRefresh', inheritAttrs: false, render: () => null })
