/*
 * Tests the screens at odd places with answers that are lost.
 */
import { sweep } from './sweep'

sweep('lost', 1)
