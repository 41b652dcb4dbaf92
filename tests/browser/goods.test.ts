/*
 * Checks that the mall shows its goods at the same scroll position after the user has been
 * elsewhere. The second test goes on from the page and the place where the first one ends, so
 * their order matters.
 */
import { expect, it } from 'vitest'
import { reach, tap } from './phone.mjs'
import { useSignedIn } from './useSignedIn'

const phone = useSignedIn()
const { press } = phone
/**
 * The first card's distance from the top of the window changes with scrolling, and so stands for
 * the position of the list.
 */
const inList = () => phone.page.evaluate<number>(`document.querySelector('.goods-card').getBoundingClientRect().top`)

it('leads from a mall to the cart, to the checkout and back to the same goods', async () => {
  const { page } = phone
  await reach(page, 'mallCenterThreeMain', '.goods-card')

  await page.getByRole('button', { name: 'BT40-ER32' }).scrollIntoViewIfNeeded()
  const place = await inList()
  await tap(page.getByRole('button', { name: 'BT40-ER32' }))
  await page.waitForURL('**/#/mallThreeGoodsDetail')
  await press('加入购物车')
  await press('ER25')
  await press('确定')
  await page.getByText('加入购物车成功！').waitFor()
  await press('立即购买')
  await press('确定')
  await page.waitForURL('**/#/confirmOrderMessageOne')

  await page.goBack()
  await page.getByRole('heading', { name: 'BT40-ER32' }).waitFor()
  await page.goBack()
  await page.waitForURL('**/#/mallCenterThreeMain')
  // Asked repeatedly, since the address can change before the list is back in its place.
  await expect.poll(inList).toBe(place)
})

it('finds the themes where they were, also after a look at the goods of a class', async () => {
  const { page } = phone
  const place = await inList()
  await press('铣刀')
  await tap(page.getByRole('button', { name: '65度高硬铣刀' }).last())
  await page.waitForURL('**/#/mallThreeGoodsDetail')
  await page.goBack()
  await press('精选')
  await expect.poll(inList).toBe(place)
})
