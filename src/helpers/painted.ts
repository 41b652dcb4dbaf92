/** Resolves once what stands by now has been painted; a hidden page paints nothing. */
export const painted = () =>
  new Promise<void>(resolve => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, 200)
  })
