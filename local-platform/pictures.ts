/** The drawings of goods come in three versions, so that neighbours in a mall don't look alike: `mill`, `mill-2`, `mill-3`. */
export const versions = 3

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
  const turns =
    most === red ? (green - blue) / spread : most === green ? (blue - red) / spread + 2 : (red - green) / spread + 4
  const kind = paintOf((turns * 60 + 360) % 360)
  if (!kind) return colour
  const light = (most + least) / 2
  const saturation = spread / (1 - Math.abs(2 * light - 1))
  // Green looks lighter than the rest.
  const shade = paint[kind] === 158 ? 80 : 100
  return `hsl(${paint[kind]} ${Math.round(saturation * 80)}% ${Math.round(light * shade)}%)`
}

/** The second version faces the other way, unless one could read it; the third shows two of a kind. */
export function drawVersions(drawing: string): string[] {
  const parts = /^(<svg[^>]*viewBox="(\S+) (\S+) (\S+) \S+"[^>]*>.*?<\/defs>)(<rect[^>]*>)(.*)<\/svg>$/s.exec(drawing)
  if (!parts) return []
  const [, head = '', left, top, side, ground = '', body = ''] = parts
  const middle = Number(left) + Number(side) / 2
  const foot = Number(top) + Number(side) * 0.9
  const place = (scale: number, right: number, up: number) => {
    const [x, y] = [middle + right * Number(side), foot - up * Number(side)]
    return `<g transform="translate(${x} ${y}) scale(${scale}) translate(${-middle} ${-foot})">${body}</g>`
  }
  const mirrored = body.includes('<text') ? body : `<g transform="translate(${2 * middle}) scale(-1 1)">${body}</g>`
  const pair = place(0.62, 0.17, 0.26) + place(0.74, -0.1, 0)
  return [mirrored, pair].map((scene, index) =>
    `${head}${ground}${scene}</svg>`.replace(/#[0-9a-f]{6}/g, colour => repaint(colour, paints[index]!)),
  )
}
