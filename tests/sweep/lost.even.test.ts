/*
 * Tests the screens at even places with answers that are lost.
 */
import { sweep } from './sweep'

sweep('lost', 0)
