import type { App } from './app'
import { createOverlay, type Overlay } from './overlay'

interface PictureServices {
  openImgBox(pictures: { id?: string; img: string }[], index?: number): void
  pictureViewer: Overlay<{ pictures: string[]; index: number }>
  singlePicture: Overlay<string>
  /** Shows one picture alone over the screen. */
  lookImage(address: string): void
}

declare module './app' {
  interface App extends PictureServices {}
}

/**
 * A picture that another user's message names, as the platform's file server has it, whatever address that had for the
 * sender; empty for any other one, which would tell its owner who looks, and when.
 */
export function platformPicture({ settings }: Pick<App, 'settings'>, address: unknown) {
  const folder = `${settings.fileServer}/file/`
  const [, file] = /\/file\/(.+)/.exec(String(address ?? '')) ?? []
  const isInside = file && new URL(folder + file).href.startsWith(new URL(folder).href)
  return isInside ? folder + file : ''
}

export function createPictures(app: App): PictureServices {
  const pictureViewer: PictureServices['pictureViewer'] = createOverlay(app.layers, 'openImgBox')
  const singlePicture = createOverlay<string>(app.layers, 'imageOverlay')

  return {
    pictureViewer,
    singlePicture,
    openImgBox(pictures, index = 0) {
      if (pictures.length) pictureViewer.open({ pictures: pictures.map(({ img }) => img), index })
      else app.$toast.show('没有图片要展示')
    },
    lookImage: singlePicture.open,
  }
}
