/*
 * Checks the icons of hotel stars and facilities, and the text of a payment type outside the
 * table.
 */
import { expect, it } from 'vitest'
import { hotelFacilityIcons, hotelPayTypeName, hotelStarIcons } from './hotel'

// The letter decides the last star alone: "3S" gives two full, one half and 5 - 3 = 2 borders,
// whereas the unknown B drops that star and leaves four icons.
it.each([
  ['4', 'full full full full border'],
  ['4A', 'full full full full border'],
  ['3S', 'full full half border border'],
  ['3B', 'full full border border'],
  ['5', 'full full full full full'],
  ['0', 'border border border border border'],
  [undefined, 'border border border border border'],
])('shows the star code %s as %s', (code, stars) =>
  expect(
    hotelStarIcons(code)
      .map((icon) => icon.replace('icon-star-', ''))
      .join(' '),
  ).toBe(stars),
)

it('shows each facility icon once and leaves out codes without one', () => {
  expect(hotelFacilityIcons('WF#ZC#KF#XL#WF')).toEqual(['icon-hotel-wifi', 'icon-hotel-food'])
  expect(hotelFacilityIcons('')).toEqual([])
  expect(hotelPayTypeName('2')).toBe('不限')
})
