/*
 * Tests the screens at odd places with answers that are late.
 */
import { sweep } from './sweep'

sweep('late', 1)
