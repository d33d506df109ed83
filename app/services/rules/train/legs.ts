/** The trains of a booked item. */
import type { TrainItem, TrainLeg } from '@/core/records/journey'

/** An item that lists no legs is its own only one. */
export const legsOf = (item: TrainItem): TrainLeg[] =>
  item.trainSegmentVOList?.length ? item.trainSegmentVOList : [item]

/** Nothing for a single train, even where the item lists it as a leg. */
export const transferLegsOf = ({ trainSegmentVOList: legs }: TrainItem) =>
  legs && legs.length > 1 ? legs : undefined
