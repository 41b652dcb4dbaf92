export interface ImageFormat {
  width?: number
  height?: number
  minWidth?: number
  minHeight?: number
  maxWidth?: number
  maxHeight?: number
  /** Width ÷ height of the crop box; without it any shape can be cropped. */
  aspectRatio?: number | ''
}

/** As large as fits a frame, in whatever shape it was cut. */
export const fitting = (width: number, height: number, aspectRatio?: number): ImageFormat => ({
  width,
  height,
  aspectRatio,
  minWidth: width,
  minHeight: height,
  maxWidth: width,
  maxHeight: height,
})

/** Pictures that go with a text. */
export const pictureFormat = fitting(1000, 750)

interface Size {
  width: number
  height: number
}

/** Stretches the crop until it lies in the frame, or covers it; a frame without one side has that side open. */
function fit({ width, height }: Size, frameWidth = 0, frameHeight = 0, covers = false) {
  const scales = [frameWidth / width, frameHeight / height].filter(scale => scale > 0)
  if (!scales.length) return undefined
  return covers ? Math.max(...scales) : Math.min(...scales)
}

/** The size asked for, held between its bounds, always in the shape of the crop. */
export function outputSize(crop: Size, format: ImageFormat): Size {
  const wanted = fit(crop, format.width, format.height) ?? 1
  const least = fit(crop, format.minWidth, format.minHeight, true) ?? 0
  const most = fit(crop, format.maxWidth, format.maxHeight) ?? Infinity
  const scale = Math.min(most, Math.max(least, wanted))
  return { width: Math.round(crop.width * scale), height: Math.round(crop.height * scale) }
}
