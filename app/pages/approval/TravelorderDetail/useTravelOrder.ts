import { computed, onMounted, ref, shallowRef, watchEffect } from 'vue'
import { router, stopWithAlert, useRoute, useTravelStore, whenOutdated, withCleanUp } from '@/core'
import type { ApvRule, Id } from '@/core/records/person'
import { blankPlan } from '@/core/records/travelPlan'
import { Dialog } from '@/lib'
import {
  travelApvBack,
  travelApvSubmit,
  type LoadedTravelOrder,
  type TravelApvStep,
} from '@/services/bizTripSlip'
import { travelOrderSave, travelOrderUpdate, travelQueryBySlipId } from '@/services/journey'
import { loadTravelHistory, loadTravelRule, plansOf } from '@/services/rules/approval/travelOrders'
import { isConsistentCostCenter } from '@/services/rules/booking/consistency'
import { checkTravel, setTravelSaveParams } from './draft'

/** The page's states are those of a saved order, and these two. */
export const creating = '-1'
const editing = '-2'

export const isEditState = (state: unknown) => state === creating || state === editing

/** The order of the page's address on its way from a draft to the approval. Plans and purpose stand in the store. */
export function useTravelOrder() {
  const { query } = useRoute()
  const store = useTravelStore()

  const travelState = ref(String(query.travelState ?? ''))
  let slipId: Id | undefined = travelState.value === creating ? undefined : query.slipId?.toString()
  const order = shallowRef<LoadedTravelOrder>()
  const rule = shallowRef<ApvRule>({})
  const history = shallowRef<TravelApvStep[]>([])
  /** Nothing may be saved, sent or booked without the order and its rule. */
  const progress = ref<'loading' | 'failed' | 'ready'>(slipId ? 'loading' : 'ready')

  const isEdit = computed(() => isEditState(travelState.value))
  const isReject = computed(() => order.value?.status === '2')
  const isShowMatchTip = computed(
    () => !isReject.value && !isConsistentCostCenter(store.travelList.flatMap(({ psg }) => psg)),
  )

  // Editing needs a first card, which adds the others.
  watchEffect(() => {
    if (isEdit.value && !store.travelList.length) store.saveTravelList([blankPlan()])
  })

  // Without its number, only the list can show it.
  if (!slipId) whenOutdated(() => void router.replace({ name: 'TravelorderList' }))

  onMounted(async () => {
    if (slipId) await travelJourenyQuery()
    else store.travelSlipId = null
  })

  async function updateState(state: string) {
    if (state === travelState.value) return
    travelState.value = state
    await router.replace({ name: 'TravelorderDetail', query: { slipId, travelState: state } })
  }

  function takePlans(loaded: LoadedTravelOrder) {
    store.saveTravelList(plansOf(loaded))
    store.saveTravelMatter(loaded.matter ?? null)
    store.travelSlipId = String(slipId)
  }

  async function loadOrder() {
    const loaded = await travelQueryBySlipId(slipId!)
    order.value = loaded
    // Back from the travellers or the cost centre, the store holds the edits.
    if (!isEdit.value || store.travelSlipId !== String(slipId)) takePlans(loaded)
    if (isEdit.value) return
    await updateState(loaded.status ?? '')
    rule.value = await loadTravelRule(loaded)
  }

  async function travelJourenyQuery() {
    progress.value = 'loading'
    history.value = []
    try {
      await loadOrder()
      progress.value = 'ready'
    } catch (failure) {
      progress.value = 'failed'
      throw failure
    }
    if (!isEdit.value) history.value = await loadTravelHistory(order.value!)
  }

  /** Plans that stayed in the store would be offered as a new order again. */
  function create(draft: ReturnType<typeof setTravelSaveParams>) {
    const plans = store.travelList
    return withCleanUp(travelOrderSave(draft), (created) => {
      progress.value = 'loading'
      if (store.travelList === plans) store.clearTravelDetail()
      return created
    })
  }

  /** An answer names the order again, or is empty. */
  const numberIn = (answer: unknown) => (answer && typeof answer !== 'object' ? (answer as Id) : slipId)

  async function saveTravel() {
    const { travelMatter, travelList } = store
    const fault = checkTravel(travelMatter, travelList)
    if (fault) await stopWithAlert(fault)
    if (isShowMatchTip.value) return

    const draft = setTravelSaveParams(travelMatter!, travelList, order.value)
    slipId = slipId ? numberIn(await travelOrderUpdate({ ...draft, slipId })) : await create(draft)
    progress.value = 'loading'
    await updateState('0')
    await travelJourenyQuery()
  }

  const chooseApprovers = () =>
    router.push({ name: 'TravelorderApv', query: { slipId: order.value?.slipId } })

  async function submit() {
    slipId = numberIn(await travelApvSubmit({ slipId: order.value?.slipId }))
    await travelJourenyQuery()
  }

  async function withdraw() {
    const apvComm = await Dialog.prompt({ title: '撤回送审', type: 'textarea' })
    if (!apvComm) await stopWithAlert('请输入撤回送审原因')
    await travelApvBack({ slipId: order.value?.slipId, apvComm })
    await Dialog.alert('撤回送审成功')
    await travelJourenyQuery()
  }

  const stateFn = {
    保存: saveTravel,
    修改: () => updateState(editing),
    送审: chooseApprovers,
    提交: submit,
    撤回送审: withdraw,
    重新加载: travelJourenyQuery,
  }

  /** The buttons at the foot; the last is the main one. */
  const btnState = computed(() => {
    const { needApv, apverVOList } = rule.value
    const needsApproval = needApv === '1' && apverVOList?.length
    const byState: Record<string, (keyof typeof stateFn)[] | undefined> = {
      [creating]: ['保存'],
      [editing]: ['保存'],
      '0': ['修改', needsApproval ? '送审' : '提交'],
      '1': ['撤回送审'],
      '2': ['修改', '送审'],
    }
    const byProgress = { loading: [], failed: ['重新加载' as const], ready: byState[travelState.value] ?? [] }
    return byProgress[progress.value].map((text) => ({ text, action: stateFn[text] }))
  })

  return { travelState, order, rule, history, progress, isEdit, isReject, isShowMatchTip, btnState }
}
