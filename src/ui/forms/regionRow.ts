import { loadRegions } from '@/data/load'
import type { Chosen } from './rows'

/** The row of a region, which is sent by its name. */
export const regionRow = <const Field extends string>(title: string, field: Field, prompt?: string) =>
  ({
    kind: 'choice',
    title,
    field,
    required: true,
    prompt,
    choices: loadRegions,
    send: (region: Chosen | undefined) => ({ [field]: region!.text }) as { [Name in Field]: string },
  }) as const
