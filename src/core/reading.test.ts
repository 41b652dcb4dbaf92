import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { mountScreen } from '../../tests/mountScreen'
import { useReading } from './reading'

/** A reading whose answers are given by hand. */
function open() {
  const asked: { resolve: (answer?: string) => void; reject: (error: Error) => void }[] = []
  let reading!: ReturnType<typeof useReading<string>>
  const { settle } = mountScreen(() => {
    reading = useReading<string>(() => new Promise((resolve, reject) => asked.push({ resolve, reject })))
    return () => reading.value.value
  })
  return { asked, reading, settle }
}

it('takes the newest answer only, and keeps what stands when a newer one fails', async () => {
  const { asked, reading, settle } = open()
  void reading.load()
  asked[1]!.resolve('new')
  asked[0]!.resolve('old')
  await settle()
  expect([reading.value.value, reading.isReading.value]).toEqual(['new', false])

  expectError('no line')
  void reading.load()
  asked[2]!.reject(new Error('no line'))
  await settle()
  expect([reading.value.value, reading.isFailed.value]).toEqual(['new', false])
})

it('begins again when it is wanted or needed, but never twice at a time', async () => {
  const { asked, reading, settle } = open()
  const needed = reading.need()
  expect([reading.want(), asked.length]).toEqual([undefined, 1])
  asked[0]!.resolve()
  await expect(needed).rejects.toThrow('Nothing was found')
  await settle()
  expect(reading.isFailed.value).toBe(true)

  expect([reading.want(), asked.length]).toEqual([undefined, 2])
  const again = reading.need()
  asked[1]!.resolve('found')
  expect(await again).toBe('found')
  await settle()
  expect([reading.want(), asked.length]).toEqual(['found', 2])
})
