/*
 * Tests the screens at even places with loosely formed answers.
 */
import { sweep } from './sweep'

sweep('loose', 0)
