/*
 * Tests the screens at even places with answers that are refusals.
 */
import { sweep } from './sweep'

sweep('refusing', 0)
