/** Where a teacher's lessons stand: his own shelf, and that of the platform. */
export type Shelf = 'own' | 'platform'
/** 1 passed, 0 in review, 2 refused */
export type Review = 0 | 1 | 2
export type Action = 'offer' | 'show' | 'hide' | 'edit' | 'delete'

/** What a teacher can do with a lesson, by where it stands, its review, and whether it is shown there. */
export function buttonsOf(shelf: Shelf, review: Review, state?: 'T' | 'F') {
  const isOwn = shelf === 'own'
  const isPassed = review === 1
  const isReviewed = review !== 0
  const button = (text: string, type: Action, isShow: boolean) => ({ text, type, isShow })
  return [
    button('发布平台', 'offer', isPassed && isOwn),
    button('上架', 'show', isPassed && state === 'F'),
    button('下架', 'hide', isPassed && state === 'T'),
    button('编辑', 'edit', isReviewed),
    button('删除', 'delete', isReviewed && !isOwn),
  ]
}
