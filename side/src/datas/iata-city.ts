import { cityData } from './citydata'

const cityNames = new Map(cityData.data.citys.map(({ code, cityName }) => [code, cityName])).set(
  'DIQ',
  '迪庆',
)

/** The name of the city that a three-letter code stands for. */
export const getAirportByCode = (code: string) => cityNames.get(code) ?? ''
