/*
 * Gives a component one Mark that follows its record: each getter and method looks the mark up
 * again through `app.markOf`, so a changed subject or id takes effect at the next use.
 */
import { toValue, type MaybeRefOrGetter } from 'vue'
import { useApp } from '@/core/app'
import type { MarkKind, MarkSubjects } from './marks'
import type { Mark } from './markServices'

/** The user's like, favourite or follow of the record shown. */
export function useMark<Kind extends MarkKind>(
  kind: Kind,
  subject: MaybeRefOrGetter<MarkSubjects[Kind]>,
  id: MaybeRefOrGetter<string>,
): Mark {
  const app = useApp()
  const mark = () => app.markOf(kind, toValue(subject), toValue(id))
  return {
    // A getter, because a copied value would go stale.
    get isOn() {
      return mark().isOn
    },
    get isGivenUp() {
      return mark().isGivenUp
    },
    get count() {
      return mark().count
    },
    know: told => mark().know(told),
    giveUp: () => mark().giveUp(),
    read: () => mark().read(),
    toggle: owner => mark().toggle(owner),
    tap: (event, owner) => mark().tap(event, owner),
  }
}
