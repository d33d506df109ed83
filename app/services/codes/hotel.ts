import { codeText } from './codeText'

const facilityIcon = codeText(
  {
    WF: 'icon-hotel-wifi',
    TC: 'icon-hotel-p',
    HY: 'icon-hotel-office',
    JJ: 'icon-hotel-jieji',
    ZC: 'icon-hotel-food',
    XC: 'icon-hotel-food',
    KF: 'icon-hotel-food',
    JS: 'icon-hotel-gym',
  },
  '',
)

/** The icons of facility codes joined by "#", each once. */
export function hotelFacilityIcons(codes?: string) {
  const icons = (codes ?? '').split('#').map(facilityIcon).filter(Boolean)
  return [...new Set(icons)]
}

const lastStar: Record<string, string> = { '': 'icon-star-full', A: 'icon-star-full', S: 'icon-star-half' }

/** The icons of a star code: "4" or "4A" is four stars, "3S" two and a half. */
export function hotelStarIcons(code?: string | number) {
  const [, digit = '0', letter = ''] = /^([1-9])(.?)/.exec(`${code ?? ''}`) ?? []
  const stars = Number(digit)
  const full = Array.from({ length: stars - 1 }, () => 'icon-star-full')
  const border = Array.from({ length: 5 - stars }, () => 'icon-star-border')
  const last = stars && lastStar[letter]
  return last ? [...full, last, ...border] : [...full, ...border]
}

/** A booked stay that is paid in advance. */
export const isPrepaid = ({ paymentMethod = '' }: { paymentMethod?: string }) =>
  ['S', 'Y'].includes(paymentMethod)

export const isPaidAtHotel = ({ paymentMethod }: { paymentMethod?: string }) => paymentMethod === 'T'

export const hotelPayTypeName = codeText({ T: '现付', '0': '现付', S: '预付', '1': '预付' }, '不限')
