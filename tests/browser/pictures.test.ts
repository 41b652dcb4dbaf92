/*
 * Picks photos of chosen sizes for upload and checks what the app makes of them: one goes through
 * the cropper, the other is scaled without it. `choosePhoto` draws the picture in the page and
 * hands it to the chooser that the add button opens.
 */
import { expect, it } from 'vitest'
import { reach } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()

/** Answers the next file choice with a red picture. */
async function choosePhoto(width: number, height: number) {
  const { page } = phone
  // The page can return only what can be serialised, so the picture comes back as base64 text and
  // is decoded below.
  const photo = await page.evaluate(
    size => {
      const canvas = Object.assign(document.createElement('canvas'), size)
      const context = canvas.getContext('2d')!
      context.fillStyle = '#f00'
      context.fillRect(0, 0, size.width, size.height)
      return canvas.toDataURL('image/jpeg').split(',')[1]!
    },
    { width, height },
  )
  // Browsers open no chooser that comes long after the tap.
  const chooser = page.waitForEvent('filechooser')
  await page.locator('.add').tap()
  await (await chooser).setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(photo, 'base64') })
}

it('cuts a photo that is too large for a canvas of iOS', async () => {
  const { page } = phone
  await reach(page, 'userHelp', '.add')
  await page.evaluate(() => {
    const { drawImage } = CanvasRenderingContext2D.prototype
    CanvasRenderingContext2D.prototype.drawImage = function (...picture: unknown[]) {
      // Above 16,777,216 pixels nothing is drawn, and no error tells of it. The photo has 5712 ×
      // 4284 = 24,470,208, so drawing it whole onto one canvas would leave that blank.
      if (this.canvas.width * this.canvas.height <= 4096 ** 2) drawImage.apply(this, picture as never)
    }
  })
  await choosePhoto(5712, 4284)
  await page.locator('.cropper-crop-box').waitFor()
  await page.getByLabel('向右旋转').tap()
  await phone.press('确定')
  const middle = await page.locator('.tile img').evaluate(async picture => {
    await (picture as HTMLImageElement).decode()
    const context = document.createElement('canvas').getContext('2d')!
    // The negative offsets bring the picture's point (500, 375) to the corner that is read next.
    context.drawImage(picture as HTMLImageElement, -500, -375)
    return [...context.getImageData(0, 0, 1, 1).data]
  })
  expect(middle).toEqual([254, 0, 0, 255])
})

it('keeps a long screenshot wide enough to be read', async () => {
  const { page } = phone
  await reach(page, 'createDynamicContent', '.add')
  await choosePhoto(1000, 12_000)
  const picture = page.locator('.tile img')
  await picture.waitFor()
  const width = await picture.evaluate((image: HTMLImageElement) => image.decode().then(() => image.naturalWidth))
  expect(width).toBe(500)
})
