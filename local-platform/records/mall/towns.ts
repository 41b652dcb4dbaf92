/*
 * Stores towns and finds the nearest one or the first.
 */
import type { Db } from '../../platform'

interface Town {
  name: string
  path: string
  lat: number
  lng: number
  /** Owner number of the operation centre that serves it. */
  centre: string
}

declare module '../../platform' {
  interface Db {
    towns: Town[]
  }
}

/**
 * Sorts a copy by distance in degrees, so the order that firstTown reads stays untouched.
 */
export const townAt = (db: Db, lat: string, lng: string) =>
  db.towns.toSorted(
    (one, other) => Math.hypot(one.lat - +lat, one.lng - +lng) - Math.hypot(other.lat - +lat, other.lng - +lng),
  )[0]!

export const firstTown = (db: Db) => db.towns[0]!
