import { readSpecs, type SpecValue } from '@/mall/formats'

/** The chosen specs of an order line: a JSON list, or a plain text, which makes one spec of the given name. */
export function readOrderSpecs(text: unknown, name = '标准规格'): SpecValue[] {
  const specs = readSpecs(text)
  if (specs.length || text === '[]') return specs
  const value = String(text ?? '').split(',')[0]!
  return value ? [{ name, value }] : []
}

/** The values alone, as the chips show them. */
export const specTexts = (text: unknown) => readOrderSpecs(text).map(({ value }) => value)

/** An address without the hyphen that divides its region from the street; those of house numbers stay. */
export const placeText = (address: string) => address.replace(/^(\D*?)-/, '$1')

export interface Receiver {
  name: string
  phone: string
  address: string
}

/** "name,phone,address"; only the address may hold more commas. */
export function readReceiver(text: string | null | undefined): Receiver {
  const [name = '', phone = '', ...address] = (text ?? '').split(',')
  return { name, phone, address: address.join(',') }
}

export const writeReceiver = ({ name, phone, address }: Receiver) => [name.replaceAll(',', '，'), phone, address].join()
