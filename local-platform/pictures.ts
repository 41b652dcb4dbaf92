/** The drawings of goods come in six versions, so that neighbours in a mall don't look alike: `mill`, `mill-2` … */
export const versions = 6

export const versionOf = (name: string, version: number) => (version ? `${name}-${version + 1}` : name)

/** Coloured parts by hue: what they become. Brass and steel keep theirs. */
const paints = [
  { red: 212, green: 212, blue: 158, purple: 212 },
  { red: 158, green: 4, blue: 4, purple: 158 },
]

function paintOf(hue: number) {
  if (hue < 14 || hue > 330) return 'red'
  if (hue > 190 && hue < 235) return 'blue'
  if (hue >= 235) return 'purple'
  return hue > 120 ? 'green' : undefined
}

function repaint(colour: string, paint: (typeof paints)[number]) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(at => parseInt(colour.slice(at, at + 2), 16) / 255)
  const most = Math.max(red, green, blue)
  const least = Math.min(red, green, blue)
  const spread = most - least
  if (spread < 0.16) return colour
  let turns = (red - green) / spread + 4
  if (most === green) turns = (blue - red) / spread + 2
  if (most === red) turns = (green - blue) / spread
  const kind = paintOf((turns * 60 + 360) % 360)
  if (!kind) return colour
  const light = (most + least) / 2
  const saturation = spread / (1 - Math.abs(2 * light - 1))
  // Green looks lighter than the rest.
  const shade = paint[kind] === 158 ? 80 : 100
  return `hsl(${paint[kind]} ${Math.round(saturation * 80)}% ${Math.round(light * shade)}%)`
}

/** Where the parts of a scene stand: size, then how far to the right and up, by the side of the picture. */
type Place = [scale: number, right: number, up: number]
const alone: Place[] = [[1, 0, 0]]
const pair: Place[] = [
  [0.62, 0.17, 0.26],
  [0.74, -0.1, 0],
]
const three: Place[] = [
  [0.56, 0, 0.34],
  [0.56, -0.21, 0.04],
  [0.56, 0.21, 0.04],
]
const row: Place[] = [
  [0.44, -0.24, 0.38],
  [0.44, 0.2, 0.38],
  [0.52, -0.2, 0],
  [0.52, 0.24, 0],
]

/** The versions after the first: how they stand, on which ground, and in which colours. */
const scenes = [
  { places: pair, ground: ['#f6f9fd', '#d6e3f3'], paint: paints[1] },
  { places: alone, ground: ['#e2e8ef', '#b3c0cd'], turned: true, paint: paints[0] },
  { places: three, ground: ['#fdfbf7', '#eee5d5'] },
  { places: row, ground: ['#ffffff', '#e4e8ec'], paint: paints[0] },
  { places: alone, ground: ['#f7fbf9', '#d8e7df'], turned: true, paint: paints[1] },
]

/** A turned scene faces the other way, unless one could read it. */
export function drawVersions(drawing: string): string[] {
  const parts = /^(<svg[^>]*viewBox="(\S+) (\S+) (\S+) \S+"[^>]*>.*?)<\/defs>(<rect[^>]*>)(.*)<\/svg>$/s.exec(drawing)
  if (!parts) return []
  const [, head = '', left, top, side, plainGround = '', body = ''] = parts
  const middle = Number(left) + Number(side) / 2
  const foot = Number(top) + Number(side) * 0.9
  return scenes.map(({ places, ground: [light, dark], turned, paint }) => {
    const parts = places.map(([scale, right, up]) => {
      const [x, y] = [middle + right * Number(side), foot - up * Number(side)]
      const turn = turned && !body.includes('<text') ? -scale : scale
      return `<g transform="translate(${x} ${y}) scale(${turn} ${scale}) translate(${-middle} ${-foot})">${body}</g>`
    })
    const colours = `<stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/>`
    const ground = plainGround.replace(/fill="[^"]*"/, 'fill="url(#ground)"')
    const scene = [head, ...parts].map(part =>
      paint ? part.replace(/#[0-9a-f]{6}/g, colour => repaint(colour, paint)) : part,
    )
    const gradient = `<linearGradient id="ground" x2="0" y2="1">${colours}</linearGradient></defs>`
    return `${scene[0]}${gradient}${ground}${scene.slice(1).join('')}</svg>`
  })
}
