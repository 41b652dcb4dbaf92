/*
 * Checks that a crop keeps its shape whatever width, height and bounds the format sets.
 */
import { expect, it } from 'vitest'
import { outputSize, type ImageFormat } from './outputSize'

const exactly = (width: number, height: number): ImageFormat => ({
  width,
  height,
  minWidth: width,
  minHeight: height,
  maxWidth: width,
  maxHeight: height,
})
/**
 * For a crop of 400 × 200 the lower bounds ask for a scale of 4.44 and the upper ones allow 2.22;
 * the upper win, giving 888 × 444.
 */
const usual = { width: 200, height: 200, minWidth: 888, minHeight: 888, maxWidth: 888, maxHeight: 888 }

it.each([
  ['a crop of the format', [1200, 900], exactly(1000, 750), [1000, 750]],
  ['a square crop', [300, 300], exactly(1000, 750), [750, 750]],
  ['a tall crop', [300, 900], exactly(1000, 750), [250, 750]],
  ['a size below its bounds', [400, 200], usual, [888, 444]],
  ['only a width', [400, 200], { width: 100 }, [100, 50]],
  ['no size', [413, 207], {}, [413, 207]],
])('gives %s its own shape inside the bounds', (_, [width, height], format, size) => {
  expect(Object.values(outputSize({ width: width!, height: height! }, format))).toEqual(size)
})
