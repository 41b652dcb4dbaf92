import { computed, ref } from 'vue'

/** The quantity field: while it is empty, the last number counts. */
export function useQuantity(earlier: number | '' = 1) {
  const typed = ref(earlier)
  const counted = ref(earlier || 1)
  const quantity = computed({
    get: () => typed.value,
    set(value) {
      if (value !== '') counted.value = Math.max(1, Math.floor(Number(value)) || 1)
      typed.value = value === '' ? '' : counted.value
    },
  })
  return { quantity, counted }
}
