/*
 * Tests the screens at even places with answers that are late.
 */
import { sweep } from './sweep'

sweep('late', 0)
