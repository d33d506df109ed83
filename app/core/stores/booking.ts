import { defineStore } from 'pinia'
import { deepCopy } from '@/data/values'
import type { ApprovalForm } from '@/core/records/booking'
import type { CarParams, CarQuery, CarType } from '@/core/records/car'
import { toCertCardList, type CertCard } from '@/core/records/certificate'
import type { CoachParams } from '@/core/records/coach'
import type { HotelParams } from '@/core/records/hotel'
import type { JourneyVO } from '@/core/records/journey'
import type { BookingPassenger, TempPassenger } from '@/core/records/passenger'
import { isSamePersonId, type ParInfo } from '@/core/records/person'
import type { TrainParams } from '@/core/records/train'
import { blankPlan, costCenterFields, type CostCenterForm, type TravelPlan } from '@/core/records/travelPlan'
import { useCostCenterStore } from './costCenter'
import { useFlightStore } from './flight'
import { useHybridToH5Store } from './handover'
import { useLoginStore } from './login'
import { useOrderStore } from './order'
import { useRefundStore } from './refund'

export { useFlightStore, useOrderStore, useRefundStore }

export interface Contact extends Pick<ParInfo, 'parId' | 'parChnName' | 'mobile' | 'email'> {
  contact_index: number
  certCardVOAPPs?: CertCard[] | null
  /** The booking's contact unless the user takes another. */
  defaultContact: boolean
}

/** The travellers of the booking and who may be its contact. */
export const usePsgStore = defineStore('usePsgStore', {
  state: () => ({
    selectPsg: [] as BookingPassenger[],
    contactPsg: [] as Contact[],
    /** The temporary traveller whose form was opened last. Its address names only his `seqId`, and none of his papers. */
    editedTempPsg: undefined as TempPassenger | undefined,
  }),
  getters: {
    defaultContact: ({ contactPsg }) => contactPsg.find((contact) => contact.defaultContact),
  },
  actions: {
    /** Keeps the first record of each traveller. */
    COMMIT_SELECT_PSG(travellers: BookingPassenger[]) {
      const kept: BookingPassenger[] = []
      for (const traveller of travellers) {
        if (!kept.some((earlier) => sharesLeadingId(traveller, earlier))) kept.push(traveller)
      }
      this.selectPsg = kept
      this.COMMIT_SELECT_CONTACT(kept)
    },
    /** The travellers, the user, and the user's contact person and emergency contact. */
    COMMIT_SELECT_CONTACT(travellers: BookingPassenger[]) {
      const user = useLoginStore().userVO.parInfo ?? {}
      const self = travellers.findIndex(
        ({ parId, psgParId }) => isSamePersonId(parId, user.parId) || isSamePersonId(psgParId, user.parId),
      )
      const candidates: BookingPassenger[] = [...travellers]
      const ofUser = { parId: user.parId, certCardVOAPPs: toCertCardList(user.certCardVOAPPs) }
      if (self < 0) candidates.push({ ...user, ...ofUser })
      if (user.contactName) {
        const { contactName: parChnName, contactEmail: email, contactMobile: mobile } = user
        candidates.push({ ...ofUser, parChnName, email, mobile })
      }
      if (user.emgName) {
        const { emgName: parChnName, emgEmail: email, emgMobile: mobile } = user
        candidates.push({ ...ofUser, parChnName, email, mobile })
      }
      const defaultIndex = self < 0 ? travellers.length : self
      this.contactPsg = candidates.map(({ parChnName, email, mobile, parId, certCardVOAPPs }, index) => ({
        parChnName,
        email,
        mobile,
        parId,
        contact_index: index,
        certCardVOAPPs: deepCopy(certCardVOAPPs),
        defaultContact: index === defaultIndex,
      }))
    },
  },
})

/** Only one id counts: the person's, else the first that the earlier record has. */
function sharesLeadingId(traveller: BookingPassenger, earlier: BookingPassenger) {
  if (traveller.parId) return isSamePersonId(traveller.parId, earlier.parId)
  return earlier.seqId
    ? isSamePersonId(earlier.seqId, traveller.seqId)
    : isSamePersonId(earlier.psgParId, traveller.psgParId)
}

/** The journey that a booking extends or a page shows; also the travel order that a booking starts from. */
export const useJourneyStore = defineStore('useJourneyStore', {
  state: () => ({ journeyVO: null as JourneyVO | null }),
  actions: {
    COMMIT_JOURNEY_VO(journey: JourneyVO | null) {
      this.journeyVO = journey
    },
  },
})

