/*
 * Calls sweep() for the line 'lost' and names no half.
 */
import { sweep } from './sweep'

sweep('lost')
