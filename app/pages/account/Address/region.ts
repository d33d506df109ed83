/*
 * Joins province, city and area with spaces, skipping missing ones.
 */
import type { DeliveryAddress } from '@/services/address'

export const regionOf = ({ provinceName, cityName, areaName }: DeliveryAddress) =>
  [provinceName, cityName, areaName].filter(Boolean).join(' ')
