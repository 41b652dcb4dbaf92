/*
 * Calls sweep() for the line 'refusing' and names no half.
 */
import { sweep } from './sweep'

sweep('refusing')
