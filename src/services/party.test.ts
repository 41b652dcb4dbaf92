/*
 * Opens five screens as a company and checks that none of its logos is cut round.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

it.each(['my', 'vipCenter', 'myRightsAndInterests', 'mallOneMy', 'myActionOne'] as const)(
  'shows the whole logo of a company on %s',
  async route => {
    await openApp(route, { as: 'company' })
    const logos = [...document.querySelectorAll('.picture[src*="mark-0.svg"]')]
    // Without this check a page that shows no logo would pass the next one.
    expect(logos).not.toEqual([])
    expect(logos.filter(({ classList }) => classList.contains('round'))).toEqual([])
  },
)
