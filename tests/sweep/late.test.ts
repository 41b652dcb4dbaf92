/*
 * Calls sweep() for the line 'late' and names no half.
 */
import { sweep } from './sweep'

sweep('late')