export const useTrainStore = defineStore('useTrainStore', {
  state: () => ({ trainParams: {} as TrainParams }),
  actions: {
    COMMIT_TRAIN_PARAMS(params: TrainParams) {
      this.trainParams = params
    },
  },
})

export const useHotelStore = defineStore('useHotelStore', {
  state: () => ({ hotelParams: {} as HotelParams }),
  actions: {
    COMMIT_HOTEL_PARAMS(params: HotelParams) {
      this.hotelParams = params
    },
  },
})

export const useCoachStore = defineStore('useCoachStore', {
  state: () => ({ coachParams: {} as CoachParams }),
  actions: {
    COMMIT_COACH_PARAMS(params: CoachParams) {
      this.coachParams = params
    },
  },
})

export const useCarStore = defineStore('useCarStore', {
  state: () => ({
    carParams: { SJ: {}, JJ: {}, JS: {}, YY: {}, BR: {}, ZR: {} } as Record<CarType, CarParams>,
    /** The last price query. */
    carPriceParams: {} as CarQuery,
    /** The journey and the flight that the records are for. */
    occasion: undefined as string | undefined,
  }),
  actions: {
    /** What was begun for another journey or flight is dropped. */
    beginFor(occasion: string) {
      if (this.occasion && this.occasion !== occasion) this.$reset()
      this.occasion = occasion
    },
    /** A changed form usually takes the chosen car away, also from the record that it replaces. */
    COMMIT_CAR_PARAMS(params: CarParams, type: CarType, clearCar = true) {
      if (clearCar) this.carParams[type].carInfo = null
      this.carParams[type] = params
    },
    COMMIT_CAR_PRICE_PARAMS(params: CarQuery) {
      this.carPriceParams = params
    },
  },
})

/** The travel order that is being edited. */
export const useTravelStore = defineStore('useTravelStore', {
  state: () => ({
    /** A blank plan to copy for each plan that the user adds. */
    travelFormData: blankPlan(),
    travelList: [blankPlan()],
    /** The reason for the journey. */
    travelMatter: null as string | null,
    /** The saved order from which plans and reason were taken; null for a new one. */
    travelSlipId: null as string | null,
  }),
  actions: {
    saveTravelList(plans: TravelPlan[]) {
      this.travelList = plans
    },
    changeTravelPlan(index: number, change: Partial<TravelPlan>) {
      this.saveTravelList(
        this.travelList.map((plan, place) => (place === index ? { ...plan, ...change } : plan)),
      )
    },
    saveTravelMatter(matter: string | null) {
      this.travelMatter = matter
    },
    clearTravelDetail() {
      this.travelList = [blankPlan()]
      this.travelMatter = null
      this.travelSlipId = null
    },
    /** Gives every traveller of every plan the chosen cost centre. */
    updateTravelPsgConstCenter(form: CostCenterForm) {
      this.travelList = this.travelList.map((plan) => ({
        ...plan,
        psg: plan.psg.map((traveller) => ({ ...traveller, ...costCenterFields(form) })),
      }))
    },
  },
})

/** The approval form of the booking in progress. */
export const useApvOrderStore = defineStore('useApvOrderStore', {
  state: () => ({
    /** The booking can't go on without a form. */
    isRequired: false,
    apvorder: null as ApprovalForm | null,
    /** The form's number in an outside system. */
    externalApvorder: null as string | null,
    apvorderItem: {} as ApprovalForm,
  }),
  actions: {
    COMMIT_APVORDER(form: ApprovalForm | null) {
      this.apvorder = form
    },
    COMMIT_EXTERNAL_APVORDER(approvalNo: string | null) {
      this.externalApvorder = approvalNo
    },
    COMMIT_APVORDER_ITEM(item: ApprovalForm) {
      this.apvorderItem = item
    },
  },
})

/** Ends all booking flows. The login, client and network stores keep their state. */
export async function resetBookingStores() {
  for (const useStore of [
    usePsgStore,
    useJourneyStore,
    useTrainStore,
    useTravelStore,
    useApvOrderStore,
    useHotelStore,
    useRefundStore,
    useOrderStore,
    useFlightStore,
    useCarStore,
    useCoachStore,
    useCostCenterStore,
    useHybridToH5Store,
  ]) {
    useStore().$reset()
  }
}
